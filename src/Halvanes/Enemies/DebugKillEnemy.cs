namespace Halvanes;

/// <summary>A button for whoever tries something out: all enemies fall at once.</summary>
public class DebugKillEnemy : Component
{
    public void OnClicked() => Level.I?.DebugKillAllEnemyActive();
}
