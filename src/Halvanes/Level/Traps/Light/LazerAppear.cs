namespace Halvanes;

/// <summary>The beat of a beam: on, fading, off, and on again. What stands at its ends goes with it, and warns before it is back.</summary>
public class LazerAppear : Component
{
    public enum LazerState { Hide = 0, Active = 1, Fade = 2 }

    public const float WARN_TIME = 0.5f;           // seconds before it hurts. What one can walk through does so only when it is fully on
    private const float HALF_ON = 0.6f;            // of its full strength

    public bool m_isAlwayShow;                     // steady light
    public float m_timeActive = 1f, m_timeFade = 1f, m_timeTransite = 0.5f;    // seconds on, off, and between them
    public float m_timeStart;                      // seconds of its round that are over when it begins: a row of beams runs
    public float m_length;                         // units from the lamp to the floor; 0: as drawn
    public Puppet? m_lamp, m_foot;
    public SceneObject? m_warning;                 // a thin line where it will be

    public bool m_deactived, m_isActive = true;    // in a fade: it goes out

    private Trap? m_trap;
    private Picture m_spriteRenderer = null!;
    private BoxCollider m_boxCollider2D = null!;
    private Flipbook? m_spriteAnim;
    private Colour m_activeColor, m_fadeColor;
    private bool m_keepsCollider = true;
    private bool m_isAnnounced;
    private string m_lampClip = "";

    public LazerState m_state { get; private set; } = LazerState.Active;
    public float m_timeCount { get; private set; }

    private bool IsWarning => m_state == LazerState.Fade && !m_isActive;
    private bool IsHard => m_keepsCollider && m_trap is LazerNoThroughTrap;

    /// <summary>Seconds that only its thin line is seen.</summary>
    private float WarnsBefore => IsHard ? WARN_TIME : WARN_TIME - m_timeTransite;

    protected override void OnCreated() => OnAwake();

    protected override void OnFirstFrame()
    {
        for (float left = m_timeStart; left > 0f && !m_isAlwayShow; left -= 1f / 60f) Advance(1f / 60f);
        Show();
    }

    protected override void OnFrame()
    {
        if (m_isAlwayShow) return;
        OnUpdate();
        Show();
    }

    public void OnAwake()
    {
        if (m_spriteRenderer is not null) return;
        m_spriteRenderer = Object.Get<Picture>()!;
        m_trap = Object.Get<Trap>();
        m_boxCollider2D = Object.Get<BoxCollider>()!;
        m_spriteAnim = Object.Get<Flipbook>();
        if (m_length > 0f) Stretch();
        m_activeColor = m_spriteRenderer.Colour;
        m_fadeColor = m_activeColor with { A = 0 };
    }

    private void Stretch()
    {
        const float FOOT = 0.1f;    // units that it ends above the floor
        float light = m_length - FOOT;
        m_boxCollider2D.Size = m_boxCollider2D.Size with { Y = light };
        m_boxCollider2D.Offset = new Vector2(0f, -light / 2f);
        m_spriteRenderer.Size = m_spriteRenderer.Size with { Y = light };
        if (m_warning?.Get<Picture>() is { } line) line.Size = line.Size with { Y = light };
        if (m_foot is not null) m_foot.Object.Position = Object.Position - new Vector3(0f, m_length, 0f);
    }

    /// <summary>One can walk into it: its collider stays off for good.</summary>
    public void SetPassable() => m_keepsCollider = m_boxCollider2D.Enabled = false;

    public void OnUpdate()
    {
        if (!m_deactived) Advance(Delta);
        else if (m_isActive) Active(false);
    }

    public void Active(bool isActive)
    {
        m_spriteRenderer.Enabled = isActive;
        m_boxCollider2D.Enabled = isActive && m_keepsCollider;
        if (m_spriteAnim is not null) m_spriteAnim.Enabled = isActive;
    }

    public bool IsActive() => m_state == LazerState.Active && !m_deactived;

    /// <summary>It is off, and somebody will switch it on.</summary>
    public void Announce()
    {
        m_isAnnounced = true;
        Show();
    }

    public void SetDeactive(bool b)
    {
        m_deactived = b;
        m_isAnnounced = false;
        Active(!b);
        Show();
    }

    private void Advance(float delta)
    {
        m_timeCount += delta;
        switch (m_state)
        {
            case LazerState.Hide when m_timeCount >= m_timeFade:
                Change(LazerState.Fade, false);
                Active(true);
                break;
            case LazerState.Active when m_timeCount >= m_timeActive:
                Change(LazerState.Fade, true);
                break;
            case LazerState.Fade:
                float part = Math.Clamp(m_timeCount / m_timeTransite, 0f, 1f);
                float share = m_isActive ? 1f - part : part * part * part;    // it comes late, so that nobody takes it for on
                if (IsHard) share = MathF.Max(share, HALF_ON);                // a wall from its first moment to its last
                byte alpha = (byte)(m_activeColor.A * share);
                m_spriteRenderer.Colour = m_activeColor with { A = alpha };
                if (m_timeCount <= m_timeTransite) break;
                m_spriteRenderer.Colour = m_isActive ? m_fadeColor : m_activeColor;
                if (m_isActive) Active(false);
                Change(m_isActive ? LazerState.Hide : LazerState.Active, m_isActive);
                break;
        }
    }

    private void Change(LazerState state, bool isActive) => (m_state, m_isActive, m_timeCount) = (state, isActive, 0f);

    private void Show()
    {
        bool on = IsActive(), warns = m_isAnnounced || !m_deactived && (IsWarning || (m_state == LazerState.Hide && m_timeFade - m_timeCount < WarnsBefore));
        m_warning?.SetActive(warns);
        string clip = on ? "OnLoop" : warns ? "Warn" : m_deactived ? "OffLoop" : m_state == LazerState.Fade ? "Fade" : "OffLoop";
        if (clip == m_lampClip) return;
        m_lampClip = clip;
        m_lamp?.Play(clip, clip.EndsWith("Loop", StringComparison.Ordinal));
        m_foot?.Play(on ? "FloorOnLoop" : "FloorOffLoop", loop: true);
    }
}
