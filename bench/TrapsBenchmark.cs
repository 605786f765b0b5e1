using BenchmarkDotNet.Attributes;
using Halvanes.Tests;

namespace Halvanes.Bench;

/// <summary>More machines in one picture than any level has.</summary>
[MemoryDiagnoser]
public class TrapsBenchmark
{
    private const int SETS = 4;    // of nine machines

    private HeadlessGame m_game = null!;

    [GlobalSetup]
    public void Open()
    {
        string machines = "";
        for (float x = 8f; x < 8f + SETS; x++)
            machines += $"""<Press at="{x},0"/><LightBeam at="{x},4.5"/><LightGate at="{x},0"/><Fan at="{x},3"/><Eye at="{x},3"/><ShopSign at="{x},6"/><Pendulum at="{x},9"/><Belt at="{x},5"/><Tray at="{x},7" localWaypoints="0,0 9,0 9,2 0,2"/>""";
        m_game = HeadlessGame.OpenRoom(machines + """<ShortcutVirus at="35,0"><EnemyOverrideSettings DONT_MOVE="true"/></ShortcutVirus>""", hero: "4,0");
        m_game.Step(600);
    }

    [GlobalCleanup]
    public void Close() => m_game.Dispose();

    [Benchmark]
    public void Step() => m_game.Step();

    internal static double PartOfStep()
    {
        TrapsBenchmark traps = new();
        traps.Open();
        double part = Budget.Time(traps.Step) / Budget.STEP;
        traps.Close();
        return part;
    }
}
