namespace Halvanes;

/// <summary>What the run was worth.</summary>
public partial class UIWinPage : UIPage
{
    public RewardBonus? m_rewarBonus;

    public void ShowPanelCountScore() { }
}
