namespace Halvanes;

/// <summary>A sign in the level. Its bubble pops up while the hero stands near.</summary>
public sealed class TutorialBannerCheckShow : Component
{
    private const float NEAR = 2f;              // units, sideways
    private const float RISE = 0.4f;            // units that the bubble comes up
    private const float POP_TIME = 0.25f;       // seconds

    public SceneObject m_objPopupSpeech = null!;

    private bool m_isShow;
    private Vector3 m_posOrigin, m_posTarget;

    protected override void OnFirstFrame()
    {
        m_isShow = false;
        m_objPopupSpeech.LocalScale = Vector2.Zero;
        m_posOrigin = m_objPopupSpeech.LocalPosition;
        m_posTarget = m_posOrigin + new Vector3(0f, RISE, 0f);
    }

    protected override void OnFrame()
    {
        if (Level.I?.m_player is not { } hero) return;
        bool near = MathF.Abs(hero.Object.Position.X - Object.Position.X) < NEAR;
        if (near == m_isShow) return;
        m_isShow = near;
        if (near) ShowPopupSpeech();
        else HidePopupSpeech();
    }

    public void ShowPopupSpeech()
    {
        m_objPopupSpeech.LocalScale = Vector2.Zero;
        m_objPopupSpeech.LocalPosition = m_posOrigin;
        Pop(m_posTarget, Vector2.One, Ease.OutBack);
    }

    public void HidePopupSpeech()
    {
        m_objPopupSpeech.LocalScale = Vector2.One;
        Pop(m_posOrigin, Vector2.Zero, Ease.InBack);
    }

    private void Pop(Vector3 place, Vector2 scale, Ease ease)
    {
        World.Tweens.Move(m_objPopupSpeech, place, POP_TIME, ease);
        World.Tweens.Scale(m_objPopupSpeech, scale, POP_TIME, ease);
    }
}
