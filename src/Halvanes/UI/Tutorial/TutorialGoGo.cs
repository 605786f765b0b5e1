namespace Halvanes;

/// <summary>"GO": the way on is open. It blinks a few times, then it goes.</summary>
public sealed class TutorialGoGo : Component
{
    private const float UNSEEN = 3f;                 // seconds left when it begins to blink
    private const float BRIGHT = 0.9f, DARK = 0.1f;

    public Group m_text = null!;
    public SceneObject? m_arrow;                     // points up where a cliff is the way
    public float m_timeAnim = 5f;                    // seconds of one showing
    public float m_speed = 2.5f;                     // pulses in two seconds

    private float m_countTimeAnim;
    private bool m_isPlay = true;                    // the next peak sounds

    protected override void OnActivated()
    {
        m_countTimeAnim = m_timeAnim;
        m_text.Alpha = 0f;
        m_isPlay = true;
    }

    protected override void OnFrame()
    {
        if (Level.I is { } level && (level.GetBattleWithBoss() || !level.IsWayFree()))
        {
            Object.SetActive(false);
            return;
        }
        m_countTimeAnim -= Delta;
        if (m_countTimeAnim > UNSEEN) return;
        if (Level.I?.IsInFight() == true || TutorialManager.Instance.IsShowingButtonTUT())
        {
            m_text.Alpha = 0f;
            return;
        }
        if (m_arrow.Exists()) m_arrow.Angle = Level.I?.IsCliffAhead() == true ? 90f : 0f;
        float alpha = m_text.Alpha = MathF.Sin((float)World.Clock.Now * m_speed * MathF.PI) * 0.5f + 0.5f;
        if (alpha <= BRIGHT)
        {
            m_isPlay = true;
        }
        else if (m_isPlay)
        {
            m_isPlay = false;
            SoundManager.PlaySoundEvent("event:/gameplay/Effect/TutorialGo");
        }
        if (alpha <= DARK && m_countTimeAnim < 0f) Object.SetActive(false);
    }
}
