namespace Halvanes;

/// <summary>The drone that fights beside the hero.</summary>
public class PlayerHelper : Entity
{
    public void Activate() { }
    public void SetEnemyTarget(Enemy? e) { }
    public bool IsAttacking() => false;
    public bool IsAttacking(Enemy e) => false;
    public bool ShouldAttackEnemy(Enemy e) => false;
    public bool AttackEnemy(Enemy e) => false;
}
