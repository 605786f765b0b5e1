namespace Halvanes;

/// <summary>A floor of boiling copper: it costs, and throws one up.</summary>
public sealed class TideBeat : Beat
{
    private const float DEPTH = 0.3f;    // under the walking line

    public override int Difficulty => 2;

    public override void Build(Road road)
    {
        road.Floor(2f);
        road.Dip(N, DEPTH + 0.5f);
        road.Floor(2f);
        Heat(road, 2f, -DEPTH, N);
        road.Arc(2f + N / 2f, 3);
    }

    /// <param name="y">Of its surface.</param>
    /// <param name="order">Below 0 it sinks behind the earth, and comes back through the floor: first large bubbles, then a film that does nothing yet.</param>
    public static Element Heat(Road road, float x, float y, float length, int order = 22)
    {
        const float FRAMES = 10f;    // a second
        const float FILM = 0.4f;    // units
        bool rises = order < 0;
        road.Take(x, length);
        Element heat = road.Put("Heat", x, y, ("size", new Vector2(length, 0.4f)), ("offset", new Vector2(length / 2f, rises ? -0.2f - FILM : -0.2f)));
        for (int i = 0; i < length; i++)
        {
            Element tile = road.Add(heat, "Object", ("at", new Vector2(i, 0f)));
            road.Add(tile, "Picture", ("sprite", "traps-5-7/hot-1"), ("depth", "Ground"), ("order", order));
            road.Add(tile, "Flipbook", ("frames", "traps-5-7/hot-1 traps-5-7/hot-2 traps-5-7/hot-3 traps-5-7/hot-4"), ("framesPerSecond", FRAMES));
        }
        for (float at = 1f; at < length; at += 2f)
        {
            Element bubble = road.Add(heat, "Object", ("at", new Vector2(at, 0f)), ("scale", rises ? 1.5f : 1f));
            road.Add(bubble, "Puppet", ("data", "hot"), ("depth", "Ground"), ("order", order + 1));
            road.Add(bubble, "ClipAtOnce", ("clip", "BubbleLoop"));
        }
        return heat;
    }
}
