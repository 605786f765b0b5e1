namespace Halvanes;

/// <summary>Tells the story, lets the player choose a hero, and sends him into his first level.</summary>
public sealed class IntroManager : Component
{
    private const string STORY = "storys";
    private const float SKIP_SPEED = 15f;    // the story isn't cut, it rushes by
    private const float FADE_SPEED = 2f;

    private static readonly PerWorld<bool> s_skipped = new(), s_wasAsked = new();

    public SkelHelper m_skel = null!;
    public SceneObject m_skipButton = null!;

    private bool m_loadSceneActived;    // the next scene is on its way

    /// <summary>The story is rushing by: nobody types aloud.</summary>
    public static bool m_skipped { get => s_skipped.Value; private set => s_skipped.Value = value; }

    /// <summary>Somebody at home wants to see it again, and ends there.</summary>
    public static bool WasAsked { get => s_wasAsked.Value; set => s_wasAsked.Value = value; }

    public void OnSkipButtonClicked()
    {
        SoundManager.Click();
        m_skipped = true;
        m_skel.GetSkel().TimeScale = SKIP_SPEED;
        m_skipButton.SetActive(false);
        UIHandler.I?.GetMenu<UITutorialPage>()?.StopTypingSound();
    }

    protected override void OnFirstFrame()
    {
        MusicManager.Instance.SwitchMusic("event:/gameplay/Music/MusicBoss");
        FadeOutScreen.ResetMe(1f, -1);
        m_skel.SetAnimation(0, STORY, false);
        m_skel.AddHandleEventListener(PlaySound, false);
        m_skipped = false;
        m_skipButton.SetActive(true);
    }

    protected override void OnFrame()
    {
        if (m_skipButton.IsOn && (World.Input.Take(Key.Escape) || World.Input.Take(Key.Space) || World.Input.Take(Key.Enter))) OnSkipButtonClicked();
        if (m_loadSceneActived || m_skel.IsAnimationRunning) return;
        m_skipButton.SetActive(false);

        if (UISelectCharacterPage.AskOnce()) return;
        if (UIHandler.I?.GetMenu<UISelectCharacterPage>() is { } choice && choice.IsVisible())
        {
            if (choice.IsEnabled()) return;
            m_skel.Object.SetActive(false);    // or the story's last picture would show again behind the closing page
        }

        m_loadSceneActived = true;
        UserStorageHandler store = UserStorageHandler.Instance;
        if (WasAsked || store.GetRunAppNumber() > 1 || store.GetPlayerData().m_tutFinished)
        {
            FadeOutScreen.LoadSceneAsync(nameof(SceneEnum.HomeScene), FADE_SPEED);
            return;
        }
        LoadDataForLevel.m_levelSelected = new LevelInfo();    // the tutorial
        FadeOutScreen.LoadSceneAsync(nameof(SceneEnum.LoadLevelMap01Scene), FADE_SPEED);
    }

    protected override void OnDestroyed() => m_skipped = WasAsked = false;

    private static void PlaySound(Playing clip, ClipEvent sound)
    {
        if (!m_skipped) SoundManager.PlaySoundEvent($"event:/gameplay/{sound.Text}");
    }
}
