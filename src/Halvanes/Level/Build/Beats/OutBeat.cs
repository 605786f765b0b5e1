namespace Halvanes;

/// <summary>The gate home, and five coins on the last steps to it.</summary>
public sealed class OutBeat : Beat
{
    public override void Build(Road road)
    {
        road.Floor(8f);
        road.Marker("Outro", 4f);
        road.Coins(0.4f, 0f, 5, 0.6f);
    }
}
