namespace Halvanes;

/// <summary>An arrow that bobs above what it points at.</summary>
public sealed class ArrowAnim : Component
{
    private const float LOW = 30f, WAY = 10f;    // canvas units

    public float m_speed = 1f;                   // times per second

    private Area? m_rect;
    private Vector2 m_posOrigin;

    protected override void OnCreated() => m_rect = Object.Get<Area>();

    protected override void OnActivated()
    {
        if (m_rect is not null) m_posOrigin = new Vector2(m_rect.At.X, LOW);
    }

    protected override void OnFrame()
    {
        if (m_rect is null) return;
        float wave = (float)Math.Sin(Object.Clock.Now * Math.Tau * m_speed);
        m_rect.At = m_posOrigin + new Vector2(0f, WAY * (wave + 1f) / 2f);
    }
}
