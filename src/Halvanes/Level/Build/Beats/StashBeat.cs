namespace Halvanes;

/// <summary>A box that can't be seen, and one lost coin above it.</summary>
public sealed class StashBeat : Beat
{
    public override void Build(Road road)
    {
        road.Floor(4f);
        road.Put("SecretCrate", 2f, 0f);
        road.Coins(2f, 1.6f, 1);
        road.Secrets++;
    }
}
