using System.Numerics;
using BenchmarkDotNet.Attributes;
using Halvanes.Tests;

namespace Halvanes.Bench;

/// <summary>One step of all that a crowded level shows: 60 puppets, 400 pictures, 1,500 particles and 600 letters.</summary>
[MemoryDiagnoser]
public class CrowdBenchmark
{
    private static readonly string[] FOES = ["hero", "bug", "shortcut", "spyware", "watchdog", "trojan"];
    private static readonly Vector2 VIEW = new(20f, 11f);    // units

    private readonly Dice m_dice = new(3);
    private HeadlessGame m_game = null!;

    [GlobalSetup]
    public void FillView()
    {
        m_game = new HeadlessGame();
        Content content = m_game.World.Content;
        Add<Camera>().Object.Position = new Vector3(0f, 0f, -10f);
        for (int i = 0; i < 60; i++)
        {
            Puppet puppet = Add<Puppet>();
            puppet.Data = content.Puppet(FOES[i % FOES.Length]);
            puppet.Play(Array.Find(["RunLoop", "WalkLoop", "run_Loop", "Idle"], puppet.Data!.HasClip)!, loop: true);
        }
        for (int i = 0; i < 400; i++) Add<Picture>().Sprite = content.Sprite("scenery-1/bed-a");
        for (int i = 0; i < 30; i++)
        {
            Particles sparks = Add<Particles>();
            sparks.Sprites = [content.Sprite("effects/shard")!];
            (sparks.Burst, sparks.Life, sparks.Speed, sparks.Sizes, sparks.Points) = (50, new Vector2(3600f), new Vector2(0.0001f), [1f, 1.4f, 0.5f], true);
            sparks.Distance = 1f;
            sparks.Play();
        }
        for (int i = 0; i < 60; i++) Add<Label>().Text = "Halvanes!!";
    }

    [GlobalCleanup]
    public void CloseGame() => m_game.Dispose();

    [Benchmark]
    public void Step() => m_game.Step();

    internal static double PartOfStep()
    {
        CrowdBenchmark crowd = new();
        crowd.FillView();
        double time = Budget.Time(crowd.Step);
        crowd.CloseGame();
        return time / Budget.STEP;
    }

    private T Add<T>() where T : Component, new()
    {
        T made = m_game.World.Create(typeof(T).Name).Add<T>();
        made.Object.Position = new Vector3(m_dice.Float(-0.5f, 0.5f) * VIEW.X, m_dice.Float(-0.5f, 0.5f) * VIEW.Y, 0f);
        return made;
    }
}
