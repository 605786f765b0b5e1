namespace Halvanes;

/// <summary>Floors that keep shop hours over thorns, each a second after the one before.</summary>
public sealed class BlinkBeat : Beat
{
    public override int Difficulty => 3;

    public override void Build(Road road)
    {
        for (int i = 0; i < Count; i++)
        {
            road.Pit(6f);
            road.Put("ShopSign", 6f * i + 3f, 0f, ("timeWaitStart", i % 3f));
            road.Coins(6f * i + 2.5f, 0.4f, 2);
        }
        road.Floor(2f);
    }
}
