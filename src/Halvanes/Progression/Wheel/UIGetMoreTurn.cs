namespace Halvanes;

/// <summary>No turn is left at the wheel: one more for a film, or for coins.</summary>
public sealed class UIGetMoreTurn : UIPage
{
    private const int PRICE = 200;               // coins: as much as the best prize
    private const string GOTO_SHOP = "GOTO_SHOP";

    public SceneObject m_filmOffer = null!;      // hidden while nobody shows any
    public Label m_priceText = null!;

    private static UserStorageHandler Store => UserStorageHandler.Instance;

    protected override void OnActivated()
    {
        base.OnActivated();
        m_filmOffer.SetActive(KVOAdsHandler.Instance.HasNetwork);
        m_priceText.Text = theLocalizer.Format("MENU_PRICE_TEXT", PRICE);
    }

    /// <summary>The shop may lie over it: when that closes, there are more coins.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        m_priceText.Colour = UpgradeButton.InkOf(PRICE);
    }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        switch (button.Object.Name)
        {
            case "Button_Close": Close(); break;
            case "ButtonGetTurnByAds": ButtonVideoAds(); break;
            case "ButtonGetTurnByCoin": ButtonCoin(); break;
        }
    }

    public override void OnMessageReceiver(MB buttonSent, string sID)
    {
        if (sID == GOTO_SHOP && buttonSent == MB.YES) UIHandler.I?.GotoMenu(typeof(UIShopPage));
    }

    /// <summary>Without a turn there is nothing to do at the wheel.</summary>
    protected override void Close()
    {
        Enable(false);
        if (Store.GetPlayerData().m_spinCount == 0) LuckySpin.INSTANCE?.GoHome();
    }

    private void ButtonVideoAds()
    {
        if (RewardedVideoListener.ShowVideo(RewardedVideoListener.PLACE.ADS_SPIN, default, OnWatched)) Enable(false);
        else UIMessageBox.Tell("NO_VIDEO_ADS", "NO_VIDEO_ADS_DES");
    }

    /// <summary>Who didn't watch it to the end is asked again: the wheel stands still.</summary>
    private void OnWatched(bool toTheEnd)
    {
        if (LuckySpin.INSTANCE is null) return;
        if (toTheEnd) GiveTurn();
        else Enable(true);
    }

    private void ButtonCoin()
    {
        if (!Store.CanBuyByCoins(PRICE))
        {
            UIMessageBox.TellPrice(PRICE, this, GOTO_SHOP);
            return;
        }
        LuckySpin.INSTANCE?.SetAmountBuyTurn(LuckySpin.INSTANCE.GetAmountTurn() - 1);
        Store.GetPlayerData().m_uCoins -= PRICE;    // no mission counts them as spent
        GiveTurn();
        Enable(false);
    }

    private static void GiveTurn()
    {
        SoundManager.PlaySoundEvent("event:/ui/UI_BuySuccess");
        Store.GetPlayerData().m_spinCount++;
        Store.Save();
        LuckySpin.INSTANCE?.ResetMe();
    }
}
