namespace Halvanes;

/// <summary>A check point on a quiet floor.</summary>
public sealed class PostBeat : Beat
{
    public override void Build(Road road)
    {
        road.Floor(8f);
        road.Decorate("shelf-post", 1.5f, 3.1f);
        road.Decorate("shelf-post", 4.5f, 3.1f);
        road.Decorate("bunting", 3f, 2.95f);
        road.Decorate("sign-on", 6.4f);
        road.Put("Post", 3f, 0f);
        road.Marker("PlayerPosition", 5f);
    }
}
