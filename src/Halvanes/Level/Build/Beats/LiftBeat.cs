using System.Globalization;

namespace Halvanes;

/// <summary>A platform that goes up and down at a wall, from when the hero gets on.</summary>
public sealed class LiftBeat : Beat
{
    private const float PROUD = 0.06f;    // units over the floor: one feels who gets on

    public override int Difficulty => 1;

    public override void Build(Road road)
    {
        road.Floor(4.5f);
        road.Step(N);
        road.Floor(1.5f);
        road.Put("Lift", 1.5f, PROUD, ("localWaypoints", string.Create(CultureInfo.InvariantCulture, $"0,0 0,{N - PROUD}")), ("waitsForHero", true));
        road.Coins(3f, N / 2f, 2, 0f, 1f);
    }
}
