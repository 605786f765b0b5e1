namespace Halvanes;

/// <summary>A worm whose head is a mallet. It strikes only at the right distance: too near, it backs off, and that is the moment to be quick.</summary>
public class WormHammer : GroundEnemy
{
    public float amplitudeMeleeAttack = 1f;      // units of depth of the ring in which it strikes
    public float timeToRun = 2f;                 // seconds that it backs off
    public float speedRunAway = 5f;              // units per second

    private bool isBeginRunAway;
    private float timerToRun;

    public override void OnUpdate()
    {
        if (m_aiState == AIState.Idle && !IsDeath() && IsPlayerInTraceRange() && ShouldTracePlayer(GetPlayer()!.GetCurrentPos())) IdleState();
        base.OnUpdate();
    }

    /// <summary>Nobody hits it twice at once.</summary>
    public override bool TakeDamage(int nDamage, Vector3 dir, bool bigOverride, bool isDamageWeapon) =>
        !IsDeath() && !IsInvisible() && base.TakeDamage(nDamage, dir, bigOverride, isDamageWeapon);

    public bool IsPlayerTooClose() => DistanceToPlayer() < GetDistanceMeleeAttactX() - amplitudeMeleeAttack;
    public bool IsPlayerInAttackRange() => DistanceToPlayer() < GetDistanceMeleeAttactX() && DistanceToPlayer() > GetDistanceMeleeAttactX() - amplitudeMeleeAttack;
    public bool IsPlayerInTraceRange() => DistanceToPlayer() < m_cfg._DISTANCE_DETECT_X;

    public float DistanceToPlayer() => GetPlayer() is { } hero ? GetDistanceTo(hero.GetCurrentPos()).X : float.PositiveInfinity;

    protected override void TraceState()
    {
        if (isBeginRunAway)
        {
            RunAway();
            return;
        }
        if (GetPlayer() is { } hero && IsPlayerTooClose() && GetDistanceTo(hero.GetCurrentPos()).Y < Desc.DISTANCE_ATTACK_Y)
        {
            isBeginRunAway = true;
            timerToRun = 0f;
            return;
        }
        base.TraceState();
    }

    protected override void AttackState()
    {
        if (m_skelHanlder.IsAttacking()) return;
        m_countTimeAttack -= Delta;
        if (IsPlayerInAttackRange())
        {
            UpdateDir();
            if (m_countTimeAttack < 0f) Strike(DistanceToPlayer());
        }
        else if (IsPlayerTooClose())
        {
            SetAIState(AIState.Trace);
        }
        else
        {
            StopRunTarget();
        }
    }

    protected override void Movement()
    {
        if (!isBeginRunAway) base.Movement();
    }

    private void IdleState()
    {
        UpdateDir();
        m_attackPos = GetPlayer()!.GetCurrentPos();
        SetAIState(IsPlayerInAttackRange() ? AIState.Attack : AIState.Trace);
    }

    /// <summary>Backwards, its mallet towards him. The end of its floor stops it.</summary>
    private void RunAway()
    {
        UpdateDir();
        m_speed = 0f;
        float way = -GetDirection(), x = Object.Position.X;
        bool free = way < 0f ? x > m_limitLeft : x < m_limitRight;
        m_directionalInput.X = free && GetPlayer() is { } hero ? way * speedRunAway / hero.m_moveSpeed : 0f;
        if (free && !m_skelHanlder.IsInAttackState() && !m_skelHanlder.IsDamageState()) m_skelHanlder.SetAnimation(EnemySkel.State.WalkBackForward);
        timerToRun += Delta;
        if (timerToRun <= timeToRun && free) return;
        isBeginRunAway = false;
        m_directionalInput.X = 0f;
        SetAIState(AIState.Trace);    // and back to him
        m_countTimeAttack = 0f;
    }
}
