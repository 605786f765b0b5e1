namespace Halvanes;

/// <summary>Who is hit. In a level the level settles that; here there is none.</summary>
public sealed partial class UIComboPreviewVUZ
{
    private const float BOUNCE = 3f;    // times the hero's jump height, in units per second: off the enemy's head

    private List<Bullet> Bullets => m_player.m_effHandler.m_activedList;
    private List<DamageExplosion> Blasts => m_player.m_effHandler.m_activedDMExList;

    private void UpdateHits()
    {
        m_time += Delta;
        m_enemy.OnUpdate();
        if (m_player.AttackEnemy(m_enemy)) Strike();
        for (int i = Bullets.Count - 1; i >= 0; i--)
        {
            if (IsSpent(Bullets[i])) Bullets.RemoveAt(i);
        }
        for (int i = Blasts.Count - 1; i >= 0; i--)
        {
            DamageExplosion blast = Blasts[i];
            Hurt(blast);
            if (!blast.OnUpdate()) continue;
            blast.ResetMe();
            Blasts.RemoveAt(i);
        }
    }

    private void Strike()
    {
        PlayerSkel skel = Skel;
        m_enemy.TakeDamage(m_player.GetCurrDamage(), m_enemy.GetDirToPlayer(), !skel.IsGroundAttacking() || skel.IsLastCombo(), false);
        skel.SetGoodAttack();
        m_enemy.m_skelHanlder.SetAttackedBy(skel.GetAttackID());
        m_player.m_effHandler.DamageEffect(skel.GetAttackingPos(), null);
        if (!skel.IsAirAttacking()) return;
        m_player.Vel = m_player.Vel with { X = -m_player.Vel.X, Y = BOUNCE * m_player.m_maxJumpHeight };
        skel.Jump(1);
    }

    /// <returns>True when its flight is over.</returns>
    private bool IsSpent(Bullet bullet)
    {
        GunDesc gun = bullet.GetGunDesc();
        if (!gun.m_doneCheckCollide)
        {
            if (!bullet.m_boxHelper.IsOverlap(m_enemy.m_boxHelper)) return bullet.OnUpdate();
            Vector3 way = bullet.GetVel();
            bullet.PlaySound();
            m_enemy.TakeDamage(gun.GetDamage(bullet.GetLvl(), false), way == Vector3.Zero ? way : Vector3.Normalize(way), true, false);
            bullet.Deactive(false);
            return true;
        }
        if (!bullet.OnUpdate()) return false;
        if (bullet.Object.IsActive && m_player.m_effHandler.ExplosionAt(bullet.Object.Position, gun.m_bulletName + "Ex") is { } blast) blast.SetPlayerOwned(gun.m_player);
        return true;
    }

    private void Hurt(DamageExplosion blast)
    {
        Vector3 place = blast.Object.Position;
        if (blast.IsPlayerEx())
        {
            if (m_enemy.IsInvisible() || !blast.IsInExArea(m_enemy.Object.Position)) return;
            if (blast.IsMatrixBomb()) m_enemy.SetBlackHoleAttacked(place);
            else m_enemy.TakeDamage(blast.m_damage, new Vector3(m_enemy.Object.Position.X < place.X ? -1f : 1f, 0f, 0f), true, false);
        }
        else if (!m_player.IsInvisible() && blast.IsInExArea(m_player.Object.Position))
        {
            Vector3 way = m_player.Object.Position - place;
            m_player.TakeDamage(blast.m_damage, way == Vector3.Zero ? way : Vector3.Normalize(way), PlayerSkel.DamageType.Normal, false, true);
        }
    }

    private void ClearShots()
    {
        foreach (Bullet bullet in Bullets) bullet.ResetMe();
        foreach (DamageExplosion blast in Blasts) blast.ResetMe();
        Bullets.Clear();
        Blasts.Clear();
    }
}
