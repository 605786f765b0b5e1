namespace Halvanes;

/// <summary>The home page: everything begins here.</summary>
public sealed class UIHomePage : UIPage
{
    private const string EXIT_GAME = "EXIT_GAME";
    private const float FADE_SPEED = 2f;

    protected override void OnActivated()
    {
        base.OnActivated();
        MusicManager.Instance.SwitchMusic("event:/gameplay/Music/MusicMainMenu");
        KVOAdsHandler.Instance.RequestInterstitial();
        KVOAdsHandler.Instance.RequestRewaredVideo();
    }

    public override void Enable(bool bEnable)
    {
        base.Enable(bEnable);
        if (bEnable) KVOAdsHandler.Instance.ShowBanner();
        else KVOAdsHandler.Instance.HideBanner();
    }

    public override void OnButtonClicked(Button button)
    {
        string name = button.Object.Name;
        if (name is not ("PlayButtonStory" or "CoinAddButton")) base.OnButtonClicked(button);
        switch (name)
        {
            case "PlayButtonStory":
                SoundManager.PlaySoundEvent("event:/ui/UiButtonGoMap");
                Leave(SceneEnum.Stage001Scene);
                break;
            case "StoryButton":
                Leave(SceneEnum.IntroScene);
                break;
            case "TutorialButton":
                LoadDataForLevel.m_levelSelected = new LevelInfo();
                UserStorageHandler.Instance.GetPlayerData().m_tutFinished = true;
                Leave(LoadDataForLevel.GetLoadLevelSceneFromLevelInfo(LoadDataForLevel.m_levelSelected));
                break;
            case "PlayerUpgradeButton":
                UIHandler.I?.GotoMenu(typeof(UIUpgradePage));
                break;
            case "ShopButton" or "CoinAddButton":
                UIHandler.I?.GotoMenu(typeof(UIShopPage));
                break;
            case "SettingsButton":
                Enable(false);
                HomeManager.I?.m_settingUI.Enable(true);
                break;
        }
    }

    public override void OnBackButtonDown()
    {
        base.OnBackButtonDown();
        UIMessageBox.Ask("MENU_QUIT_GAME", "MENU_QUIT_GAME_DESC", this, EXIT_GAME);
    }

    public override void OnMessageReceiver(MB buttonSent, string sID)
    {
        if (sID == EXIT_GAME && buttonSent == MB.YES) World.Devices.Quit();
    }

    private void Leave(SceneEnum scene)
    {
        Enable(false);
        UIHandler.I?.HideAllMenus();
        FadeOutScreen.LoadSceneAsync(scene.ToString(), FADE_SPEED);
    }
}
