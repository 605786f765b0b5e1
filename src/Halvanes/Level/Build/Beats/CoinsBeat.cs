namespace Halvanes;

/// <summary>A coin each unit, along the way to take.</summary>
public sealed class CoinsBeat : Beat
{
    public override void Build(Road road)
    {
        road.Floor(N);
        road.Coins(0.5f, 0f, Count);
    }
}
