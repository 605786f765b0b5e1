namespace Halvanes;

/// <summary>A thing that the hero picks up by touching it.</summary>
public partial class Pickup : Component
{
    public enum TYPE
    {
        Live = 0,
        Coin = 1,
        SilverCoin = 2,
        GoldCoin = 3,
        CoinBag = 4,
        Box = 5,
        StopTimer = 6,
        Shield = 7,
        MachineGun = 8,
        Rocket = 9,
        Disc = 10,
        Pickaxe = 11,
        MatrixBomb = 12,
        VideoAdsBox = 13,
        MinerHelper = 14,
        Diamond = 15,
        Tovra = 16,
        Count = 17,
    }

    public TYPE m_type;
}
