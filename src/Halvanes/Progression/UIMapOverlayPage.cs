namespace Halvanes;

/// <summary>What lies over the world map: the purse, the ways out, and two prompts to spend the first coins.</summary>
public sealed partial class UIMapOverlayPage : UIPage
{
    private const int ACCOUNT_LEVEL = 2;    // 1-3: accounts are explained after it

    public int m_indexForcus;    // the combo that a prompt points at
    public SceneObject m_keyRow = null!;
    public SceneObject m_fbIcon = null!;    // leads to an account

    private bool m_bannerShown;
    private bool m_hasAsked;                // one prompt is enough for a visit

    public static UIMapOverlayPage? I { get => Only<UIMapOverlayPage>.One; private set => Only<UIMapOverlayPage>.One = value; }

    protected override void OnCreated()
    {
        base.OnCreated();
        I = this;
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        UserStorageHandler store = UserStorageHandler.Instance;
        if (MissionHandler.HAVE_MISSION_COMPLETE || store.IsBeginner()) return;    // one thing at a time, and nothing at first
        if (!IsEnabled() || !IsOnTopUI()) return;    // whoever is led back into his level hasn't come to buy: the next visit offers it
        m_hasAsked = CheckForceUpgrade() || CheckForceUnlock();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        FadeOut = HasMenuOverlay();
        bool free = IsEnabled() && !FadeOut;
        if (free && m_fTransitionFactor > OPEN) Offer();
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

    /// <summary>A coach mark shows what lies here, and a finished mission is only told at the edge: the page stays in sight.</summary>
    public override bool HasMenuOverlay() => base.HasMenuOverlay() && UIHandler.I?.ActivedMenus.Find(static page => page is not (UITUTPage or MissionComplete)) != this;

    /// <summary>When the coins cover a stronger move. It comes once, and a new move has a prompt of its own.</summary>
    public bool CheckForceUpgrade()
    {
        PlayerSaveData player = UserStorageHandler.Instance.GetPlayerData();
        if (player.m_forceUpgrade || !GameCfg.CanForceUpgrade()) return false;
        player.m_forceUpgrade = true;
        GoMenuOpenTabSkill();
        UIMessageBox.Tell("MENU_FORCE_UPGRADE_TITLE", "MENU_FORCE_UPGRADE_CONTENT");
        return true;
    }

    /// <summary>When they cover a new one.</summary>
    public bool CheckForceUnlock()
    {
        PlayerSaveData player = UserStorageHandler.Instance.GetPlayerData();
        if (player.m_forceUnlock || !GameCfg.CanForceUnlock()) return false;
        player.m_forceUnlock = true;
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
            upgrades.LeadBack();
        }
        UserStorageHandler.Instance.Save();
    }

    /// <summary>Finished missions are paid first. Some levels on, the player hears what an account is good for.</summary>
    private void Offer()
    {
        if (MissionHandler.HAVE_MISSION_COMPLETE)
        {
            m_hasAsked = true;
            UIHandler.I?.GotoMenu(typeof(MissionBar));
        }
        else if (!m_hasAsked && UIFacebookLogin.IsUnknown && !Facebook.FacebookManager.IsLoggedIn() && UserStorageHandler.Instance.GetLastLevelID(false) > ACCOUNT_LEVEL)
        {
            m_hasAsked = true;
            UIFacebookLogin.Explain(m_fbIcon);
        }
    }

    /// <summary>With a key in hand their row is no button, but whoever presses it hears what they are for.</summary>
    private void ExplainKeys()
    {
        if (!UserStorageHandler.Instance.HaveEnoughKeys(1)) return;
        for (int i = 0; i < World.Input.Pointers.Count; i++)
            if (World.Input.Pointers[i] is { WentDown: true } pointer && pointer.Pressed == m_keyRow) UIInformPage.instance?.ShowText(UIStaminaPage.Explain(), true, false);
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
