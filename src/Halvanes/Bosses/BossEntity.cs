namespace Halvanes;

/// <summary>Base of every boss: what the level and the hero ask of one.</summary>
public abstract class BossEntity : Component
{
    public Entity m_skelHanlder = null!;
    public int m_platformIndex;
    public bool m_isFinishDeathAnim, m_isMidBoss, m_isStartIntro;

    public abstract bool TakeDamage(int damage);
    public abstract bool IsAttacking();
    public abstract bool IsDead();
    public abstract bool IsSecretArea();
    public abstract bool CheckCollision(Bounds box);
    public abstract BoxCollider[] GetColliderList();
}
