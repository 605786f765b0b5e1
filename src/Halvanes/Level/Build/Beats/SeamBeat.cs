namespace Halvanes;

/// <summary>A joint that nobody sees: walkers stay on their side of it.</summary>
public sealed class SeamBeat : Beat
{
    public override void Build(Road road) => road.Seam();
}
