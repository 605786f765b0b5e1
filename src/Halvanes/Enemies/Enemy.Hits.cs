namespace Halvanes;

/// <summary>What hits it, and what it died of.</summary>
public partial class Enemy : IVictim
{
    Entity IVictim.Skel => m_skelHanlder;
    Bounds IVictim.Reach => m_boxHelper.GetBounds();
    bool IVictim.CanBeHit(Hit.Kind by, bool byHero) => byHero && Object.IsActive && !m_death;
    bool IVictim.IsStruckBy(Player hero) => hero.AttackEnemy(this);

    bool IVictim.TakeHit(in Hit hit)
    {
        hit.Shot?.PlaySound();
        m_goesOn = hit.Sticks;
        if (hit.By == Hit.Kind.Hole && !m_bigEnemy) SetBlackHoleAttacked(hit.Place);
        else if (IsExEnemy() && hit.By == Hit.Kind.Blast) SetDead();
        else if (IsExEnemy()) Explode();
        else TakeDamage(hit.Damage, hit.Way, hit.Throws, hit.By == Hit.Kind.Shot);
        if (!m_death) return true;
        switch (hit.By)
        {
            case Hit.Kind.Drone:
                m_deathBy.DeathByMinerHelper();
                break;
            case Hit.Kind.Shot or Hit.Kind.Blast or Hit.Kind.Hole:
                m_deathBy.DeathByWeapon(hit.Weapon);
                Level.I?.OnEnemyDeath(this, hit.By != Hit.Kind.Hole);
                break;
        }
        return true;
    }

    /// <summary>It ends in its own blast.</summary>
    public void Explode()
    {
        Level.I?.m_shootHandler.ExplosionAt(Object.Position, m_exEnemy);
        SetDead();
    }
}
