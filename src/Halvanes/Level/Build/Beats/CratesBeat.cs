namespace Halvanes;

/// <summary>Boxes to smash.</summary>
public sealed class CratesBeat : Beat
{
    public override void Build(Road road)
    {
        road.Floor(2f * N);
        for (int i = 0; i < Count; i++) road.Crate(1f + 2f * i);
    }
}
