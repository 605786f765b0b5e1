namespace Halvanes;

/// <summary>Swings from side to side, also out of view: its beat never changes.</summary>
public class PendulumRotation : Component, IUpdatable
{
    public float m_angle;        // degrees to each side
    public float m_time = 1f;    // seconds from one side to the other

    private PendulumTrap? m_bob;    // only what hurts is heard
    private float m_timeCount;
    private bool m_isLeft = true;

    protected override void OnCreated() => Object.LocalAngle = -m_angle;
    protected override void OnFirstFrame() => m_bob = Object.GetBelow<PendulumTrap>();
    protected override void OnActivated() => ObjectUpdate.I?.RegisterObject(this);
    protected override void OnDeactivated() => ObjectUpdate.I?.UnRigisterObject(this);

    public void OnUpdate()
    {
        bool rises = m_timeCount >= m_time / 2f;
        m_timeCount += Delta;
        if (!rises && m_timeCount >= m_time / 2f && m_bob.Exists()) SoundManager.PlaySoundEvent(Variants.Next("event:/gameplay/player/PlayerWhooshLong", 3), 1f, m_bob.Object);
        float side = m_isLeft ? m_angle : -m_angle;
        SetEulerAnglesZ(EaseInOutQuad(-side, side, m_timeCount / m_time));
        if (m_timeCount < m_time) return;
        m_timeCount = 0f;
        m_isLeft = !m_isLeft;
    }

    public static float EaseInOutQuad(float start, float end, float value)
    {
        float v = 2f * value;
        return v < 1f ? (end - start) / 2f * v * v + start : -(end - start) / 2f * ((v - 1f) * (v - 3f) - 1f) + start;
    }

    public void SetEulerAnglesZ(float z) => Object.LocalAngle = z;
}
