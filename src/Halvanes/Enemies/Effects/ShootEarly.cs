namespace Halvanes;

/// <summary>A sign before a shot: clear for a third of the time, then it pales.</summary>
public class ShootEarly : Component
{
    public float m_timeFade = 1f;                                      // seconds in all
    public float m_alphaColorShow = 1f, m_alphaColorHide = 0.5f;

    private Picture m_renderer = null!;
    private float m_timeDefault, m_timeHide, m_cTime;

    /// <summary>Counts from the next time that it is shown.</summary>
    public float TimeFade { get => m_timeFade; set => m_timeFade = value; }

    protected override void OnCreated() => m_renderer = Object.Get<Picture>()!;

    protected override void OnActivated()
    {
        m_timeDefault = m_timeFade / 3f;
        m_timeHide = m_timeFade - m_timeDefault;
        m_cTime = 0f;
        m_renderer.Colour = Colour.White;
    }

    protected override void OnFrame()
    {
        m_cTime += Delta;
        if (m_cTime < m_timeDefault) return;
        float part = m_timeHide > 0f ? Math.Clamp((m_cTime - m_timeDefault) / m_timeHide, 0f, 1f) : 1f;
        m_renderer.Colour = Colour.White with { A = (byte)(byte.MaxValue * float.Lerp(m_alphaColorShow, m_alphaColorHide, part)) };
    }

    public void Active(bool isActive) => Object.SetActive(isActive);
}
