namespace Halvanes;

/// <summary>A run is lost for good: once more, or home.</summary>
public sealed class UILosePage : UIPage
{
    private const float SHOWN = 0.99f, FADE_SPEED = 2f;

    private bool m_adsShown;    // once is enough

    protected override void OnActivated()
    {
        base.OnActivated();
        KVOAdsHandler.Instance.ShowBanner();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (m_adsShown || !IsEnabled() || m_fTransitionFactor < SHOWN) return;
        m_adsShown = true;
        if (UserStorageHandler.Instance.ShouldShowAds()) KVOAdsHandler.Instance.ShowInterstitial(true, true);
    }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        if (IsButtonClicked(button, "ReplayButton")) Leave(LoadDataForLevel.GetLoadLevelSceneFromLevelInfo(LoadDataForLevel.m_levelSelected));
        else if (IsButtonClicked(button, "HomeButton")) Close();
    }

    protected override void Close()
    {
        MissionHandler.I.OnMissionReset();
        Leave(Level.I is { } level ? Level.ExitScene(level.m_LevelPlatform.m_info) : SceneEnum.HomeScene);
    }

    private static void Leave(SceneEnum scene)
    {
        UIHandler.I?.HideAllMenus();
        FadeOutScreen.LoadSceneAsync(scene.ToString(), FADE_SPEED);
        KVOAdsHandler.Instance.HideBanner();
    }
}
