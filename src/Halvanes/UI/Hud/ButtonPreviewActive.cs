namespace Halvanes;

/// <summary>A light that shines while its button is pressed, in the preview of a combo.</summary>
public sealed class ButtonPreviewActive : Component
{
    private const float SHINE_TIME = 0.25f;    // seconds after the press
    private const float GROWTH = 0.5f, GROW_SPEED = 20f, SHRINK_SPEED = 8f;

    private static readonly PerWorld<ButtonPreviewActive?> s_currActive = new();

    public ButtonBehaviour m_btnBehaviour;
    public Sprite? m_sprNone, m_sprActive;

    private float m_timeActive = 0.1f;
    private bool m_isActive;
    private Picture? m_spriteRenderer;
    private EventButton? m_ownedButton;
    private Vector2 m_scaleOrigin;

    /// <summary>The one that may shine.</summary>
    public static ButtonPreviewActive? m_currActive { get => s_currActive.Value; set => s_currActive.Value = value; }

    protected override void OnCreated() => m_scaleOrigin = Object.LocalScale;

    protected override void OnActivated()
    {
        m_spriteRenderer = Object.Get<Picture>();
        Object.LocalScale = m_scaleOrigin;
        if (m_spriteRenderer is null) return;
        m_spriteRenderer.Sprite = m_sprNone;
        m_spriteRenderer.FlipX = m_btnBehaviour == ButtonBehaviour.Right;
    }

    protected override void OnFrame()
    {
        m_isActive = m_currActive == this;
        bool pressed = m_isActive && m_ownedButton?.IsDown() == true;
        if (pressed) m_timeActive = 0f;
        if (m_spriteRenderer is not null) m_spriteRenderer.Sprite = m_isActive && m_timeActive <= SHINE_TIME ? m_sprActive : m_sprNone;
        m_timeActive += Delta;
        bool grows = m_isActive && m_timeActive <= SHINE_TIME;
        Vector2 wanted = grows ? m_scaleOrigin + new Vector2(GROWTH) : m_scaleOrigin;
        Object.LocalScale = Vector2.Lerp(Object.LocalScale, wanted, MathF.Min(1f, Delta * (grows ? GROW_SPEED : SHRINK_SPEED)));
    }

    public void SetButtonOwned(EventButton? b) => m_ownedButton = b;

    public void SetCurrActive()
    {
        m_currActive = this;
        m_timeActive = 0f;
    }

    public void SetActiveButton(EventButton? b)
    {
        m_isActive = true;
        m_ownedButton = b;
        if (m_spriteRenderer is not null) m_spriteRenderer.Sprite = m_sprNone;
    }
}
