namespace Halvanes;

/// <summary>It carries a shield: no bullet gets through, and only few blows from the front. Some ram with it.</summary>
public class EnemyBlock : GroundEnemy
{
    private const float CHASE_FASTER = 0.2f;      // than it walks, as part of the hero's speed
    private const int BLOCKED_OF = 5;             // one blow in so many gets through
    private const float BIG_DAMAGE = 14.9f;       // health that a hit must take to throw it back
    private const float PUSH_TIME = 2f;           // seconds of a charge
    private const float CHARGE_TIME = 1f;         // of them, from its warning on
    private const float PUSH_SPEED = 3.5f;        // times the hero's

    private static readonly Vector3 ICON_HEIGHT = new(0f, 1.5f, 0f);

    public float m_timeBlock = 0.5f;              // seconds that it holds its guard
    public float m_timeRepulse = 0.1f;            // seconds that a stopped hit pushes it
    public float m_repulse = 1f;                  // part of the hero's speed

    protected bool m_isBlock;

    private bool m_isRepulse, m_attackingPush;
    private float m_countTimeBlock, m_countTimeRepulse, m_countTimeAttackingPush;

    protected override bool StopsAtWalls => false;
    protected override float ChaseSpeed => m_cfg._SPEED_WALK + CHASE_FASTER;

    public override void OnStart()
    {
        base.OnStart();
        RandomTypeAttack();
    }

    /// <summary>Backwards.</summary>
    public void Repulse() => m_directionalInput.X = -GetDirection() * m_repulse;

    public virtual bool IsBlocking(bool isDamageWeapon) =>
        isDamageWeapon || m_isBlock || (!m_attackingPush && IsFrontal() && World.Dice.Int(0, BLOCKED_OF) != 0);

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

    /// <summary>It has hit him, or a wall.</summary>
    public override void StopAttackPush()
    {
        if (!m_attackingPush) return;
        m_attackingPush = false;
        m_directionalInput.X = m_speed = Desc.SPEED_STAND;
        m_skelHanlder.SetState(EnemySkel.State.Invalid);
        SetAIState(AIState.Patrol);
    }

    protected bool IsFrontal() =>
        GetPlayer() is { } hero && hero.GetDirection() != GetDirection() && hero.m_skelHanlder.IsGroundAttacking();

    protected override bool IsStopped() => m_isBlock || base.IsStopped();

    protected override float PushOf(int nDamage, bool bigOverride) => bigOverride || nDamage >= BIG_DAMAGE ? 1f : nDamage / BIG_DAMAGE;

    protected override bool IsBusy()
    {
        if (m_attackingPush) Push();
        else if (m_isBlock) Guard();
        else return false;
        return true;
    }

    protected override void Attack()
    {
        if (Desc.m_isPower)
        {
            StandForAttack();
            UpdateDir();
            m_attackingPush = true;
            m_countTimeAttackingPush = PUSH_TIME;
        }
        else
        {
            base.Attack();
        }
        RandomTypeAttack();
    }

    protected override void AttackMelee()
    {
        base.AttackMelee();
        RandomTypeAttack();
    }

    protected void Block(bool bullet)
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
        if (m_isBlock || m_attackingPush) return;
        m_isBlock = true;
        m_countTimeBlock = m_timeBlock;
        m_skelHanlder.SetAnimation(EnemySkel.State.attackLoop);
    }

    /// <summary>It looks at him for a second, levels its ram, and goes.</summary>
    private void Push()
    {
        m_countTimeAttackingPush -= Delta;
        bool charges = false;
        if (m_countTimeAttackingPush < CHARGE_TIME)
        {
            m_skelHanlder.AttackPower();
            charges = m_skelHanlder.IsState(EnemySkel.State.AttackPush);
        }
        m_speed = charges ? PUSH_SPEED : Desc.SPEED_STAND;
        m_directionalInput.X = GetDirection() * m_speed;
        CheckLimitOnGround();
        if (m_countTimeAttackingPush < 0f || m_controller.collisions.left || m_controller.collisions.right || (charges && IsTouchLimit())) StopAttackPush();
    }

    private void Guard()
    {
        if (m_isRepulse)
        {
            Repulse();
            m_countTimeRepulse -= Delta;
            if (m_countTimeRepulse < 0f)
            {
                m_isRepulse = false;
                m_directionalInput.X = 0f;
            }
        }
        m_countTimeBlock -= Delta;
        if (m_countTimeBlock >= 0f)
        {
            m_skelHanlder.SetAnimation(EnemySkel.State.attackLoop);
            return;
        }
        m_isBlock = false;
        m_skelHanlder.SetState(EnemySkel.State.Invalid);    // walks or stands again
    }
}
