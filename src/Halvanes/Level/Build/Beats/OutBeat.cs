namespace Halvanes;

/// <summary>The gate home, and five coins on the last steps to it.</summary>
public sealed class OutBeat : Beat
{
    private const float GATE = 5.3f;    // units: so near to the picture's edge that whoever runs on stands in it

    public override void Build(Road road)
    {
        road.Floor(8f);
        road.Marker("Outro", GATE);
        road.Coins(GATE - 3.6f, 0f, 5, 0.6f);
    }
}
