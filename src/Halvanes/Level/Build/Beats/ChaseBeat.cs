namespace Halvanes;

/// <summary>From here on the storm follows, over the next n units. It takes no room of its own.</summary>
public sealed class ChaseBeat : Beat
{
    private const string LENS = "BlackHatLens";    // he runs; the others fly
    private const float HEIGHT = 40f;              // units of the line at which they leave

    public override int Difficulty => 4;

    public override void Build(Road road)
    {
        if (Who.Length > 0)
        {
            string end = $"ChaseEnd{road.Things.Count}", begin = $"ChaseBegin{road.Things.Count}";
            road.Put("Object", 1f, 0f, ("name", begin));
            Element line = road.Put("Object", N, 0f, ("name", end), ("layer", "Edge"));
            bool runs = Who[0] == LENS;
            if (!runs) road.Add(line, "BoxCollider", ("size", new Vector2(1f, HEIGHT)));    // only those who fly take it away: it would stop the hero
            Element hunter = road.Put(Who[0], 1f, 0f);
            if (runs) road.Set(hunter, "beginMarker", begin);
            road.Set(hunter, runs ? "endMarker" : "endColllider", end);
            return;
        }
        road.Put("Storm", 0f, 0f, ("length", N));
    }
}
