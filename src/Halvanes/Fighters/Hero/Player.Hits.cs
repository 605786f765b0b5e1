namespace Halvanes;

/// <summary>What hits him. A shield takes it, and throws the enemies around him back.</summary>
public partial class Player : IVictim
{
    private const float BLOCK_REACH = 5f;                                    // units that a blocked hit pushes
    private const float BLOCKED_SHOT_PUSH = 20f, BLOCKED_BLOW_PUSH = 30f;    // units per second

    Entity IVictim.Skel => m_skelHanlder;
    Bounds IVictim.Reach => m_boxHelper.GetBounds();
    bool IVictim.IsStruckBy(Player hero) => false;

    /// <summary>A blast goes round a shield, and spares whoever still reels.</summary>
    bool IVictim.CanBeHit(Hit.Kind by, bool byHero) =>
        !byHero && Object.IsActive && (by != Hit.Kind.Blast || !(IsInvisible() || IsSkillActived(PlayerManager.Skill.Shield)));

    public bool TakeHit(in Hit hit)
    {
        if (IsSkillActived(PlayerManager.Skill.Shield))
        {
            Level.I?.AddExplosion(hit.Place, BLOCK_REACH, hit.By == Hit.Kind.Shot ? BLOCKED_SHOT_PUSH : BLOCKED_BLOW_PUSH);
            ExplosionAt(hit.From?.Position ?? hit.Place);
            Level.I?.m_effectHandler.ShieldEXEffect(hit.Place, null);
            return true;
        }
        bool hurt = TakeDamage(hit.Damage, hit.Way, hit.Type, hit.Sticks, true);
        if (m_death) SetDeathByObj(hit.From);
        UpdateHud();
        if (hit.By == Hit.Kind.Blast) return hurt;
        Level.I?.m_effectHandler.DamageEffect(hit.Place);
        hit.Shot?.PlaySound();
        return true;
    }
}
