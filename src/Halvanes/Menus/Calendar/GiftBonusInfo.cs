namespace Halvanes;

/// <summary>Boosters that a day of the calendar brings.</summary>
public sealed class GiftBonusInfo
{
    public PlayerManager.Booster m_boosterType;
    public int m_amount = 1;
}
