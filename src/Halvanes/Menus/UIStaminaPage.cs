using Facebook;

namespace Halvanes;

/// <summary>Opens over the map when no key is left: one can be bought, or earned with films, or waited for.</summary>
public sealed class UIStaminaPage : UIPage
{
    private const int FILMS_FOR_A_KEY = 3;
    private const string GOTO_SHOP = "GOTO_SHOP";

    public Label m_adsRemainingText = null!;     // films that are still needed
    public SceneObject m_filmButton = null!;     // hidden while nobody shows any
    public SceneObject m_friendsButton = null!;  // and while no letter can be sent

    public static int KeyPrice => (int)GameCfg.I!.m_shopCfgs.GetItem(ShopItem.BUY_A_STAMINA, out _).m_price;

    /// <summary>What keys are for, and how to get one.</summary>
    public static string Explain() => theLocalizer.Format("MENU_KEYS_DESC", KeyPrice);

    protected override void OnActivated()
    {
        base.OnActivated();
        m_filmButton.SetActive(KVOAdsHandler.Instance.HasNetwork);
        m_friendsButton.SetActive(ServiceSettings.Address != null);
        ShowRemaining();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!IsEnabled() || !IsOnTopUI()) return;
        if (UserStorageHandler.Instance.GetKeyData().CanPlay(1)) GoOn();
        else if (m_fTransitionFactor > OPEN && UIFacebookLogin.IsUnknown) UIFacebookLogin.Explain(m_friendsButton);
    }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        switch (button.Object.Name)
        {
            case "WatchAdsButton": Watch(); break;
            case "ShareFBButton": FacebookManager.Instance.Write(FacebookManager.SendType.FB_ASK_LIFE); break;
            case "BuyStaminaButton" when button.Object.Get<UIShopItem>() is { m_type: ShopItem.BUY_A_STAMINA } item: Buy(item); break;
        }
    }

    public override void OnMessageReceiver(MB buttonSent, string sID)
    {
        if (buttonSent != MB.YES || sID != GOTO_SHOP) return;
        UIHandler.I?.GotoMenu(typeof(UIShopPage));
    }

    /// <summary>With the first key he can play. The way back from there leads to the map.</summary>
    private void GoOn()
    {
        Enable(false);
        UIHandler.I?.ClearMenuStack();
        if (MapHandler.I is not { } map) return;
        map.m_mapOverlayUI.Enable(true);
        map.SetPosSelectLevel(map.GetLevelLoc(map.GetInfoLevelCurrent())!);    // he may still be on his way there
    }

    protected override void Close()
    {
        Enable(false);
        UIHandler.I?.ClearMenuStack();
        if (MapHandler.I is not { } map) return;
        map.m_mapOverlayUI.Enable(true);
        SoundManager.UIMoveIn();
    }

    /// <summary>Also while the page is closed.</summary>
    public void BuyKey()
    {
        UIShopItem item = Object.GetBelow<UIShopItem>()!;
        item.ResetMe();
        Buy(item);
    }

    private void Buy(UIShopItem item)
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        if (!store.CanBuyByCoins((int)item.m_price))
        {
            UIMessageBox.TellPrice((int)item.m_price, this, GOTO_SHOP);
            return;
        }
        store.RemoveCoins((uint)item.m_price, false);
        HAnalytics.LogEvent(AK.GetString(AK.CURRENCY, AK.SPEND, AK.COINS), HAnalytics.GetParameter("STAMINA", item.m_price));
        int added = store.AddKeys(1, true);
        if (added != 0)
        {
            HAnalytics.LogEvent(AK.CURRENCY, HAnalytics.GetParameter(AK.GetString(AK.ADD, AK.KEYS), added));
            HAnalytics.LogEvent(AK.GetString(AK.CURRENCY, AK.ADD, AK.KEYS), HAnalytics.GetParameter(AK.COINS, added));
        }
        item.OnItemBought();
    }

    private void Watch()
    {
        if (!KVOHelper.IsOnline()) UIMessageBox.Tell("ONLINE_NOT_ONLINE", "ONLINE_NOT_ONLINE2");
        else if (!RewardedVideoListener.ShowVideo(RewardedVideoListener.PLACE.STAMINA, done: CountFilm)) UIMessageBox.Tell("NO_VIDEO_ADS", "NO_VIDEO_ADS_DES");
    }

    private void CountFilm(bool watched)
    {
        if (watched) UserStorageHandler.Instance.GetKeyData().AddVideoWatch();
        ShowRemaining();
    }

    private void ShowRemaining() => m_adsRemainingText.Text = $"{FILMS_FOR_A_KEY - UserStorageHandler.Instance.GetKeyData().m_videoAdsCount}";
}
