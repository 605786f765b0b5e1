namespace Halvanes;

/// <summary>The drone that fights beside the hero.</summary>
public class PlayerHelper : Entity
{
    public void SetEnemyTarget(Enemy? e) { }
    public bool ShouldAttackEnemy(Enemy e) => false;
}
