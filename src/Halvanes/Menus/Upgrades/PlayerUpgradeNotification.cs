namespace Halvanes;

/// <summary>Shows a badge while the player can afford a better combo.</summary>
public sealed class PlayerUpgradeNotification : Component
{
    public SceneObject m_holder = null!;

    protected override void OnFrame() => m_holder.SetActive(GameCfg.CanUpgradePlayer());
}
