namespace Halvanes;

/// <summary>Plain floor, a breath.</summary>
public sealed class RunBeat : Beat
{
    public override void Build(Road road) => road.Floor(N);
}
