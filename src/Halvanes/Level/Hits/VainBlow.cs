namespace Halvanes;

/// <summary>A boss's iron rings when a blow has met nothing else of him.</summary>
public sealed class VainBlow
{
    private uint m_attack;      // one that has met him where nothing hurts him. 0: none
    private Vector3 m_place;

    /// <summary>Each step, after the hero's blow was settled.</summary>
    public void Step(PlayerSkel hero, BossEntity boss, EffectHandler effects)
    {
        if (hero.IsAttackActived())
        {
            if (Meets(hero, boss)) (m_attack, m_place) = (hero.GetAttackID(), hero.GetAttackingPos());
        }
        else if (m_attack != 0)
        {
            if (!hero.m_goodAttack && !boss.m_skelHanlder.IsAttackedBy(m_attack)) effects.ShieldEXEffect(m_place, null);
            m_attack = 0;
        }
    }

    /// <summary>Also him who sits there and waits.</summary>
    private static bool Meets(PlayerSkel hero, BossEntity boss) =>
        boss.Phase is BossPhase.Waits or BossPhase.Fights
        && boss.m_skelHanlder.Object.IsOn
        && boss.m_skelHanlder.m_skel.GetSkel().Covers(hero.GetAttackColliderBounds().Center);
}
