namespace Halvanes;

/// <summary>The gate home, with five coins under it.</summary>
public sealed class OutBeat : Beat
{
    public override void Build(Road road)
    {
        road.Floor(8f);
        road.Marker("Outro", 4f);
        road.Coins(2f, 0f, 5);
    }
}
