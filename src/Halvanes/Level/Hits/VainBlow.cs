namespace Halvanes;

/// <summary>A blow that has met iron and nothing else rings when it is over.</summary>
public sealed class VainBlow
{
    private Vector3? m_place;    // where it has met it

    /// <summary>Each step, after the hero's blow was settled.</summary>
    /// <param name="iron">Where nothing gives way just now. Null: nowhere.</param>
    /// <returns>True when it rings.</returns>
    public bool Rings(Level level, Puppet? iron)
    {
        PlayerSkel hero = level.m_player.m_skelHanlder;
        if (hero.m_goodAttack)
        {
            m_place = null;
        }
        else if (hero.IsAttackActived())
        {
            if (iron?.Covers(hero.GetAttackColliderBounds().Center) == true) m_place = hero.GetAttackingPos();
        }
        else if (m_place is { } place)
        {
            m_place = null;
            level.m_effectHandler.ShieldEXEffect(place, null);
            return true;
        }
        return false;
    }
}
