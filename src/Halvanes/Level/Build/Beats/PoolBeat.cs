namespace Halvanes;

/// <summary>A deep basin of boiling copper: it throws the hero out again, and nobody else. With the name "Cup" it is full to the brim.</summary>
public sealed class PoolBeat : Beat
{
    private const float SURFACE = -2.5f, FULL = -0.6f;    // from the walking line
    private const float TILE = 0.5f;                      // of the surface, in units

    public override int Difficulty => 2;

    public override void Build(Road road)
    {
        road.Dip(N, Road.PIT_DEPTH);
        if (Name != "Cup")
        {
            TideBeat.Heat(road, 0f, SURFACE, N);
            return;
        }
        Element heat = TideBeat.Heat(road, 0f, FULL, N);
        Vector2 size = new(N, Road.PIT_DEPTH + FULL - TILE);
        Element body = road.Add(heat, "Object", ("at", new Vector2(0f, -TILE)), ("size", size), ("pivot", new Vector2(0f, 1f)));
        road.Add(body, "Picture", ("sprite", "plain"), ("depth", "Ground"), ("order", 21), ("colour", "#c01f62"), ("foot", "#7a1848"), ("solid", true));
        Set(0f, 1f);
        Set(N, -1f);

        void Set(float x, float side)
        {
            Element cup = road.Put("Object", x, 0f, ("scale", new Vector2(side, 1f)));
            road.Add(cup, "Picture", ("sprite", "props-6-7/cup-side"), ("depth", "Ground"), ("order", 24));
        }
    }
}
