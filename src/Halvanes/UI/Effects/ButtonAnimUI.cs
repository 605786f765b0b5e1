namespace Halvanes;

/// <summary>The button beside it grows a little while it is pressed.</summary>
public sealed class ButtonAnimUI : Component, ITouched
{
    private const float TIME = 0.1f;         // seconds

    public float m_ratioScale = 10f;         // percent

    private Tween? m_animUp, m_animDown;
    private Vector2 m_scaleOrigin, m_scaleTarget;
    private Vector2 m_shown;                 // the scale of the last step
    private Button? mButton;
    private Area? m_area;

    protected override void OnCreated()
    {
        mButton = Object.Get<Button>();
        m_area = Object.Get<Area>();
        m_scaleOrigin = m_shown = Object.LocalScale;
        m_scaleTarget = m_scaleOrigin * (1f + m_ratioScale / 100f);
    }

    protected override void OnLateFrame()
    {
        if (m_shown == Object.LocalScale) return;
        if (m_area is not null) m_area.At -= (new Vector2(0.5f) - m_area.Pivot) * m_area.Extent * (Object.LocalScale - m_shown);    // it grows from its middle
        m_shown = Object.LocalScale;
    }

    public void OnPressed(Pointer pointer)
    {
        if (mButton is not { Interactable: true }) return;
        m_animUp?.Stop();
        m_animDown = World.Tweens.Scale(Object, m_scaleTarget, TIME, Ease.OutExpo);
    }

    /// <summary>Also when it was switched off meanwhile: it must not stay large.</summary>
    public void OnReleased(Pointer pointer)
    {
        m_animDown?.Stop();
        if (Object.LocalScale != m_scaleOrigin) m_animUp = World.Tweens.Scale(Object, m_scaleOrigin, TIME, Ease.InExpo);
    }

    public void OnLeft(Pointer pointer) { }
}
