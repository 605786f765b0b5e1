using BenchmarkDotNet.Attributes;
using Halvanes.Tests;

namespace Halvanes.Bench;

/// <summary>Ten seconds of a fight with a keeper who attacks and attacks: his shots and blasts, his guests or his copies, and what his arena does.</summary>
[MemoryDiagnoser]
public class BossBenchmark
{
    private const int STEPS = 600;
    private const int COLD = 6;           // fights until the code is compiled for good
    private const float ROUND = 0.55f;    // of his health: Nullcoin's belts and presses run

    private HeadlessGame m_game = null!;

    [Params("Doge", "Catcoin", "Nullcoin")]
    public string Who { get; set; } = "";

    [GlobalSetup]
    public void Meet()
    {
        m_game = Arena.Fight(Who, Who switch { "Doge" => "3-8", "Catcoin" => "5-8", _ => "7-1" });
        Fight();    // pools and lists grow
    }

    [GlobalCleanup]
    public void CloseGame() => m_game.Dispose();

    [Benchmark]
    public void Fight()
    {
        BossEntity boss = m_game.Boss();
        for (int i = 0; i < STEPS; i++)
        {
            boss.m_health.Reset(ROUND);    // nobody wins
            Player.I!.m_skelHanlder.m_health.Reset(1f);
            m_game.Step();
        }
    }

    /// <summary>Of the slowest of them.</summary>
    internal static double PartOfStep()
    {
        double slowest = 0.0;
        foreach (string who in (ReadOnlySpan<string>)["Doge", "Catcoin", "Nullcoin"])
        {
            BossBenchmark fight = new() { Who = who };
            fight.Meet();
            for (int i = 0; i < COLD; i++) fight.Fight();
            slowest = Math.Max(slowest, Budget.Time(fight.Fight));
            fight.CloseGame();
        }
        return slowest / STEPS / Budget.STEP;
    }
}
