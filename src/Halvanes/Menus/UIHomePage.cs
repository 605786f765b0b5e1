using Facebook;

namespace Halvanes;

/// <summary>The home page: everything begins here.</summary>
public sealed partial class UIHomePage : UIPage
{
    private const string EXIT_GAME = "EXIT_GAME";
    private const float FADE_SPEED = 2f, FAST_FADE_SPEED = 3f;

    public SceneObject m_dailyReward = null!;    // leads to the wheel
    public SceneObject m_calendar = null!;       // its button
    public UIMovHelper m_videoRewardMoveHelper = null!, m_socialRewardMoveHelper = null!;    // coins for a film, coins from friends

    public SceneObject m_arenaButtton = null!;
    public SceneObject m_arenaLock = null!;      // on it, until it opens
    public Label m_arenaLevel = null!;           // names what opens it
    public Sprite? m_lockIcon, m_lockedFace;

    private bool m_hasOffered;                   // one thing is enough for a visit

    /// <summary>Until its level is won.</summary>
    private static bool IsArenaClosed => UserStorageHandler.Instance.GetPlayerData().m_showArena && UserStorageHandler.Instance.GetLastLevelID(true) < GameDef.SHOW_ARENA_AT_LEVEL;

    protected override void OnActivated()
    {
        base.OnActivated();
        MusicManager.Instance.SwitchMusic("event:/gameplay/Music/MusicMainMenu");
        KVOAdsHandler.Instance.RequestInterstitial();
        KVOAdsHandler.Instance.RequestRewaredVideo();
        FacebookManager.Instance.FetchData();
        ShowArena();
        bool knowsTheGame = !UserStorageHandler.Instance.IsBeginner();
        m_dailyReward.SetActive(knowsTheGame);
        m_calendar.SetActive(knowsTheGame);
        m_sideTab.Object.Parent!.SetActive(knowsTheGame);
        ShowTab(false);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        m_videoRewardMoveHelper.SetParentStatus(!KVOAdsHandler.Instance.IsRewardBasedVideoLoaded());
        m_socialRewardMoveHelper.SetParentStatus(ServiceSettings.Address == null);
        if (m_fTransitionFactor > OPEN && IsEnabled() && IsOnTopUI() && !UserStorageHandler.Instance.IsBeginner()) Offer();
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
        if (name is "PlayButtonStory" or "PlayButtonArena") SoundManager.PlaySoundEvent("event:/ui/UiButtonGoMap");
        else if (name != "CoinAddButton") base.OnButtonClicked(button);
        switch (name)
        {
            case "PlayButtonStory":
                Leave(UserStorageHandler.Instance.TakeMissedEnding() ? SceneEnum.EndScene : SceneEnum.Stage001Scene);
                break;
            case "PlayButtonArena":
                GoToArena();
                break;
            case "FBLoginButton" when IsOnline():
                FacebookManager.Instance.FbLogin();
                break;
            case "FBMessageButton":
                UIHandler.I?.GetMenu<UIFacbookMessage>()?.Enable(true);
                break;
            case "ShopItemButton1":
                UIShopPage.FilmForCoins(button.Object.Get<UIShopItem>()!, tells: true);
                break;
            case "ShopItemButton2":
                FacebookManager.Instance.Write(FacebookManager.SendType.FB_ASK_COINS);
                break;
            case "StoryButton":
                IntroManager.WasAsked = true;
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
            case "GiftButton":
                GoToTheWheel();
                break;
            case "DailyRewardButton":
                UIHandler.I?.GotoMenu(typeof(UIDailyRewardPage));
                break;
            case "MissionButton":
                UIHandler.I?.GotoMenu(typeof(MissionBar));
                break;
            case "MissionExitButton":
                m_currentMissionBar.SetParentStatus(true);
                break;
            case "ButtonOpenCloseTab":
                OpenCloseTab();
                break;
            case "DarkButton":    // it can still be pressed while it fades
                ShowTab(false);
                break;
            case "SettingsButton":
                Enable(false);
                HomeManager.I?.m_settingUI.Enable(true);
                break;
        }
    }

    /// <summary>A closed arena looks closed, and names the level that opens it.</summary>
    private void ShowArena()
    {
        bool closed = IsArenaClosed;
        m_arenaLock.SetActive(closed);
        m_arenaLevel.Text = theLocalizer.Format("MENU_LEVEL_LOCKED", $"1-{GameDef.SHOW_ARENA_AT_LEVEL + 1}");
        Picture icon = KVOHelper.FindChildRecursive<Picture>(m_arenaButtton, "Icon")!;
        (icon.Instead, icon.Colour) = closed ? (m_lockIcon, Colour.White) : (null, UpgradeButton.INK);
        m_arenaButtton.Get<Picture>()!.Instead = closed ? m_lockedFace : null;
    }

    private void GoToArena()
    {
        if (IsArenaClosed)
        {
            string server = ServiceSettings.Address == null ? $" {theLocalizer.GetText("MENU_ARENA_SERVER")}" : "";
            UIInformPage.instance?.ShowText(theLocalizer.Format("MENU_ARENA_LOCKED_CONTENT", LevelInfo.GetLevelNameID(0, GameDef.SHOW_ARENA_AT_LEVEL)) + server, true, false);
        }
        else if (IsOnline())
        {
            UserStorageHandler.Instance.GetPlayerData().m_showArena = false;    // he has found it himself
            Leave(SceneEnum.ArenaScene, FAST_FADE_SPEED);
        }
    }

    /// <summary>Else he is told.</summary>
    private static bool IsOnline()
    {
        if (ServiceSettings.Address != null) return true;
        UIMessageBox.Tell("ONLINE_NOT_ONLINE", "ONLINE_NOT_ONLINE2");
        return false;
    }

    protected override void Close()
    {
        if (IsTabOpen) ShowTab(false);
        else UIMessageBox.Ask("MENU_QUIT_GAME", "MENU_QUIT_GAME_DESC", this, EXIT_GAME, loses: true);
    }

    public override void OnMessageReceiver(MB buttonSent, string sID)
    {
        if (sID == EXIT_GAME && buttonSent == MB.YES) World.Devices.Quit();
    }

    /// <summary>Finished missions are paid at once. Of all else there is one thing a visit: nobody came home to read.</summary>
    private void Offer()
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        PlayerSaveData player = store.GetPlayerData();
        if (UITutorialHandler.Instance.IsShowing()) return;
        if (MissionHandler.HAVE_MISSION_COMPLETE) UIHandler.I?.GotoMenu(typeof(MissionBar));
        else if (m_hasOffered) return;
        else if (player.m_showDailyReward)
        {
            player.m_showDailyReward = false;
            store.Save();
            PointAt("TUT_DAILY_SPIN", m_dailyReward);
        }
        else if (player.m_showArena && !IsArenaClosed)
        {
            player.m_showArena = false;
            store.Save();
            PointAt("TUT_ARENA", m_arenaButtton);
        }
        else if (!DateText.IsToday(store.GetRateData()) && AppInfo.HasStore && World.Prefs.Int(UIRateUsPage.RATE_US) == 0)
        {
            store.SetRateData(DateText.Today());
            UIHandler.I?.GotoMenu(typeof(UIRateUsPage));
        }
        else if (!DateText.IsToday(store.GetDailyRewardData().m_daySave)) UIHandler.I?.GotoMenu(typeof(UIDailyRewardPage));
        m_hasOffered = true;
    }

    private static void PointAt(string textId, SceneObject what) => UITutorialHandler.Instance.ShowDialog(theLocalizer.GetText(textId), UITutorialHandler.SHOW.AUTO, what);

    /// <summary>One turn a day is free.</summary>
    private void GoToTheWheel()
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        PlayerSaveData player = store.GetPlayerData();
        if (player.m_spinCount < 1 && !store.GetDailyRewardData().UpdateTimer(out _))
        {
            UIMessageBox.Tell("MENU_DAILY_REWARD", "MENU_PLEASEWAIT");
            return;
        }
        player.m_spinCount = Math.Max(player.m_spinCount, 1);
        store.GetDailyRewardData().ResetTimer(true);
        store.Save();
        Leave(SceneEnum.LuckySpin, FAST_FADE_SPEED);
    }

    private void Leave(SceneEnum scene, float speed = FADE_SPEED)
    {
        Enable(false);
        UIHandler.I?.HideAllMenus();
        FadeOutScreen.LoadSceneAsync(scene.ToString(), speed);
    }
}
