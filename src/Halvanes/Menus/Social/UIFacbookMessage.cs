using Facebook;

namespace Halvanes;

/// <summary>Letters from friends. It closes with the last one.</summary>
public sealed class UIFacbookMessage : UIPage
{
    private const float MARGIN = 80f, ROW = 128f, MOST = 464f;    // canvas units

    public Template m_row = null!;
    public SceneObject m_listHolder = null!;
    public Area m_panel = null!;        // as high as its letters, as long as all can be seen

    private int m_messageCount = -1;    // letters that the rows were made for

    public static UIFacbookMessage? I { get => Only<UIFacbookMessage>.One; private set => Only<UIFacbookMessage>.One = value; }

    private static FacebookManager Post => FacebookManager.Instance;

    protected override void OnCreated()
    {
        I = this;
        base.OnCreated();
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        m_messageCount = -1;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        int count = Post.GetPendingRequestMessage().Count;
        if (count != m_messageCount)
        {
            m_messageCount = count;
            UpdateList();
        }
        if (count == 0 && m_enabled) Close();
    }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        string name = button.Object.Name;
        if (name == "YesButton" || name.Contains("FBMessageButton", StringComparison.Ordinal)) HandleFBMessage(button.Object.GetAbove<UIFBMessageButton>(), true);
        else if (name == "NoButton") HandleFBMessage(button.Object.GetAbove<UIFBMessageButton>(), false);
    }

    private void UpdateList()
    {
        foreach (SceneObject row in m_listHolder.Children) World.Destroy(row);
        foreach (RequestMessage request in Post.GetPendingRequestMessage()) m_row.Create(m_listHolder).Get<UIFBMessageButton>()!.SetMessageType(request);
        if (m_messageCount > 0) m_panel.Size = m_panel.Size with { Y = MathF.Min(MARGIN + ROW * m_messageCount, MOST) };
        UpdateButtonOnClickedListenter(true);
    }

    private static void HandleFBMessage(UIFBMessageButton? row, bool accept)
    {
        if (row?.GetRequesetMessage() is not { } request) return;
        if (!accept) Post.DeletePendingRequestMessage(request);
        else if (request.message == nameof(FacebookManager.SendType.FB_ASK_LIFE)) Answer(FacebookManager.SendType.FB_SEND_LIFE, request);
        else if (request.message == nameof(FacebookManager.SendType.FB_ASK_COINS)) Answer(FacebookManager.SendType.FB_SEND_COINS, request);
        else if (request.message == nameof(FacebookManager.SendType.FB_SEND_LIFE)) TakeKey(request);
        else if (request.message == nameof(FacebookManager.SendType.FB_SEND_COINS)) TakeCoins(request);
    }

    /// <summary>The wish stays until the gift is on its way.</summary>
    private static void Answer(FacebookManager.SendType gift, RequestMessage wish) => UIHandler.I?.GetMenu<UIFBTypeMessagePage>()?.SendFriends(gift, wish.fromID);

    private static void TakeKey(RequestMessage request)
    {
        if (UserStorageHandler.Instance.GetKeyData().IsMax())
        {
            UIMessageBox.Tell("FB_FULL_STAMINA", "FB_FULL_STAMINA_DESC");
            return;
        }
        int added = UserStorageHandler.Instance.AddKeys(1, false);
        if (added != 0)
        {
            HAnalytics.LogEvent(AK.CURRENCY, HAnalytics.GetParameter(AK.GetString(AK.ADD, AK.KEYS), added));
            HAnalytics.LogEvent(AK.GetString(AK.CURRENCY, AK.ADD, AK.KEYS), HAnalytics.GetParameter(AK.FB_GOT_LIFE, added));
            UIInformPage.instance?.ShowText(theLocalizer.GetText("MENU_GOT_STAMINA"), true, false);
        }
        HAnalytics.LogEvent(AK.SOCIAL, HAnalytics.GetParameter(AK.GetString(AK.FB_GOT_LIFE, AK.FACEBOOK), AK.SUCCESSFUL));
        Post.DeletePendingRequestMessage(request);
    }

    private static void TakeCoins(RequestMessage request)
    {
        int coins = GameCfg.I?.m_shopCfgs.GetItem(ShopItem.ASK_FRIENDS, out _)?.m_amount ?? 0;
        UserStorageHandler.Instance.GetDailyAskFriendsData().ResetTimer(true);
        UserStorageHandler.Instance.AddCoins((uint)coins, true);
        UIInformPage.instance?.ShowText(theLocalizer.Format("MENU_GOT_COINS", coins), true, false);
        HAnalytics.LogEvent(AK.CURRENCY, HAnalytics.GetParameter(AK.GetString(AK.ADD, AK.COINS), coins));
        HAnalytics.LogEvent(AK.GetString(AK.CURRENCY, AK.ADD, AK.COINS), HAnalytics.GetParameter(AK.FACEBOOK, coins));
        Post.DeletePendingRequestMessage(request);
    }
}
