namespace Halvanes;

/// <summary>The last scene. When all is told, a button leads home.</summary>
public sealed class StoryEnd : Component
{
    private const string STORY = "story2";
    private const string EVENT_FADE = "fade";    // so many steps until it is light, below 0 until it is dark
    private const string EVENT_FLASH = "flash";
    private const float BUTTON_DELAY = 0.5f;     // seconds after the last picture

    public SkelHelper m_skel = null!;
    public SceneObject m_endGameButton = null!, m_skipButton = null!;
    public SceneObject m_flash = null!;          // goes by itself

    protected override void OnCreated() => m_endGameButton.SetActive(false);

    protected override void OnFirstFrame()
    {
        FadeOutScreen.ResetMe(1f, -1);
        MusicManager.Instance.SwitchMusic("event:/gameplay/MusicFinal/MusicGameFinal");
        m_skel.GetSkel().Skin = HeroPortrait.CurrentSkin;
        m_skel.SetAnimation(0, STORY, false);
        m_skel.AddHandleEventListener(HandleEvent, false);
        StartRoutine(EndAnim());
    }

    /// <summary>Until all is told only Escape leaves: whoever still hammers on the other keys misses nothing.</summary>
    protected override void OnFrame()
    {
        bool leads = World.Input.Take(Key.Space) || World.Input.Take(Key.Enter), leaves = World.Input.Take(Key.Escape);
        if (m_skipButton.IsOn ? leaves : m_endGameButton.IsOn && (leads || leaves)) OnTapToContinue();
    }

    /// <summary>Both buttons lead home.</summary>
    public void OnTapToContinue()
    {
        SoundManager.Click();
        UITutorialPage.instance?.Enable(false);
        FadeOutScreen.LoadSceneAsync(nameof(SceneEnum.HomeScene), 2f);
    }

    private void HandleEvent(Playing trackEntry, ClipEvent e)
    {
        if (e.Name == EVENT_FADE && !FadeOutScreen.IsLoadingScene()) FadeOutScreen.BeginFade(-Math.Sign(e.Int), 60f / Math.Abs(e.Int));
        else if (e.Name == EVENT_FLASH) m_flash.SetActive(true);
    }

    private IEnumerator<Wait> EndAnim()
    {
        while (m_skel.IsAnimationRunning) yield return Wait.Frame;
        yield return Wait.For(ShowPanelLose());
    }

    private IEnumerator<Wait> ShowPanelLose()
    {
        m_skipButton.SetActive(false);
        yield return Wait.Seconds(BUTTON_DELAY);
        m_endGameButton.SetActive(true);
    }
}
