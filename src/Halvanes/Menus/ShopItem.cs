namespace Halvanes;

/// <summary>What can be bought. The numbers between are reserved.</summary>
public enum ShopItem
{
    ADS_FREECOIN = 0,
    BUY_A_STAMINA = 6,
    BUY_A_HEART = 7,
    BUY_A_WEAPON = 8,
    REVIVE = 9,
    HAT = 10,
    GLASSES = 11,
    ASK_FRIENDS = 13,
    COUNT = 14,
}
