namespace Halvanes;

/// <summary>How it is hit, swallowed and killed.</summary>
public partial class Enemy
{
    private const float BLACKHOLE_TIME = 1f;    // seconds
    private const float THROWN_UP = 10f;        // units per second, by the hit that kills it

    private static readonly Colour RED = new(0xFF, 0x3B, 0x3B);

    private Vector2 m_orgScale = Vector2.One;
    private bool m_blackHole;
    private bool m_goesOn;                      // the last hit did not interrupt it

    /// <param name="bigOverride">It flies.</param>
    public virtual bool TakeDamage(int nDamage, Vector3 dir, bool bigOverride, bool isDamageWeapon)
    {
        if (m_immortalEnemy) return true;
        if (m_death) return false;
        if (!m_useForCombo) m_skelHanlder.m_health.Minus(nDamage);
        ShowDamage(nDamage, bigOverride);
        VoiceTakeDamageHit();
        float force = PushOf(nDamage, bigOverride);
        bool big = force >= 1f;
        if (big)
        {
            m_velocity.X = m_directionalInput.X = 0f;
            m_impulseVel = (m_impulseVelRange.X + force * (m_impulseVelRange.Y - m_impulseVelRange.X)) * (dir.X < 0f ? -1f : 1f);
        }
        if (m_skelHanlder.m_health.IsReachMin()) Death(dir);
        else if (!m_goesOn) m_skelHanlder.TakeDamage(big);
        if (m_death)
        {
            m_velocity.Y = THROWN_UP * force;
            m_skelHanlder.m_skel.SetScale(m_skelHanlder.m_skel.GetOrgScale());
            m_enemyHealthBar?.Hide();
        }
        else
        {
            m_invisibleTimer = INVISIBLE_TIME;
            m_enemyHealthBar?.Show();
        }
        return true;
    }

    public virtual void Death(Vector3 attackDir)
    {
        if (m_death) return;
        m_death = true;
        m_skelHanlder.Dead();
        VoiceDeath();
        m_enemyHealthBar?.Hide();
    }

    public void SetDead() => Death(Vector3.UnitX);

    /// <summary>It fell where nobody comes back from.</summary>
    public void DieByTrap()
    {
        if (m_death) return;
        Death(Vector3.UnitY);
        m_deathBy.DeathByTrap();
    }

    public void TakeTrapDamage(bool hitThoughTrap)
    {
        if (m_death) return;
        if (hitThoughTrap) TakeDamage(THROUGH_TRAP_DAMAGE, default, false, false);
        else Death(Vector3.UnitY);
        m_invisibleTimer = TRAP_TIME;
        if (m_death) m_deathBy.DeathByTrap();
    }

    public virtual void SetBlackHoleAttacked(Vector3 blackHolePos)
    {
        if (!Object.IsActive || m_bigEnemy || m_blackHole) return;
        if (!m_skelHanlder.SoundIsDisableRuntime()) SoundManager.PlaySoundEvent("event:/gameplay/Enemy/EnemyShoutDie", 1f, Object);
        m_skelHanlder.BlackHoleAttacked();
        m_blackHole = m_death = true;
        StartRoutine(FallIntoHole(blackHolePos));
    }

    /// <summary>How far a hit throws it: below 1 it only flinches.</summary>
    protected virtual float PushOf(int nDamage, bool bigOverride) => !bigOverride ? 0f : m_useForCombo ? 2f : 1f;

    protected virtual void VoiceTakeDamageHit()
    {
        if (!m_skelHanlder.SoundIsDisableRuntime()) SoundManager.PlayRandomSoundEvent("event:/gameplay/Enemy/EnemyVoiceFlinch", 5, 1f, Object);
    }

    protected virtual void VoiceDeath()
    {
        if (!m_skelHanlder.SoundIsDisableRuntime()) SoundManager.PlayRandomSoundEvent("event:/gameplay/Enemy/EnemyDeath", 5, 1f, Object);
    }

    protected void ShowDamage(int nDamage, bool big)
    {
        m_skelHanlder.m_skel.Flash();
        CameraFollow.I?.Shake(big ? GameCfg.SHAKE_BIG_DAMAGE : GameCfg.SHAKE_NORNAL_DAMAGE);
        if (TextPopupHandler.I is not { } texts) return;
        Vector3 place = Object.Position + new Vector3(World.Dice.Float(-0.6f, 0.6f), World.Dice.Float(1f, 2.4f), 0f);
        texts.ShowLoss(Object, place, nDamage, big, RED);
    }

    private void SufferTraps(int throughDamage)
    {
        if (m_death) return;
        ref CollisionInfo touched = ref m_controller.collisions;
        if (touched.hitTrap) Death(Vector3.UnitY);
        else if (touched.hitThoughTrap) TakeDamage(throughDamage, default, false, false);
        if (m_death) m_deathBy.DeathByTrap();
    }

    /// <summary>Round and round, nearer and smaller.</summary>
    private IEnumerator<Wait> FallIntoHole(Vector3 hole)
    {
        Vector3 way = Object.Position - hole;
        Vector2 scale = Object.LocalScale;
        for (float timer = BLACKHOLE_TIME; ; timer -= Delta)
        {
            float part = Math.Clamp(1f - timer / BLACKHOLE_TIME, 0f, 1f);
            part *= part;
            Object.Position = hole + Vector3.Transform(way, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, part * MathF.Tau)) * (1f - part);
            Object.LocalScale = scale * Math.Clamp(2f * (1f - part), 0.5f, 1f);
            if (part >= 1f) break;
            yield return Wait.Frame;
        }
        Level.I?.OnEnemyDestroy(this);
    }
}
