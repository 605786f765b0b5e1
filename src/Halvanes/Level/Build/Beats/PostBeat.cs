namespace Halvanes;

/// <summary>A check point on a quiet floor.</summary>
public sealed class PostBeat : Beat
{
    public override void Build(Road road)
    {
        road.Floor(8f);
        road.Decorate("bunting", 3f, 2.9f);
        road.Decorate("sign-on", 6.4f);
        road.Put("Post", 3f, 0f);
        road.Marker("PlayerPosition", 5f);
    }
}
