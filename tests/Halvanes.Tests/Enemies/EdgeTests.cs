using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Nobody hides at the edge of the picture.</summary>
public class EdgeTests
{
    /// <summary>Blows push it there, shield first. The hero jumps over it and still finds a place at its back.</summary>
    [TestCase("ShySpyware", 39f)]
    [TestCase("ShieldTrojan", 39f)]
    [TestCase("ShySpyware", 1f)]
    public void ThereIsRoomBehindAShield(string kind, float edge)
    {
        float inside = edge < 20f ? 1f : -1f;
        using HeadlessGame game = HeadlessGame.OpenRoom($"""<{kind} at="{edge + inside * 4f},0"><EnemyOverrideSettings DONT_MOVE="true"/></{kind}>""", hero: $"{edge + inside * 6f},0");
        Player hero = game.Find<Player>()!;
        Enemy foe = game.Find<Enemy>()!;
        for (int i = 0; i < 60; i++)
        {
            foe.SetImpulse(-inside * 20f);
            game.Step();
        }
        Key outwards = inside > 0f ? Key.Left : Key.Right;
        game.Hold(outwards);
        game.Step(120);
        game.Release(outwards);
        Assert.That((foe.Object.Position.X - hero.Object.Position.X) * inside, Is.GreaterThan(0.8f), "units of room");
    }
}
