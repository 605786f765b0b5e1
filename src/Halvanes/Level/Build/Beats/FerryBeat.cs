namespace Halvanes;

/// <summary>A platform that travels over thorns.</summary>
public sealed class FerryBeat : Beat
{
    private const float LENGTH = 4f;
    private const float RAIL = 2.6f;    // units above it

    public override int Difficulty => 2;

    public override void Build(Road road)
    {
        road.Floor(2f);
        road.Pit(N);
        road.Floor(2f);
        road.Put("Ferry", 2f, 0f, ("localWaypoints", $"0,0 {N - LENGTH},0"), ("waitsForHero", true));
        road.Add(road.Put("Object", 1f, RAIL), "Picture", ("sprite", "level/rail"), ("size", new Vector2(N + 2f, 0.12f)), ("tiled", true), ("depth", "Ground"), ("order", -7));
        road.Decorate("shelf-post", 1.4f, RAIL + 0.2f);
        road.Decorate("shelf-post", N + 2.6f, RAIL + 0.2f);
        road.Coins(2f + N / 2f - 1.5f, 1f, 4);
    }
}
