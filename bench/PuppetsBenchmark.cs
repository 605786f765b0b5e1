using System.Numerics;
using BenchmarkDotNet.Attributes;
using Halvanes.Tests;

namespace Halvanes.Bench;

/// <summary>40 heroes run in view: clips, planted feet, swinging scarfs, all their quads.</summary>
[MemoryDiagnoser]
public class PuppetsBenchmark
{
    private const int PUPPETS = 40;

    private readonly List<PlainPuppet> m_plain = [];
    private HeadlessGame m_game = null!;

    [GlobalSetup]
    public void FillWorld()
    {
        m_game = new HeadlessGame();
        m_game.World.Create("Camera").Add<Camera>().Object.LocalPosition = new Vector3(0f, 2f, -10f);
        for (int i = 0; i < PUPPETS; i++)
        {
            Puppet hero = m_game.World.Create("Hero").Add<Puppet>();
            hero.Object.LocalPosition = new Vector3(i % 16 - 8, 0f, 0f);
            hero.Data = m_game.World.Content.Puppet("hero");
            hero.Play("RunLoop", loop: true);
            m_plain.Add(new PlainPuppet());
        }
    }

    [GlobalCleanup]
    public void CloseGame() => m_game.Dispose();

    [Benchmark]
    public void Step() => m_game.Step();

    [Benchmark(Baseline = true)]
    public void StepPlain()
    {
        foreach (PlainPuppet puppet in m_plain) puppet.Step();
    }

    internal static double RatioToPlain()
    {
        PuppetsBenchmark world = new();
        world.FillWorld();
        double ratio = Budget.Ratio(world.Step, world.StepPlain);
        world.CloseGame();
        return ratio;
    }
}
