using BenchmarkDotNet.Attributes;
using Halvanes.Tests;

namespace Halvanes.Bench;

/// <summary>A level in play: a crowd around the hero, and a whole run.</summary>
[MemoryDiagnoser]
public class RunBenchmark
{
    private const int CROWD = 24;    // enemies awake, as many boxes, twice as many coins

    private HeadlessGame m_game = null!;
    private Player m_hero = null!;

    [GlobalSetup]
    public void OpenCrowd()
    {
        string crowd = "";
        for (int i = 0; i < CROWD; i++)
            crowd += $"""<ShortcutVirus at="{8f + i * 0.7f},0"/><CoinCrate at="{8.3f + i * 0.7f},0"/><PCoin at="{8f + i * 0.7f},3"/><PCoin at="{8f + i * 0.7f},4"/>""";
        m_game = HeadlessGame.OpenRoom(crowd, hero: "6,0");
        m_hero = m_game.Find<Level>()!.m_player;
        m_game.Step(600);
    }

    [GlobalCleanup]
    public void Close() => m_game.Dispose();

    /// <summary>They chase and bite him, and he never falls.</summary>
    [Benchmark]
    public void Step()
    {
        m_hero.AddHealth(1f);
        m_game.Step();
    }

    /// <summary>A level from the gate to the way home, as a player plays it.</summary>
    /// <returns>Its steps.</returns>
    [Benchmark]
    public int Run()
    {
        using HeadlessGame game = HeadlessGame.OpenLevel("1-1");
        Level level = game.Find<Level>()!;
        Bot bot = new(game);
        int steps = 0;
        for (; !level.IsFinshed(); steps++) bot.Step();
        return steps;
    }

    internal static double PartOfStep()
    {
        RunBenchmark run = new();
        run.OpenCrowd();
        double part = Budget.Time(run.Step) / Budget.STEP;
        run.Close();
        return part;
    }

    internal static double PartOfRealTime()
    {
        RunBenchmark run = new();
        int steps = run.Run();    // the same each time
        return Budget.Time(() => run.Run()) / (steps * Budget.STEP);
    }
}
