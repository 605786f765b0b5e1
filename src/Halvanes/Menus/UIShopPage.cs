using Facebook;

namespace Halvanes;

/// <summary>The shop machine. It gives coins to whoever watches a film; while there are no films, it sleeps.</summary>
public sealed class UIShopPage : UIPage
{
    public SceneObject m_filmCard = null!;    // free coins
    public SceneObject m_friendsCard = null!; // coins for the asking
    public SceneObject m_soldOut = null!;     // shown when there is no card
    public Puppet m_machine = null!;
    public SceneObject m_goods = null!;       // in its window

    /// <summary>Nobody is led to a shop that sleeps.</summary>
    public static bool IsAwake => KVOAdsHandler.Instance.HasNetwork || ServiceSettings.Address != null;

    protected override void OnActivated()
    {
        base.OnActivated();
        KVOAdsHandler.Instance.RequestRewaredVideo();
        if (!Level.I.Exists()) MusicManager.Instance.SwitchMusic("event:/gameplay/Music/MusicShop");
        bool films = KVOAdsHandler.Instance.HasNetwork;
        m_filmCard.SetActive(films);
        bool friends = ServiceSettings.Address != null;
        m_friendsCard.SetActive(friends);
        m_soldOut.Get<UIMovHelper>()!.SetParentStatus(IsAwake);
        m_goods.SetActive(IsAwake);
        m_machine.Play(IsAwake ? "OpenLoop" : "IdleLoop", loop: true);
    }

    public override void Enable(bool bEnable)
    {
        base.Enable(bEnable);
        if (bEnable) KVOAdsHandler.Instance.HideBanner();
    }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        if (button.Object.Get<UIShopItem>() is { } item) Choose(item);
    }

    protected override void Close()
    {
        if (!Level.I.Exists() && LuckySpin.INSTANCE is null)
            MusicManager.Instance.SwitchMusic("event:/gameplay/Music/MusicMainMenu");    // the map plays on below and wouldn't ask for it
        base.Close();
    }

    private static void Choose(UIShopItem item)
    {
        if (item.m_type == ShopItem.ADS_FREECOIN) FilmForCoins(item);
        else if (item.m_type == ShopItem.ASK_FRIENDS) FacebookManager.Instance.Write(FacebookManager.SendType.FB_ASK_COINS);
        else if (item.m_currency == Currency.Coin && !UserStorageHandler.Instance.CanBuyByCoins((int)item.m_price)) UIMessageBox.TellPrice((int)item.m_price);
    }

    /// <param name="tells">A word about the wages: elsewhere than here nobody expects them.</param>
    internal static void FilmForCoins(UIShopItem item, bool tells = false)
    {
        if (!KVOHelper.IsOnline()) UIMessageBox.Tell("ONLINE_NOT_ONLINE", "ONLINE_NOT_ONLINE2");
        else if (!RewardedVideoListener.ShowVideo(RewardedVideoListener.PLACE.SHOP, done: watched =>
        {
            if (!watched) return;
            Pay(item);
            if (!tells) return;
            string title = theLocalizer.GetText("MENU_CONGRATULATION_REWARD_ADS_TITLE");
            string text = theLocalizer.Format("MENU_CONGRATULATION_REWARD_ADS_CONTENT", item.m_amount);
            UIMessageBox.instance?.ShowMessage(title, text, MB.INVALID, MB.OK, MB.INVALID);
        })) UIMessageBox.Tell("NO_VIDEO_ADS", "NO_VIDEO_ADS_DES");
    }

    private static void Pay(UIShopItem item)
    {
        UserStorageHandler.Instance.AddCoins((uint)item.m_amount, true);
        UICoinDropPage.I?.ShowCoins(item.m_amount);
        HAnalytics.LogEvent(AK.CURRENCY, HAnalytics.GetParameter(AK.GetString(AK.ADD, AK.COINS), item.m_amount));
        HAnalytics.LogEvent(AK.GetString(AK.CURRENCY, AK.ADD, AK.COINS), HAnalytics.GetParameter(AK.VIDEOADS, item.m_amount));
        item.OnItemBought();
    }
}
