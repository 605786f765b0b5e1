namespace Halvanes;

/// <summary>A platform that goes up and down at a wall, from when the hero gets on.</summary>
public sealed class LiftBeat : Beat
{
    public override int Difficulty => 1;

    public override void Build(Road road)
    {
        road.Floor(4.5f);    // it lies flush in it, so that it takes whoever runs there
        road.Step(N);
        road.Floor(1.5f);
        road.Put("Lift", 1.5f, 0f, ("localWaypoints", $"0,0 0,{N}"), ("waitsForHero", true));
        road.Coins(3f, N / 2f, 2, 0f, 1f);
    }
}
