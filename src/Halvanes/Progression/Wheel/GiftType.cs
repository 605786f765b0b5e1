namespace Halvanes;

/// <summary>What the wheel gives.</summary>
public enum GiftType { MoreTurns = 0, Bad = 1, HatSkin = 2, ReviveFree = 3, BigCoin = 4, Coin = 5, Booster = 6 }
