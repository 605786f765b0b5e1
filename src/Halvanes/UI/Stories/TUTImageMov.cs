namespace Halvanes;

/// <summary>Slides a picture of a story to its place, and out again. Its child "markerOut" stands where it hides, seen from there.</summary>
public sealed class TUTImageMov : Component
{
    private const float BREATH = 0.01f;          // seconds after its way until it counts as there
    private const float EARLY = 0.5f;            // seconds before the end of its way out at which it counts as gone
    private const float OUT_SPEED = 2f;          // times the speed in

    public SceneObject? m_markerOut;
    public float m_delayTimer;                   // seconds before it moves
    public float m_moveTimer = 0.35f;            // seconds on the way

    private Area m_transform = null!;
    private Vector2 m_orgPosition, m_orgHidePosition;
    private float m_time;
    private bool m_exiting;

    protected override void OnCreated()
    {
        if (m_moveTimer <= 0f) m_moveTimer = 1f;
        m_transform = Object.Get<Area>()!;
        m_orgPosition = m_transform.At;
        m_orgHidePosition = m_orgPosition + (m_markerOut?.Get<Area>()?.At ?? Vector2.Zero);
    }

    protected override void OnActivated()
    {
        m_exiting = false;
        m_time = 0f;
        m_transform.At = m_orgHidePosition;
    }

    /// <summary>In real time: the level stands still meanwhile.</summary>
    protected override void OnFrame()
    {
        float before = m_time;
        m_time += World.RealClock.Delta * (m_exiting ? OUT_SPEED : 1f);
        if (before <= m_delayTimer && m_time > m_delayTimer)
        {
            if (m_exiting) SoundManager.UIMoveOut();
            else SoundManager.UIMoveIn();
        }
        float way = KVO.Math.SmoothIn(Math.Clamp((m_time - m_delayTimer) / m_moveTimer, 0f, 1f));
        m_transform.At = Vector2.Lerp(m_orgHidePosition, m_orgPosition, m_exiting ? 1f - way : way);
    }

    public void Exit()
    {
        m_time = 0f;
        m_exiting = true;
    }

    public bool IsMoveFinished() => m_exiting || m_time >= m_delayTimer + m_moveTimer + BREATH;

    /// <summary>Early: the page's own fade covers the rest.</summary>
    public bool IsExited() => m_exiting && m_time >= m_delayTimer + m_moveTimer - EARLY;
}
