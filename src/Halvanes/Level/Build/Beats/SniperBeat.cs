namespace Halvanes;

/// <summary>Somebody on a branch, and a crate below as cover.</summary>
public sealed class SniperBeat : Beat
{
    public override int Difficulty => 3;

    public override void Build(Road road)
    {
        road.Floor(12f);
        road.Shelf(5f, 3f, 4f);
        road.Foes(Who, 6f, 8f, 3f);
        road.Crate(4f);
    }
}
