namespace Halvanes;

/// <summary>What a level is called, across its first picture.</summary>
public sealed class LevelName : Component
{
    private const float SHOWN = 2f, FADE = 0.25f;    // seconds
    private const float HIGH = 2f;                   // units over the middle of the picture: the hero comes up behind it

    public Label m_text = null!;

    private float m_time;

    protected override void OnFirstFrame()
    {
        m_text.Text = Level.I?.m_LevelPlatform.m_info.GetName() ?? "";
        Show();
    }

    protected override void OnFrame()
    {
        if (!FadeOutScreen.IsFinished(-1)) return;    // it is still dark
        m_time += Delta;
        bool hidesHero = Player.I is { } hero && CameraFollow.I is { } camera && hero.Object.Position.Y > camera.Object.Position.Y + HIGH;
        if (hidesHero || TutorialManager.Instance.IsShowing()) m_time = MathF.Max(m_time, SHOWN - FADE);    // two at once nobody reads
        Show();
        if (m_time >= SHOWN) Object.SetActive(false);
    }

    private void Show() => Object.Get<Group>()!.Alpha = Math.Clamp(MathF.Min(m_time, SHOWN - m_time) / FADE, 0f, 1f);
}
