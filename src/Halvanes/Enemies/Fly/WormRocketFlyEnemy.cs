namespace Halvanes;

/// <summary>A rocket that got away from its worm. It wanders about, sneezes small rockets from above, and bites whoever is near. Run under it.</summary>
public class WormRocketFlyEnemy : EnemyFly
{
    private const float BORDER = 1f;                 // units between its bands
    private const float CLOSE = 0.1f;                // units from where it bites

    private static readonly Vector3 BITE = new(1.2f, 0f, 0f);    // units from the hero's middle to where it bites

    public float m_distanceDetectX = 12f, m_distanceDetectY = 10f;
    public float m_distanceAttackRangeX = 6f;        // units beside him
    public float m_distanceAttackRangeY = 3f;        // units over him, at least
    public float speedMoveInIdle = 2f;               // units per second
    public float fireRateTime = 1f;                  // seconds from one attack to the next
    public float timeMoveToDirection = 1f, timeStayIdle = 1f;    // seconds that it flies, then hovers
    public float delayTimeAfterTrace = 2f;           // seconds that a wall ends its chase

    private float fireRateTimer = 1f, timerMoveToDirection, delayTimerAfterTrace;
    private Vector3 originpos;
    private Vector2 nextDirInIdle;

    public WormRocketFlyEnemy()
    {
        m_speedTrack = 2f;
        m_speedMoveNear = 4f;
        m_distanceAttackMelee = 2.5f;
        m_offsetTrack = new Vector3(5.5f, 3.5f, 0f);
    }

    public override void OnStart()
    {
        base.OnStart();
        originpos = Object.Position;
    }

    public override void OnUpdate()
    {
        fireRateTimer += Delta;
        delayTimerAfterTrace -= Delta;
        base.OnUpdate();
    }

    protected override bool TurnsToHero => m_aiState != AIState.Idle;

    protected override bool ShouldTrack()
    {
        if (GetPlayer() is not { } hero) return false;
        Vector2 distance = GetDistanceTo(hero.GetCurrentPos());
        return IsForceTracing() || (distance.X < m_distanceDetectX && distance.Y < m_distanceDetectY);
    }

    /// <summary>Flies a second, hovers a second, turns round.</summary>
    protected override void IdleState()
    {
        if (ShouldTrack() && delayTimerAfterTrace <= 0f)
        {
            timerMoveToDirection = 0f;
            nextDirInIdle = default;
            SetState(AIState.Trace);
            return;
        }
        if (nextDirInIdle == default) nextDirInIdle = GetNextDirPosToMove();
        timerMoveToDirection += Delta;
        if (timerMoveToDirection < timeMoveToDirection && !DoHasCollisionFront())
        {
            Move(nextDirInIdle, speedMoveInIdle);
        }
        else if (timerMoveToDirection > timeMoveToDirection + timeStayIdle)
        {
            ChangeDir(GetFaceDir(-GetDirection()));
            nextDirInIdle = default;
            timerMoveToDirection = 0f;
        }
    }

    protected override void TrackState()
    {
        if (GetPlayer() is not { } hero) return;
        Vector3 way = hero.GetCurrentPos() - Object.Position;
        float x = MathF.Abs(way.X);
        bool between = x > m_distanceAttackMelee + BORDER && x < m_distanceAttackRangeX - BORDER;
        bool mayAttack = fireRateTimer > fireRateTime;
        if (mayAttack && -way.Y > m_distanceAttackRangeY && x > m_distanceAttackRangeX - BORDER && x < m_distanceAttackRangeX) SetState(AIState.AttackRange);
        else if (mayAttack && x < m_distanceAttackMelee && MathF.Abs(way.Y) < m_distanceAttackMelee) SetState(AIState.AttackMelee);
        else if (!mayAttack) Move(Direction(HoverPlace - Object.Position), m_speedMoveNear);    // back up, to where it can sneeze
        else Move(Direction(way), between || x < m_distanceAttackRangeX ? m_speedMoveNear : m_speedTrack);

        if (DoHasCollisionFront())
        {
            delayTimerAfterTrace = delayTimeAfterTrace;
            ChangeDir(GetFaceDir(-GetDirection()));
            nextDirInIdle = Vector2.Normalize(new Vector2(GetDirection(), 1f));    // up and away from the wall: before it, it would hover for ever
        }
        if (m_aiState == AIState.Trace && (!ShouldTrack() || delayTimerAfterTrace > 0f)) SetState(AIState.Idle);
    }

    /// <summary>It comes down beside him as it bites: over his head no fist reaches it.</summary>
    protected override void AttackMeleeState()
    {
        Vector3 way = HeroBelow + Beside(HeroBelow, BITE) - Object.Position;
        if (way.Length() > CLOSE) Move(Direction(way), m_speedMoveNear);
        AttackRangeState();
    }

    protected override void AttackRangeState()
    {
        fireRateTimer = 0f;
        if (!m_skelHanlder.IsInAttackState()) SetState(AIState.Idle);
    }

    private bool DoHasCollisionFront() =>
        m_controller.collisions is { below: false, above: false } touched && (GetDirection() < 0f ? touched.left : touched.right);

    private Vector2 GetNextDirPosToMove()
    {
        Vector2 way = new(GetDirection(), 0f);
        if (World.Dice.Int(0, 2) == 0) return way;
        float off = Object.Position.Y - originpos.Y;
        way.Y = off < -m_distanceDetectY / 2f ? 1f : off > m_distanceDetectY / 2f ? -1f : World.Dice.Int(0, 2) * 2 - 1;
        return Vector2.Normalize(way);
    }

    private void Move(Vector2 way, float speed) => m_controller.Move(way * speed * Delta, false);

    private static Vector2 Direction(Vector3 way) => way == Vector3.Zero ? default : Vector2.Normalize(new Vector2(way.X, way.Y));
}
