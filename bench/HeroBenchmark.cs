using BenchmarkDotNet.Attributes;
using Halvanes.Tests;

namespace Halvanes.Bench;

/// <summary>A step of the training ground: the hero runs to and fro among dummies, with the HUD and the drone.</summary>
[MemoryDiagnoser]
public class HeroBenchmark
{
    private const int TURN = 40;    // steps

    private HeadlessGame m_game = null!;
    private int m_step;

    [GlobalSetup]
    public void Begin()
    {
        m_game = HeadlessGame.Open("TrainingScene");
        m_game.StepUntil(() => m_game.Find<Player>()?.IsRealOnGround() == true);
        Level.I!.EatPickup(Pickup.TYPE.MinerHelper);
        m_game.Step(120);
    }

    [GlobalCleanup]
    public void CloseGame() => m_game.Dispose();

    [Benchmark]
    public void Step()
    {
        if (m_step++ % TURN == 0)
        {
            bool right = m_step / TURN % 2 == 0;
            m_game.Release(right ? Key.Left : Key.Right);
            m_game.Hold(right ? Key.Right : Key.Left);
        }
        m_game.Step();
    }

    internal static double PartOfStep()
    {
        HeroBenchmark hero = new();
        hero.Begin();
        double time = Budget.Time(hero.Step);
        hero.CloseGame();
        return time / Budget.STEP;
    }
}
