namespace Halvanes;

/// <summary>What the player sees of his run while he plays.</summary>
public partial class UIHud : UIPage
{
    public PlayerHealthBar m_healthBar = null!, m_weaponBar = null!;
    public SceneObject m_pickupButton = null!;
    public UIMovHelper? m_diamondMoveHelper;
    public SceneObject? m_textTutorialGo;

    public void UpdateStats(Level level, bool reset) { }
    public void UpdateUIWeaponSkill(bool reset) { }
    public void OnHurt() { }
    public void SetupUIForArena() { }
    public void SetupUIForTutorial() { }
    public void SetupUIStoryGame() { }
}
