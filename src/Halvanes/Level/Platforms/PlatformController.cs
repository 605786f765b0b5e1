namespace Halvanes;

/// <summary>A platform that travels between points and takes along who stands on it.</summary>
public class PlatformController : PassengerCarrier
{
    private const float PATIENCE = 4f;           // seconds

    public Vector3[] m_localWaypoints = [];      // from where it stands at first
    public float m_speed;                        // units per second
    public bool m_cyclic;                        // else it goes back the way it came
    public float m_waitTime, m_waitStartTime;    // seconds: at each point, and before the first move
    public bool m_restsAtEnds;                   // and nowhere between: a ride
    public float m_easeAmount;                   // 0 is even; more is softer at both ends
    public bool m_waitsForHero;                  // it stands until he gets on for the first time
    public float m_start;                        // units of its way that lie behind it at first: several share one round

    private Vector3[] m_globalWaypoints = [];
    private int m_fromWaypointIndex, toWaypointIndex;
    private float distanceBetweenWaypoints, m_percentBetweenWaypoints;
    private float m_timeCountWaitStart;          // -1 when it is on its way
    private bool m_isAway;                       // at its far end, or on its way back
    private bool m_brings;                       // it has waited for him, and lets him get off in peace
    private float m_patience;                    // seconds that it still does so
    private double m_nextMoveTime;

    /// <summary>Seconds that it still waits.</summary>
    public float TimeToMove => (float)Math.Max(m_nextMoveTime - Object.Clock.Now, 0d);

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        m_globalWaypoints = Array.ConvertAll(m_localWaypoints, point => point + Object.Position);
        if (m_globalWaypoints.Length == 0) return;
        m_brings = m_waitsForHero && !m_cyclic;
        ChangeState();
        if (m_start > 0f) GoToStart();
    }

    protected override void OnFrame()
    {
        if (m_globalWaypoints.Length == 0) return;
        if (m_waitsForHero)
        {
            m_waitsForHero = !IsHeroOn();
            return;
        }
        if (m_timeCountWaitStart >= 0f)
        {
            m_timeCountWaitStart += Delta;
            if (m_timeCountWaitStart >= m_waitStartTime) m_timeCountWaitStart = -1f;
            return;
        }
        Vector3 velocity = CalculatePlatformMovement();
        if (velocity != default) MoveAll(velocity);
    }

    /// <summary>Also when it lies flush in a floor, which then carries him. One foot is enough.</summary>
    private bool IsHeroOn()
    {
        const float FLUSH = 0.1f, FOOT = 0.05f;    // units
        if (Player.I is not { } hero || !hero.GetController().collisions.below) return false;
        Bounds own = m_collider.Bounds, body = hero.GetColliderBounds();
        return hero.GetController().collisions.GroundBox == m_collider
            || (body.Max.X > own.Min.X + FOOT && body.Min.X < own.Max.X - FOOT && MathF.Abs(hero.Object.Position.Y - own.Max.Y) < FLUSH);
    }

    public float Ease(float x)
    {
        float a = m_easeAmount + 1f, part = MathF.Pow(x, a);
        return part / (part + MathF.Pow(1f - x, a));
    }

    private void ChangeState()
    {
        m_fromWaypointIndex %= m_globalWaypoints.Length;
        toWaypointIndex = (m_fromWaypointIndex + 1) % m_globalWaypoints.Length;
        distanceBetweenWaypoints = Vector3.Distance(m_globalWaypoints[m_fromWaypointIndex], m_globalWaypoints[toWaypointIndex]);
    }

    private void GoToStart()
    {
        float left = m_start;
        for (; left >= distanceBetweenWaypoints && distanceBetweenWaypoints > 0f; ChangeState())
        {
            left -= distanceBetweenWaypoints;
            m_fromWaypointIndex++;
        }
        m_percentBetweenWaypoints = left / distanceBetweenWaypoints;
        Object.Position = Vector3.Lerp(m_globalWaypoints[m_fromWaypointIndex], m_globalWaypoints[toWaypointIndex], Ease(m_percentBetweenWaypoints));
    }

    private Vector3 CalculatePlatformMovement()
    {
        double now = Object.Clock.Now;
        if (m_patience > 0f && now < m_nextMoveTime)
        {
            m_patience -= Delta;
            if (IsHeroOn()) m_nextMoveTime = now + m_waitTime;
        }
        if (now < m_nextMoveTime) return default;
        m_percentBetweenWaypoints = Math.Clamp(m_percentBetweenWaypoints + Delta * m_speed / distanceBetweenWaypoints, 0f, 1f);
        Vector3 target = Vector3.Lerp(m_globalWaypoints[m_fromWaypointIndex], m_globalWaypoints[toWaypointIndex], Ease(m_percentBetweenWaypoints));
        if (m_percentBetweenWaypoints >= 1f)
        {
            m_percentBetweenWaypoints = 0f;
            m_fromWaypointIndex++;
            if (!m_cyclic && m_fromWaypointIndex >= m_globalWaypoints.Length - 1)
            {
                m_fromWaypointIndex = 0;
                Array.Reverse(m_globalWaypoints);
                m_isAway = !m_isAway;
                m_patience = m_brings && m_isAway ? PATIENCE : 0f;
            }
            ChangeState();
            if (!m_restsAtEnds || m_fromWaypointIndex == 0) m_nextMoveTime = now + m_waitTime;
        }
        return target - Object.Position;
    }
}
