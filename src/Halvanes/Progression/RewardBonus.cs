namespace Halvanes;

/// <summary>The coins of a run, counted once more on the win page.</summary>
public class RewardBonus : Component
{
    public bool m_isDoubleCoinBonus;

    public void SetCoinReward(int coins) { }
}
