namespace Halvanes;

/// <summary>A soft wall that only shots open, with coins in it, a weapon before it, and a way over it.</summary>
public sealed class CrustBeat : Beat
{
    public override int Difficulty => 1;

    public override void Build(Road road)
    {
        road.Floor(8f);
        road.Put("GiftCrate", 1.2f, 0f);
        road.Put("Crust", 5f, 0f);
        road.Coins(4.4f, 0.2f, 2, 1.2f);
        road.Coins(4.4f, 1.4f, 2, 1.2f);
    }
}
