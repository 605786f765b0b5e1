namespace Halvanes;

/// <summary>What lies over the world map: the purse, the ways out, and two prompts to spend the first coins.</summary>
public sealed partial class UIMapOverlayPage : UIPage
{
    private static readonly PerWorld<UIMapOverlayPage?> s_i = new();

    public int m_indexForcus;    // the combo that a prompt points at
    public SceneObject m_keyRow = null!;

    private bool m_bannerShown, m_comesFromWin;

    public static UIMapOverlayPage? I { get => s_i.Value; private set => s_i.Value = value; }

    protected override void OnCreated()
    {
        base.OnCreated();
        I = this;
        m_comesFromWin = MapHandler.NEW_UNLOCK;
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        if (MissionHandler.HAVE_MISSION_COMPLETE || UserStorageHandler.Instance.IsBeginner()) return;    // one thing at a time, and nothing at first
        if (m_comesFromWin && !CheckForceUpgrade()) CheckForceUnlock();    // whoever wants to play gets the map
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        FadeOut = HasMenuOverlay();
        bool free = IsEnabled() && !FadeOut;
        if (free && m_fTransitionFactor > 0.9f && MissionHandler.HAVE_MISSION_COMPLETE) UIHandler.I?.GotoMenu(typeof(MissionBar));
        if (free) ExplainKeys();
        if (m_bannerShown == free) return;
        m_bannerShown = free;
        if (free) KVOAdsHandler.Instance.ShowBanner();
        else KVOAdsHandler.Instance.HideBanner();
    }

    protected override void OnDestroyed()
    {
        if (I == this) I = null;
    }

    /// <summary>When the coins cover a stronger move. One of the two prompts comes, and only once.</summary>
    public bool CheckForceUpgrade()
    {
        PlayerSaveData player = UserStorageHandler.Instance.GetPlayerData();
        if (player.m_forceUpgrade || !GameCfg.CanForceUpgrade()) return false;
        player.m_forceUpgrade = player.m_forceUnlock = true;
        GoMenuOpenTabSkill();
        UIMessageBox.Tell("MENU_FORCE_UPGRADE_TITLE", "MENU_FORCE_UPGRADE_CONTENT");
        return true;
    }

    /// <summary>When they cover a new one.</summary>
    public bool CheckForceUnlock()
    {
        PlayerSaveData player = UserStorageHandler.Instance.GetPlayerData();
        if (player.m_forceUnlock || !GameCfg.CanForceUnlock()) return false;
        player.m_forceUnlock = player.m_forceUpgrade = true;
        GoMenuOpenTabSkill();
        UIMessageBox.Tell("MENU_FORCE_UNLOCK_TITLE", "MENU_FORCE_UNLOCK_CONTENT");
        return true;
    }

    public void GoMenuOpenTabSkill()
    {
        UIHandler.I?.GotoMenu(typeof(UIUpgradePage));
        if (UIHandler.I?.GetMenu<UIUpgradePage>() is { } upgrades)
        {
            upgrades.m_tab = UIUpgradePage.TAB.Character;
            upgrades.UpdateTab();
            upgrades.SetForcusSkillUpgrade();
        }
        UserStorageHandler.Instance.Save();
    }

    /// <summary>With a key in hand their row is no button, but whoever presses it hears what they are for.</summary>
    private void ExplainKeys()
    {
        if (!UserStorageHandler.Instance.HaveEnoughKeys(1)) return;
        for (int i = 0; i < World.Input.Pointers.Count; i++)
            if (World.Input.Pointers[i] is { WentDown: true } pointer && pointer.Pressed == m_keyRow) UIInformPage.instance?.ShowText(theLocalizer.GetText("MENU_KEYS_DESC"), true, false);
    }

    protected override void Close() => GoHome();

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        if (IsButtonClicked(button, "HomeButton")) GoHome();
        else if (IsButtonClicked(button, "PlayerUpgradeButton")) UIHandler.I?.GotoMenu(typeof(UIUpgradePage), true, true);
        else if (IsButtonClicked(button, "FBMessageButton")) UIHandler.I?.GetMenu<UIFacbookMessage>()?.Enable(true);
        else if (IsButtonClicked(button, "FBLoginButton") && ServiceSettings.Address == null) UIMessageBox.Tell("ONLINE_NOT_ONLINE", "ONLINE_NOT_ONLINE2");
        else if (IsButtonClicked(button, "FBLoginButton")) Facebook.FacebookManager.Instance.FbLogin();
        else if (IsButtonClicked(button, "DiamondButton")) UIMapPage.I?.m_uiDiamondCollectPage.Enable(true);
    }

    private void GoHome()
    {
        Enable(false);
        UIMapPage.I?.Enable(false);
        FadeOutScreen.LoadSceneAsync(nameof(SceneEnum.HomeScene), 2f);
    }
}
