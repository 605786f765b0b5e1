namespace Halvanes;

/// <summary>The run stands still.</summary>
public sealed class UIPausePage : UIPage
{
    private const string EXIT_GAME = "EXIT_GAME";
    private const float FIRST_SLIDE = 1.5f;           // seconds

    public Picture m_imgSoundStatus = null!, m_imgMusicStatus = null!;
    public Sprite? m_sprOn, m_sprOff;
    public Label m_txtLevelInfo = null!;
    public Scroll? m_horizonScrollSnap;               // the tips
    public SceneObject? m_tipBack, m_tipNext;
    public Picture[] m_tipDots = [];
    public Sprite? m_sprDotOn;
    public UIMovHelper? m_missionPanel;

    private bool m_currentMissionBarShow;
    private Call? m_firstSlide;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        if (m_horizonScrollSnap is not null) m_horizonScrollSnap.PageChanged += UpdateTipButtons;
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        UpdateSoundStatus();
        UpdateMusicStatus();
        UpdateLevelInfo();
        m_currentMissionBarShow = false;
        KVOAdsHandler.Instance.ShowBanner();
        if (m_horizonScrollSnap is null) return;
        m_horizonScrollSnap.Position = 0f;
        UpdateTipButtons();
        m_firstSlide = After(FIRST_SLIDE, FirtSlide);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        m_missionPanel?.SetParentStatus(!m_currentMissionBarShow);
    }

    /// <summary>Closed and opened again within its time, it must not turn twice.</summary>
    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_firstSlide?.Cancel();
    }

    /// <summary>Shows that there is more than one tip.</summary>
    public void FirtSlide()
    {
        if (m_horizonScrollSnap is not null) m_horizonScrollSnap.Page++;
    }

    public void UpdateSoundStatus() => m_imgSoundStatus.Sprite = SoundManager.ON ? m_sprOn : m_sprOff;
    public void UpdateMusicStatus() => m_imgMusicStatus.Sprite = MusicManager.ON ? m_sprOn : m_sprOff;

    public void UpdateLevelInfo()
    {
        if (Level.I is { } level) m_txtLevelInfo.Text = level.m_LevelPlatform.m_info.GetTitle();
    }

    public override void OnButtonClicked(Button button)
    {
        string name = button.Object.Name;
        if (name != "DarkPanel" || m_currentMissionBarShow) base.OnButtonClicked(button);
        switch (name)
        {
            case "ResumeButton":
                Resume();
                break;
            case "QuitButton":
                KVOAdsHandler.Instance.HideBanner();
                UIMessageBox.Ask("QUIT_GAME", Level.I?.m_LevelPlatform.m_info.IsArenaLevel == true ? "QUIT_ARENA_DESC" : "QUIT_GAME_DESC", this, EXIT_GAME, loses: true);
                break;
            case "ButtonSound":
                SoundManager.Toggle();
                UpdateSoundStatus();
                break;
            case "ButtonMusic":
                MusicManager.Toggle();
                UpdateMusicStatus();
                break;
            case "TipBackButton":
                if (m_horizonScrollSnap is not null) m_horizonScrollSnap.Page--;
                break;
            case "TipNextButton":
                FirtSlide();
                break;
            case "MissionExitButton" or "DarkPanel":
                m_currentMissionBarShow = false;
                break;
            default:
                if (name.Contains("MissionButton", StringComparison.Ordinal)) m_currentMissionBarShow = !m_currentMissionBarShow;
                break;
        }
    }

    protected override void Close()
    {
        if (m_currentMissionBarShow) m_currentMissionBarShow = false;
        else Resume();
    }

    /// <summary>Whoever stays plays on at once.</summary>
    public override void OnMessageReceiver(MB buttonSent, string sID)
    {
        if (sID != EXIT_GAME) return;
        if (buttonSent == MB.YES)
        {
            UIHandler.I?.HideAllMenus();
            MissionHandler.I.OnMissionReset();
            UserStorageHandler.Instance.ForgetVictory();
            SceneEnum exit = Level.I is { } level ? Level.ExitScene(level.m_LevelPlatform.m_info) : SceneEnum.HomeScene;
            FadeOutScreen.LoadSceneAsync(exit.ToString(), 2f);
        }
        Resume();
    }

    private void Resume()
    {
        Enable(false);
        if (Level.I is { } level) level.m_paused = false;
        KVOAdsHandler.Instance.HideBanner();
    }

    private void UpdateTipButtons()
    {
        m_firstSlide?.Cancel();    // whoever turns a page himself has seen that there are more
        int page = m_horizonScrollSnap!.Page;
        m_tipBack?.SetActive(page > 0);
        m_tipNext?.SetActive(page < m_horizonScrollSnap.Pages - 1);
        for (int i = 0; i < m_tipDots.Length; i++) m_tipDots[i].Instead = i == page ? m_sprDotOn : null;
    }
}
