namespace Halvanes;

/// <summary>The coins of a run, counted once more on the win page.</summary>
public class RewardBonus : Component
{
    public bool m_isDoubleCoinBonus;

    /// <summary>There is nothing to count yet: the scores follow at once.</summary>
    protected override void OnActivated() => Object.GetAbove<UIWinPage>()?.ShowPanelCountScore();

    public void SetCoinReward(int coins) { }
}
