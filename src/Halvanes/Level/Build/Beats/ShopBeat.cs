namespace Halvanes;

/// <summary>A shop stand on a quiet floor.</summary>
public sealed class ShopBeat : Beat
{
    public override void Build(Road road)
    {
        road.Floor(8f);
        road.Put("Shop", 4f, 0f);
    }
}
