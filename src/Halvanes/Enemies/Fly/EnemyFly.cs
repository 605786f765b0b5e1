namespace Halvanes;

/// <summary>An enemy in the air: it hovers near the hero, then comes down to strike or shoots from where it is. Neither gravity nor walls hold it.</summary>
public class EnemyFly : Enemy
{
    public enum AIState { Idle, Trace, AttackMelee, Close, AttackRange, Death, Damage }

    private const float NEAR = 1.5f;             // units from the place where it wants to hover
    private const float SHOT_TIME = 1f;          // seconds that a shot keeps it
    private const float NOWHERE = 1000000f;      // units to a hero who isn't there

    public float m_distanceTrack = 12f;          // units in which it follows the hero
    public float m_distanceAttackMelee = 3f;
    public float m_speedTrack = 3f, m_speedMoveNear = 7f;        // units per second: hovering, coming down
    public Vector3 m_offsetTrack = new(0f, 4.5f, 0f);            // from the hero's middle to where it hovers, on its own side
    public float m_timeMoveNear = 1f;            // seconds that it stays there before it acts
    public float m_timeMinDelay = 0.4f, m_timeMaxDelay = 1.2f;   // seconds between two looks where he is

    protected AIState m_aiState = AIState.Idle;
    protected float m_countTimeMoveNear, m_countTimeSeePlayer, m_countTimePreShot;
    protected float m_timeSeePlayer = 1f;        // seconds that it eyes him before it comes
    protected float m_countTimeUpdateTarget, m_timeUpdateTarget;
    protected Vector3 m_posTarget;

    private float m_heroHeight = float.MaxValue;    // of his middle, where he stood last

    public override void OnStart()
    {
        base.OnStart();
        m_isEnemyFly = true;
        m_timeUpdateTarget = World.Dice.Float(0.1f, 1.2f);
        m_skelHanlder.Intro();
        SetState(AIState.Idle);
    }

    public override void OnUpdate()
    {
        if (!OnPreOnUpdate() || IsDeath()) return;
        if (m_skelHanlder.IsDamageState())
        {
            m_skelHanlder.OnUpdate();
            if (!m_skelHanlder.IsDamageState()) SetState(m_aiState);    // it takes up what it was about
            return;
        }
        if (GetPlayer() is { } hero && (hero.IsRealOnGround() || GetPlayerCenter().Y < m_heroHeight)) m_heroHeight = GetPlayerCenter().Y;
        Think();
        m_skelHanlder.OnUpdate();
        if (TurnsToHero) UpdateDir();
    }

    public void SetState(AIState s)
    {
        switch (s)
        {
            case AIState.Trace:
                m_skelHanlder.Fly();
                m_posTarget = HoverPlace;
                break;
            case AIState.AttackMelee:
                if (!m_skelHanlder.IsInAttackState() && MayStrike()) m_skelHanlder.Attack(false);
                break;
            case AIState.AttackRange:
                m_skelHanlder.Attack(true);
                break;
            case AIState.Close:
                m_timeSeePlayer = World.Dice.Float(0.5f, 1f);
                m_skelHanlder.SeePlayer();
                SoundManager.PlaySoundEvent("event:/gameplay/Enemy/EnemyFlySee", 1f, Object);
                break;
            default:
                m_skelHanlder.Fly();
                break;
        }
        m_aiState = s;
    }

    /// <summary>Across the picture; far away when there is no hero.</summary>
    public float GetDistancePlayer() => GetPlayer() is { } hero ? Distance(hero.GetCurrentPos()) : NOWHERE;
    public Vector3 GetPlayerTarget() => GetPlayer()?.GetCurrentPos() ?? default;
    public Vector3 GetPlayerCenter() => GetPlayer()?.m_centerPos.Position ?? default;

    /// <summary>The hero's middle, without his jump: whoever rose with it could never be reached.</summary>
    protected Vector3 HeroBelow
    {
        get
        {
            Vector3 hero = GetPlayerCenter();
            return hero with { Y = MathF.Min(hero.Y, m_heroHeight) };
        }
    }

    protected Vector3 HoverPlace => HeroBelow + Beside(HeroBelow, m_offsetTrack);

    /// <summary>On its own side of the hero, unless that is out of the picture: he could not answer.</summary>
    protected Vector3 Beside(Vector3 hero, Vector3 offset)
    {
        if (Object.Position.X < hero.X) offset.X = -offset.X;
        return CameraFollow.I is { } camera && camera.IsOutSideScreen(new Vector3(hero.X + offset.X, hero.Y, 0f), -camera.m_screenExpand) ? offset with { X = -offset.X } : offset;
    }

    protected virtual bool ShouldTrack() => IsForceTracing() || GetDistancePlayer() < m_distanceTrack;
    protected virtual bool ShouldAttackMelee() => GetDistancePlayer() < m_distanceAttackMelee;

    protected virtual bool TurnsToHero => true;

    protected virtual void IdleState()
    {
        if (ShouldTrack()) SetState(AIState.Trace);
    }

    protected virtual void TrackState()
    {
        if (IsTimeToLook()) m_posTarget = HoverPlace;
        if (Distance(m_posTarget) >= NEAR)
        {
            FlyTo(m_posTarget, m_speedTrack);
            m_countTimeMoveNear = 0f;
        }
        else if ((m_countTimeMoveNear += Delta) > m_timeMoveNear)
        {
            m_countTimeMoveNear = m_countTimeSeePlayer = 0f;
            SetState(World.Dice.Int(0, 2) == 0 ? AIState.Close : AIState.AttackRange);
        }
        if (!ShouldTrack()) SetState(AIState.Idle);
    }

    protected virtual void CloseState()
    {
        if (IsEyeing()) return;
        FlyTo(GetPlayerCenter(), m_speedMoveNear);
        if (ShouldAttackMelee()) SetState(AIState.AttackMelee);
    }

    protected virtual void AttackMeleeState() => SetState(ShouldAttackMelee() ? AIState.AttackMelee : AIState.Trace);

    protected virtual void AttackRangeState()
    {
        m_countTimePreShot += Delta;
        if (m_countTimePreShot <= SHOT_TIME) return;
        m_countTimePreShot = 0f;
        SetState(AIState.Idle);
    }

    /// <summary>The warning: it has seen him, and waits a moment.</summary>
    protected bool IsEyeing()
    {
        if (m_countTimeSeePlayer >= m_timeSeePlayer) return false;
        m_countTimeSeePlayer += Delta;
        return true;
    }

    protected bool IsTimeToLook()
    {
        m_countTimeUpdateTarget += Delta;
        if (m_countTimeUpdateTarget <= m_timeUpdateTarget) return false;
        m_timeUpdateTarget = World.Dice.Float(m_timeMinDelay, m_timeMaxDelay);
        m_countTimeUpdateTarget = 0f;
        return true;
    }

    /// <summary>Straight there, and never past it.</summary>
    protected void FlyTo(Vector3 target, float speed) =>
        Object.Position += KVO.Math.StepToDesiredVector3(Object.Position, target with { Z = Object.Position.Z }, speed * Delta);

    protected float Distance(Vector3 target)
    {
        Vector2 way = GetDistanceTo(target);
        return way.Length();
    }

    private void Think()
    {
        switch (m_aiState)
        {
            case AIState.Trace: TrackState(); break;
            case AIState.AttackMelee: AttackMeleeState(); break;
            case AIState.Close: CloseState(); break;
            case AIState.AttackRange: AttackRangeState(); break;
            case AIState.Death: break;
            default: IdleState(); break;
        }
    }
}
