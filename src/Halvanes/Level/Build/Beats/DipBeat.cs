namespace Halvanes;

/// <summary>A groove in the floor, for a belt by hand. Its kerb keeps walkers out.</summary>
public sealed class DipBeat : Beat
{
    private const float DEPTH = 0.5f;    // units

    public override void Build(Road road) => road.Dip(N, DEPTH);
}
