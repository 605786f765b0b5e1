namespace Halvanes;

/// <summary>Base of every boss: what the level and the hero ask of one.</summary>
public abstract class BossEntity : Component
{
    public Entity m_skelHanlder = null!;
    public int m_platformIndex;
    public bool m_isFinishDeathAnim, m_isMidBoss;

    /// <summary>What his body does to whoever touches it while he attacks.</summary>
    public virtual int TouchDamage => 0;

    public abstract BossType GetBossType();
    public abstract bool TakeDamage(int damage);
    public abstract bool IsAttacking();
    public abstract bool IsDead();
    public abstract bool IsSecretArea();
    public abstract bool CheckCollision(Bounds box);
    public abstract BoxCollider[] GetColliderList();

    /// <summary>The hero stands before him.</summary>
    public abstract void MeetHero(TutorialSpeech? speech, TUTScene? scene);
}
