using System.Numerics;
using BenchmarkDotNet.Attributes;
using Halvanes.Tests;

namespace Halvanes.Bench;

/// <summary>60 bodies feel their way over the ground in one step.</summary>
[MemoryDiagnoser]
public class MoversBenchmark
{
    private const int MOVERS = 60, GROUND = 60;

    private readonly List<Controller2D> m_movers = [];
    private HeadlessGame m_game = null!;
    private int m_step;

    [GlobalSetup]
    public void Begin()
    {
        m_game = new HeadlessGame();
        for (int i = 0; i < GROUND; i++) Make(i * 3f, -0.5f, new Vector2(3f, 1f), 1);
        for (int i = 0; i < MOVERS; i++)
        {
            SceneObject body = Make(i * 3f, 0.9f, new Vector2(0.8f, 1.8f), 5);
            Controller2D mover = body.Add<Controller2D>();
            mover.m_collisionMask = 1 << 1;
            m_movers.Add(mover);
        }
        m_game.Step();
    }

    [GlobalCleanup]
    public void CloseGame() => m_game.Dispose();

    [Benchmark]
    public void Step()
    {
        float x = m_step++ / 30 % 2 == 0 ? 0.1f : -0.1f;
        foreach (Controller2D mover in m_movers) mover.Move(new Vector2(x, -0.01f), false);
    }

    internal static double PartOfStep()
    {
        MoversBenchmark movers = new();
        movers.Begin();
        double time = Budget.Time(movers.Step);
        movers.CloseGame();
        return time / Budget.STEP;
    }

    private SceneObject Make(float x, float y, Vector2 size, int layer)
    {
        SceneObject made = m_game.World.Create("box");
        made.Layer = layer;
        made.Position = new Vector3(x, y, 0f);
        made.Add<BoxCollider>().Size = size;
        return made;
    }
}
