namespace Halvanes;

/// <summary>Where the player comes home to between two runs.</summary>
public sealed class HomeManager : Component
{
    public UIHomePage m_homeUI = null!;
    public UISettingsPage m_settingUI = null!;
    public CrossPromoPage m_promoUI = null!;
    public UICreditPage m_creditUI = null!;

    /// <summary>Null on every other scene.</summary>
    public static HomeManager? I { get => Only<HomeManager>.One; private set => Only<HomeManager>.One = value; }

    protected override void OnCreated() => I = this;

    protected override void OnFirstFrame()
    {
        UIHandler.I?.HideAllMenus();
        FadeOutScreen.ResetMe(1f, -1);
        UIHandler.I?.GotoMenu(m_homeUI, true);
        KVOAdsHandler.Instance.RequestInterstitial();
        KVOAdsHandler.Instance.RequestRewaredVideo();
        if (!UISelectCharacterPage.AskOnce()) m_promoUI.ShowOnce();
        HAnalytics.SetCurrentScreen("HomeScreen");
    }

    protected override void OnFrame()
    {
        Facebook.FacebookManager.Instance.OnUpdate();
        GameManager.I.CheckReward();
    }

    protected override void OnDeactivated()
    {
        if (I == this) I = null;
    }
}
