namespace Halvanes;

/// <summary>Moves, weapons and helpers get stronger here.</summary>
public partial class UIUpgradePage : UIPage
{
    public enum TAB { Character = 0, Weapon = 1, Skill = 2 }

    public TAB m_tab;

    public void UpdateTab() { }
    public void SetForcusSkillUpgrade() { }
}
