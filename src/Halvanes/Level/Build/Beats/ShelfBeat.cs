namespace Halvanes;

/// <summary>A branch over a plain floor: the high road pays.</summary>
public sealed class ShelfBeat : Beat
{
    public override int Difficulty => 1;

    public override void Build(Road road)
    {
        road.Floor(N + 4f);
        road.Shelf(2f, 3f, N);
        road.Coins(2.5f, 3f, Count);
    }
}
