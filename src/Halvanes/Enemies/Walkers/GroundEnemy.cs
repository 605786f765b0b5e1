namespace Halvanes;

/// <summary>An enemy that patrols, notices, chases and strikes on the ground.</summary>
public partial class GroundEnemy : Enemy
{
    public enum AIState { Patrol, Idle, Trace, Jump, Attack, Stop, Hold, Block, Defense, Sleep, Sink }

    private const float EDGE = 0.25f;          // units that it keeps from the end of its floor
    private const float JUMP_TIME = 0.25f;     // seconds until a landing counts
    private const float THINK_TIME = 0.1f;     // seconds in a state before it looks for the hero
    private const float WALL_TIME = 4f;        // seconds that a wall occupies it

    protected AIState m_aiState = AIState.Idle;
    protected float m_stateTimer = -1f;
    protected float m_speed;                   // part of the hero's, without a sign
    protected float m_limitLeft, m_limitRight;
    protected float m_countTimePatrol, m_timerPatrol;
    protected Vector3 m_attackPos;             // where it believes the hero to be
    protected bool m_dontMove, m_traced, m_detectedPlayer, m_seeTargetPlay;
    protected TiledInfo? m_groundTiled;

    protected virtual bool StopsAtWalls => true;
    protected virtual float ChaseSpeed => m_cfg._SPEED_RUN;    // part of the hero's

    public override void OnAwake()
    {
        bool first = m_timerPatrol == 0f;
        base.OnAwake();
        if (first) m_timerPatrol = m_countTimePatrol = World.Dice.Float(1f, 3f);
    }

    public override void OnStart()
    {
        base.OnStart();
        SetAIState(AIState.Idle);
        m_dontMove = m_overrideSettings?.DONT_MOVE == true;
    }

    public override bool IsForceTracing() => base.IsForceTracing() || Desc.ForceTrace;
    public override void HoldTarget() => m_skelHanlder.Hold();
    public void SetAttackPos(Vector3 pos) => m_attackPos = pos;

    public override void OnUpdate()
    {
        if (!OnPreOnUpdate()) return;
        UpdateBody();
        if (IsDeath() || IsInvisible())
        {
            m_directionalInput.X = m_speed = 0f;
            return;
        }
        if (IsBusy()) return;
        Think();
        m_stateTimer += Delta;
        Movement();
        CheckLimitOnGround();
    }

    public virtual void SetAIState(AIState s)
    {
        m_aiState = s;
        m_stateTimer = 0f;
        if (s == AIState.Trace)
        {
            m_traced = true;
            OnTrace();
        }
        else
        {
            OnUnTrace();
        }
    }

    protected virtual void UpdateBody() => base.OnUpdate();

    /// <summary>True while it has no time to think.</summary>
    protected virtual bool IsBusy() => false;

    /// <summary>A blow has just stopped it, or sent it into its shell.</summary>
    protected virtual bool IsStopped() => IsInvisible() || m_skelHanlder.IsDefending();

    protected virtual void Think()
    {
        switch (m_aiState)
        {
            case AIState.Patrol or AIState.Idle: UpdatePatrol(); break;
            case AIState.Trace: TraceState(); break;
            case AIState.Attack: AttackState(); break;
            case AIState.Jump:
                if (IsRealOnGround() && m_stateTimer > JUMP_TIME) StopRunTarget();
                break;
        }
    }

    protected virtual void UpdatePatrol()
    {
        if (GetPlayer() is not { } hero) return;
        Controller2D mover = hero.GetController();
        bool follows = CanJump() && m_traced && hero.IsRealOnGround() && !mover.IsSameGround(m_controller.collisions.GroundBox, false);
        if (!follows) Patrol();
        else if (IsRealOnGround() && mover.collisions.GroundBox.Exists() && JumpAfter(hero, mover.collisions.GroundBox)) return;
        if (m_stateTimer <= THINK_TIME) return;

        Vector3 place = hero.GetCurrentPos();
        if (ShouldAttackPlayer(place))
        {
            UpdateDir();
            Strike(GetDistanceTo(place).X);
        }
        else if (!m_detectedPlayer && ShouldTracePlayer(place))
        {
            m_detectedPlayer = true;
            StartRoutine(Trace(place, World.Dice.Float(0f, 1f) > 0.5f));
        }
    }

    protected void ExecutePatrol()
    {
        bool left = IsNearEnd(-1f), right = IsNearEnd(1f);
        if (!m_dontMove && (World.Dice.Int(0, 2) == 0 || left != right))
        {
            ChangeDirPatrol();
            if (left != right) ChangeDir(left ? Entity.FaceDir.Right : Entity.FaceDir.Left);
            return;
        }
        m_aiState = AIState.Idle;
        m_speed = 0f;
    }

    protected virtual void ChangeDirPatrol()
    {
        m_aiState = AIState.Patrol;
        m_skelHanlder.SetState(EnemySkel.State.Walk);
        m_speed = m_cfg._SPEED_WALK;
        ChangeDir(m_skelHanlder.m_faceDir == Entity.FaceDir.Left ? Entity.FaceDir.Right : Entity.FaceDir.Left);
    }

    /// <summary>It has noticed the hero: a moment to see it, then it comes.</summary>
    protected virtual IEnumerator<Wait> Trace(Vector3 tracePos, bool noDelay)
    {
        try
        {
            UpdateDir();
            bool stands = World.Dice.Int(0, 2) == 0, sent = IsForceTracing();
            SetAIState(stands ? AIState.Idle : AIState.Patrol);
            m_directionalInput.X = m_speed = stands ? Desc.SPEED_STAND : m_cfg._SPEED_WALK;
            if (!noDelay) yield return Wait.Seconds(CanJump() ? World.Dice.Float(0.2f, 0.5f) : World.Dice.Float(0.5f, 1.5f));
            while (IsStopped()) yield return Wait.Frame;    // a blow comes first
            if (IsDeath() || GetPlayer() is not { } hero || !(sent || CanJump() || ShouldTracePlayer(hero.GetCurrentPos()))) yield break;
            if (sent) SetWaveForceTrace();
            SetAIState(AIState.Trace);
            UpdateDir();
            m_speed = m_cfg._SPEED_RUN;
            m_directionalInput.X = GetDirection() * m_speed;
            m_skelHanlder.BeginAttack(false, false);
            m_attackPos = tracePos;
        }
        finally
        {
            m_detectedPlayer = false;    // also when its segment is hidden meanwhile
        }
    }

    protected virtual void TraceState()
    {
        if (GetPlayer() is not { } hero) return;
        m_speed = ChaseSpeed;
        if (m_skelHanlder.GetState() is EnemySkel.State.Idle or EnemySkel.State.Walk) m_skelHanlder.BeginAttack(false, false);    // a hit has stopped it
        Vector3 target = hero.GetCurrentPos();
        bool ahead = GetDirection() < 0f ? target.X < m_attackPos.X : target.X > m_attackPos.X;
        if (ahead && IsOnFloorOf(hero)) m_attackPos = target;

        Vector2 distance = GetDistanceTo(target);
        if (IsInReach(distance))
        {
            m_countTimeAttack = 0f;
            m_attackPos = target;
            Strike(distance.X);
            return;
        }
        bool wall = StopsAtWalls && (m_controller.collisions.left || m_controller.collisions.right) && !ClimbsStep();
        bool lost = HasLost(distance) && !IsForceTracing();
        if (!wall && !lost && MathF.Abs(m_attackPos.X - Object.Position.X) >= GetDistanceAttactX() * 0.25f) return;
        m_seeTargetPlay = false;
        GiveUpChase();
        if (wall) m_timerPatrol = m_countTimePatrol = WALL_TIME;
    }

    protected virtual void GiveUpChase() => StopRunTarget();

    /// <summary>He has got away.</summary>
    protected virtual bool HasLost(Vector2 distance) => distance.X > m_cfg._DISTANCE_DETECT_X;

    protected virtual bool ShouldTracePlayer(Vector3 playerPos)
    {
        if (m_dontMove || m_skelHanlder.IsInAttackState() || GetPlayer() is not { } hero) return false;
        if (IsForceTracing()) return true;
        if (m_timerPatrol == WALL_TIME) return false;    // a wall has just stopped it
        if (!IsRealOnGround() || !hero.IsRealOnGround() || !IsOnFloorOf(hero)) return false;
        Vector2 distance = GetDistanceTo(playerPos);
        return distance.X < m_cfg._DISTANCE_DETECT_X && distance.Y < Desc.DISTANCE_DETECT_Y;
    }

    protected virtual void Movement()
    {
        if (m_skelHanlder.IsInAttackState()) m_speed = 0f;
        m_directionalInput.X = GetDirection() * m_speed;
        if ((CanJump() && m_traced) || !(m_aiState <= AIState.Idle ? IsNearEnd(GetDirection()) : IsTouchLimit())) return;
        m_directionalInput.X = m_speed = 0f;
        if (m_aiState is <= AIState.Idle or AIState.Attack) return;    // at the end of its floor it still strikes at the hero, not away from him
        m_skelHanlder.StopRun();
        OnUnTrace();    // a fight may send somebody else after him
        ChangeDirPatrol();
    }

    protected bool IsTouchLimit() =>
        GetDirection() < 0f ? Object.Position.X <= m_limitLeft : Object.Position.X >= m_limitRight;

    /// <summary>How far it may walk: to the ends of its floor, or of the picture.</summary>
    protected void CheckLimitOnGround()
    {
        if (CameraFollow.I is not { } camera) return;
        if (!IsRealOnGround()) m_groundTiled = null;
        else if (!m_groundTiled.Exists()) m_groundTiled = m_controller.collisions.MovedTiled;
        m_limitLeft = m_groundTiled.Exists() ? m_groundTiled.GetLimitLeftPos().X + EDGE : float.MinValue;
        m_limitRight = m_groundTiled.Exists() ? m_groundTiled.GetLimitRightPos().X - EDGE : float.MaxValue;
        bool isKerb = m_limitRight - m_limitLeft < NARROW;
        if (m_groundTiled.Exists() && (m_aiState == AIState.Trace || isKerb))    // a low step down stops no chase, and nobody stays on a kerb
        {
            if (GetDirection() < 0f && Object.Position.X <= m_limitLeft && GoesDownStep(m_limitLeft - EDGE, isKerb)) m_limitLeft = float.MinValue;
            else if (GetDirection() > 0f && Object.Position.X >= m_limitRight && GoesDownStep(m_limitRight + EDGE, isKerb)) m_limitRight = float.MaxValue;
        }
        if (camera.GetBeginMarker() is { } begin && begin.Exists()) m_limitLeft = MathF.Max(m_limitLeft, begin.Position.X + ROOM_BEHIND);
        if (camera.GetEndMarker() is { } end && end.Exists()) m_limitRight = MathF.Min(m_limitRight, end.Position.X - ROOM_BEHIND);
    }

    private void Patrol()
    {
        if (m_aiState == AIState.Idle) m_directionalInput.X = m_speed = 0f;
        m_countTimePatrol -= Delta;
        if (m_countTimePatrol >= 0f) return;
        m_countTimePatrol = m_timerPatrol = World.Dice.Float(2f, 4f);
        ExecutePatrol();
    }

    /// <returns>True when it jumps.</returns>
    private bool JumpAfter(Player hero, BoxCollider heroGround)
    {
        if (m_groundTiled is not { } own || Level.I?.GetJumpTiled(own, heroGround.Object.Get<TiledInfo>()) is not { } tile) return false;
        m_speed = m_cfg._SPEED_RUN;
        if (hero.GetCurrentPos().Y - Object.Position.Y <= 0.01f && TiledInfo.IsOverlap(tile, own))
        {
            ChangeDir(GetFaceDir(hero.GetCurrentPos().X - own.GetPos().X));
            return false;
        }
        float way = tile.GetXDistanceFrom(Object.Position.X), far = MathF.Abs(way);
        if (IsTouchLimit()) return JumpTo(way, far > 0.01f ? 1.05f : 0f, own.GetTopPos().Y < tile.GetTopPos().Y ? 1f : 0.5f);
        if (far < 0.01f || m_controller.collisions.left || m_controller.collisions.right) return JumpTo(way, far > 0.1f ? m_speed : m_speed * 0.15f, 1f);
        ChangeDir(GetFaceDir(tile.GetPos().X - Object.Position.X));
        return false;
    }

    private bool JumpTo(float way, float speed, float height)
    {
        SetAIState(AIState.Jump);
        m_speed = speed;
        OnJumpInputDown(height);
        ChangeDir(GetFaceDir(-way));
        return true;
    }
}
