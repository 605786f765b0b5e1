namespace Halvanes;

/// <summary>A small meter over an enemy that was hit.</summary>
public class EnemyHealthBar : Component
{
    public void ResetMe(Enemy owner) { }
    public void Show() { }
    public void Hide() { }
}
