using System.Numerics;
using BenchmarkDotNet.Attributes;
using Halvanes.Tests;
using nkast.Aether.Physics2D.Dynamics;
using Away = nkast.Aether.Physics2D.Common.Vector2;

namespace Halvanes.Bench;

/// <summary>60 movers go a little way and cast 12 feelers each, in a level of 300 x 30 units with 1,000 boxes. A physics library does the same.</summary>
[MemoryDiagnoser]
public class BoxesBenchmark
{
    private const int MOVERS = 60;
    private const int FEELERS = 6;                              // down, and as many ahead
    private const float REACH = 0.5f;                           // units
    private const float WAY = 0.05f;                            // units a step, to and fro
    private const float SKIN = 0.015f;                          // units inside the mover, where its feelers begin
    private static readonly Vector2 LEVEL = new(300f, 30f);
    private static readonly Vector2 BODY = new(1f, 1.8f);

    private readonly List<BoxCollider> m_movers = [];
    private readonly List<Body> m_bodies = [];
    private readonly nkast.Aether.Physics2D.Dynamics.World m_library = new(Away.Zero);
    private HeadlessGame m_game = null!;
    private int m_step;
    private int m_libraryStep;

    [GlobalSetup]
    public void FillLevel()
    {
        m_game = new HeadlessGame();
        Dice dice = new(7);
        List<Bounds> taken = [];
        for (int i = 0; i < 1000; i++)
        {
            Vector2 size = i % 10 == 0 ? new Vector2(dice.Float(8f, 20f), 1f) : new Vector2(dice.Float(0.5f, 1.5f), dice.Float(0.5f, 1.5f));
            taken.Add(Add(Place(), size, BodyType.Static).Bounds);
        }
        while (m_movers.Count < MOVERS)
        {
            Bounds free = Bounds.Around(Place(), BODY + new Vector2(0.2f));
            if (taken.Exists(free.Touches)) continue;
            taken.Add(free);
            m_movers.Add(Add(free.Center, BODY, BodyType.Kinematic));
        }

        Vector2 Place() => new Vector2(dice.Float(0f, 1f), dice.Float(0f, 1f)) * LEVEL;
    }

    [GlobalCleanup]
    public void CloseGame() => m_game.Dispose();

    /// <summary>Returns the sum of all distances, so that both sides can be compared.</summary>
    [Benchmark]
    public float Feel()
    {
        float sum = 0f;
        float way = m_step++ % 2 == 0 ? WAY : -WAY;
        foreach (BoxCollider mover in m_movers)
        {
            mover.Object.Position += new Vector3(way, 0f, 0f);
            Bounds body = mover.Bounds;
            Nearby near = m_game.World.Physics.Near(body.Grown(REACH), -1, mover);
            for (int i = 0; i < FEELERS * 2; i++)
            {
                (Vector2 from, Vector2 direction) = Feeler(body, i);
                if (near.Ray(from, direction, REACH, out RayHit hit)) sum += hit.Distance;
            }
        }
        return sum;
    }

    [Benchmark(Baseline = true)]
    public float FeelWithLibrary()
    {
        float sum = 0f;
        float nearest = 0f;
        float Take(Fixture fixture, Away point, Away normal, float fraction) => nearest = fraction;
        RayCastReportFixtureDelegate take = Take;
        float way = m_libraryStep++ % 2 == 0 ? WAY : -WAY;
        foreach (Body mover in m_bodies)
        {
            mover.Position += new Away(way, 0f);
            Bounds body = Bounds.Around(new Vector2(mover.Position.X, mover.Position.Y), BODY);
            for (int i = 0; i < FEELERS * 2; i++)
            {
                (Vector2 from, Vector2 direction) = Feeler(body, i);
                Vector2 to = from + direction * REACH;
                nearest = 0f;
                m_library.RayCast(take, new Away(from.X, from.Y), new Away(to.X, to.Y));
                sum += nearest * REACH;
            }
        }
        return sum;
    }

    internal static double RatioToLibrary()
    {
        BoxesBenchmark level = new();
        level.FillLevel();
        float ours = level.Feel(), theirs = level.FeelWithLibrary();
        if (ours == 0f || MathF.Abs(ours - theirs) > 0.01f) throw new InvalidOperationException($"They feel different things: {ours} and {theirs} units.");
        double ratio = Budget.Ratio(() => level.Feel(), () => level.FeelWithLibrary());
        level.CloseGame();
        return ratio;
    }

    private static (Vector2 From, Vector2 Direction) Feeler(Bounds body, int number)
    {
        float part = number % FEELERS / (FEELERS - 1f);
        return number < FEELERS
            ? (new Vector2(float.Lerp(body.Min.X, body.Max.X, part), body.Min.Y + SKIN), -Vector2.UnitY)
            : (new Vector2(body.Max.X - SKIN, float.Lerp(body.Min.Y, body.Max.Y, part)), Vector2.UnitX);
    }

    private BoxCollider Add(Vector2 place, Vector2 size, BodyType type)
    {
        Body body = m_library.CreateRectangle(size.X, size.Y, 1f, new Away(place.X, place.Y), 0f, type);
        if (type == BodyType.Kinematic) m_bodies.Add(body);
        BoxCollider box = m_game.World.Create("box").Add<BoxCollider>();
        box.Object.Position = new Vector3(place, 0f);
        box.Size = size;
        return box;
    }
}
