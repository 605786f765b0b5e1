namespace Halvanes;

/// <summary>A shy one: its lens cap stops every bullet and most blows from the front.</summary>
public class SpywareLv2 : GroundEnemy
{
    private const float CHASE_FASTER = 0.2f;      // than it walks, as part of the hero's speed
    private const float BITE_TIME = 0.5f;         // seconds between two bites
    private const float LOOK_TIME = 2f;           // seconds before it walks on
    private const int BLOCKED_OF = 5;             // one blow in so many gets through
    private const float BIG_DAMAGE = 14.9f;       // health that a hit must take to throw it back

    private static readonly Vector3 ICON_HEIGHT = new(0f, 1.5f, 0f);

    public float m_timeBlock = 1.25f;             // seconds that it holds its guard
    public float m_timeRepulse = 0.15f;           // seconds that a stopped hit pushes it
    public float m_repulse = 1f;                  // part of the hero's speed

    private bool m_isBlock, m_isRepulse;
    private float m_countTimeBlock, m_countTimeRepulse;

    protected override bool StopsAtWalls => false;
    protected override float ChaseSpeed => m_cfg._SPEED_WALK + CHASE_FASTER;

    protected override void UpdateBody() => UpdateRoot();

    protected override bool IsBusy()
    {
        if (!m_isBlock) return false;
        float delta = GetDeltaTime();
        if (m_isRepulse)
        {
            Repulse();
            m_countTimeRepulse -= delta;
            if (m_countTimeRepulse < 0f)
            {
                m_isRepulse = false;
                m_directionalInput.X = 0f;
            }
        }
        m_countTimeBlock -= delta;
        if (m_countTimeBlock >= 0f)
        {
            m_skelHanlder.SetAnimation(EnemySkel.State.attackLoop);
            return true;
        }
        m_isBlock = false;
        m_skelHanlder.SetState(EnemySkel.State.Invalid);    // walks or stands again
        return true;
    }

    /// <summary>Backwards.</summary>
    public void Repulse() => m_directionalInput.X = -GetDirection() * m_repulse;

    public bool IsBlocking(bool isDamageWeapon)
    {
        if (GetPlayer() is { } hero && hero.GetDirection() != GetDirection() && hero.m_skelHanlder.IsGroundAttacking()
            && World.Dice.Int(0, BLOCKED_OF) != 0) return true;
        return isDamageWeapon || m_isBlock;
    }

    public override bool TakeDamage(int nDamage, Vector3 dir, bool bigOverride, bool isDamageWeapon)
    {
        if (IsDeath()) return false;
        if (IsBlocking(isDamageWeapon))
        {
            Block(isDamageWeapon);
            return true;
        }
        m_speed = 0f;
        return base.TakeDamage(nDamage, dir, bigOverride, isDamageWeapon);
    }

    protected override float PushOf(int nDamage, bool bigOverride) => bigOverride || nDamage >= BIG_DAMAGE ? 1f : nDamage / BIG_DAMAGE;

    protected override void Attack()
    {
        float time = m_countTimeAttack;
        base.Attack();
        m_countTimeAttack = time;
    }

    protected override void AttackMelee()
    {
        base.AttackMelee();
        m_countTimeAttack = BITE_TIME;
    }

    protected override void GiveUpChase()
    {
        m_skelHanlder.SetAnimation(EnemySkel.State.Poke);
        m_countTimePatrol = LOOK_TIME;
        StopRunTarget();
    }

    private void Block(bool bullet)
    {
        if (!m_skelHanlder.SoundIsDisableRuntime())
        {
            if (bullet) SoundManager.PlayRandomSoundEvent("event:/gameplay/Enemy/BlockDamageWeapon", 3, 1f, Object);
            else SoundManager.PlaySoundEvent("event:/gameplay/Enemy/DamageBlock", 1f, Object);
        }
        CameraFollow.I?.Shake(GameCfg.SHAKE_NORNAL_DAMAGE);
        Vector3 place = Object.Position + ICON_HEIGHT;
        PoolManager.Instance?.GetFreeObject("ShieldBlock", place, true)?.Get<ShieldBlock>()?.Show(place);
        m_isRepulse = true;
        m_countTimeRepulse = m_timeRepulse;
        m_enemyHealthBar?.Show();
        if (m_isBlock) return;
        m_isBlock = true;
        m_countTimeBlock = m_timeBlock;
        m_skelHanlder.SetAnimation(EnemySkel.State.attackLoop);
    }
}
