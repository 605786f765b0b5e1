namespace Halvanes;

/// <summary>Walks along a path, with a rest at each of its points. All stretches take as long as the first.</summary>
public class MoveFollowWaypoints : Component
{
    private const float LANDED = 0.36f;        // of an eased stretch: it touches the ground

    public Vector3[] m_localWaypoints = [];    // from where it stands at first
    public float m_speed = 1f;                 // units per second on the first stretch
    public float m_timeWait, m_timeStartWait;  // seconds
    public bool m_isCyclic;                    // else it goes back the way it came
    public bool m_isUseEase;                   // every second stretch ends with a bounce

    private DummyMovePlatform? m_carrier;      // beside it: takes along who stands there
    private Vector3[] m_globalWaypoints = [];
    private int m_indexWaypoint, nextWayPoint;
    private float m_percentBetweenWaypoints, m_distanceBetweewWaypoints;
    private float m_timeCount;                 // of the first rest; -1 when that is over
    private double m_nextMoveTime;
    private bool m_ease, m_isTargeted;
    private Vector3 m_velocity;                // units in the last step

    protected override void OnCreated() => OnAwake();
    /// <summary>Its next or present stretch ends with a bounce.</summary>
    public bool IsFalling => m_ease;
    public bool IsMoving => TimeToMove <= 0f;

    /// <summary>Half way through its bounces.</summary>
    public bool HasLanded => m_percentBetweenWaypoints > LANDED;

    /// <summary>Seconds of its rest that are left.</summary>
    public float TimeToMove => m_timeCount >= 0f ? m_timeStartWait - m_timeCount : (float)(m_nextMoveTime - Object.Clock.Now);

    public void OnAwake()
    {
        m_carrier = Object.Get<DummyMovePlatform>();
        m_globalWaypoints = Array.ConvertAll(m_localWaypoints, point => point + Object.Position);
        m_timeCount = 0f;
        m_indexWaypoint = 0;
        ChangeState();
    }

    public bool IsTargeted() => m_isTargeted;
    public void SetIsTargeted(bool _targeted) => m_isTargeted = _targeted;
    public Vector3 GetVelocity() => m_velocity;
    public void SetVelocity(Vector3 _velocity) => m_velocity = _velocity;

    public void ChangeState()
    {
        int count = m_globalWaypoints.Length;
        m_indexWaypoint %= count;
        nextWayPoint = (m_indexWaypoint + 1) % count;
        m_ease = m_isUseEase && nextWayPoint % 2 == 1;
        if (m_isUseEase) m_isTargeted = !m_ease;
        m_distanceBetweewWaypoints = Vector3.Distance(m_globalWaypoints[0], m_globalWaypoints[1]);
    }

    protected override void OnFrame()
    {
        if (m_timeCount >= 0f)
        {
            m_timeCount += Delta;
            if (m_timeCount >= m_timeStartWait) m_timeCount = -1f;
            return;
        }
        m_velocity = CalculateMovement();
        if (m_velocity == default) return;
        if (m_carrier is { } carrier) carrier.MoveAll(m_velocity);
        else Object.Move(new Vector2(m_velocity.X, m_velocity.Y));
    }

    public Vector3 CalculateMovement()
    {
        double now = Object.Clock.Now;
        if (now < m_nextMoveTime) return default;
        m_percentBetweenWaypoints += Delta * m_speed / m_distanceBetweewWaypoints;
        Vector3 from = m_globalWaypoints[m_indexWaypoint], to = m_globalWaypoints[nextWayPoint];
        Vector3 target = m_ease
            ? new Vector3(from.X, OutBounce(from.Y, to.Y, m_percentBetweenWaypoints), 0f)
            : Vector3.Lerp(from, to, MathF.Min(m_percentBetweenWaypoints, 1f));
        if (m_percentBetweenWaypoints >= 1f)
        {
            m_percentBetweenWaypoints = 0f;
            target = to;
            m_indexWaypoint++;
            if (!m_isCyclic && m_indexWaypoint >= m_globalWaypoints.Length - 1)
            {
                m_indexWaypoint = 0;
                Array.Reverse(m_globalWaypoints);
            }
            ChangeState();
            m_nextMoveTime = now + m_timeWait;
        }
        return target - Object.Position;
    }

    /// <summary>Falls, and bounces three times before it lies still.</summary>
    public static float OutBounce(float start, float end, float value)
    {
        const float STRENGTH = 7.5625f, SPAN = 2.75f;
        (float middle, float height) = value switch
        {
            < 1f / SPAN => (0f, 0f),
            < 2f / SPAN => (1.5f / SPAN, 0.75f),
            < 2.5f / SPAN => (2.25f / SPAN, 0.9375f),
            _ => (2.625f / SPAN, 0.984375f),
        };
        float v = value - middle;
        return (end - start) * (STRENGTH * v * v + height) + start;
    }
}
