using System.Linq;
using System.Text.Json.Nodes;
using Halvanes;

namespace Facebook;

// Wishes and gifts.
public sealed partial class FacebookManager
{
    private readonly List<RequestMessage> m_pendingRequest = [];    // nobody has answered them yet
    private readonly HashSet<string> m_answered = [];               // their ids: the service may not have heard of it
    private double m_timeSinceLastFetchData;                        // when it was, in seconds of the game

    /// <summary>Callers read it only.</summary>
    public List<RequestMessage> GetPendingRequestMessage() => m_pendingRequest;

    public RequestMessage? GetRequestByUserIDAndMessageType(string fromID, string message) =>
        m_pendingRequest.Find(request => request.fromID == fromID && request.message == message);

    /// <summary>Each frame of the pages where letters are seen.</summary>
    public void OnUpdate()
    {
        if (IsLoggedIn() && World.RealClock.Now - m_timeSinceLastFetchData > FETCH_DATA_TIMER) FetchData();
    }

    public void FetchData()
    {
        if (!IsLoggedIn()) return;
        m_timeSinceLastFetchData = World.RealClock.Now;
        AccountClient.Instance.Ask("GET", "me/apprequests", null, answer =>
        {
            foreach (JsonNode? entry in answer.List("data"))
                if (RequestMessage.GetRequestData(entry) is { } request) AddPendingRequestMessage(request);
        });
    }

    /// <summary>Answered: it is deleted there, too.</summary>
    public void DeletePendingRequestMessage(RequestMessage? msg)
    {
        if (msg == null || !m_pendingRequest.Remove(msg)) return;
        m_answered.Add(msg.id);
        DeleteAppRequest(msg.id);
    }

    /// <summary>From a button: a letter that asks for a key, or once a day for coins. Who has no account, makes one first.</summary>
    public void Write(SendType wish)
    {
        bool coins = wish == SendType.FB_ASK_COINS;
        if (ServiceSettings.Address == null) UIMessageBox.Tell("ONLINE_NOT_ONLINE", "ONLINE_NOT_ONLINE2");
        else if (coins && !UserStorageHandler.Instance.GetDailyAskFriendsData().IsReady()) UIMessageBox.Tell("MENU_DAILY_REWARD", "MENU_PLEASEWAIT");
        else if (IsLoggedIn()) UIHandler.I?.GetMenu<UIFBTypeMessagePage>()?.AskFriends(wish);
        else
        {
            (m_isAskForCoinsNextStep, m_isAskForLifeNextStep) = (coins, !coins);
            FbLogin();
        }
    }

    public void AskLife(string data)
    {
        if (!IsLoggedIn())
        {
            m_isAskForLifeNextStep = true;
            FbLogin();
            return;
        }
        m_isAskForLifeNextStep = false;
        AskFriends(SendType.FB_ASK_LIFE, data);
    }

    public void AskCoins(string data)
    {
        m_isAskForLifeNextStep = false;
        if (!IsLoggedIn())
        {
            m_isAskForCoinsNextStep = true;
            FbLogin();
            return;
        }
        m_isAskForCoinsNextStep = false;
        AskFriends(SendType.FB_ASK_COINS, data);
    }

    /// <param name="to">Their ids, with commas. Empty: the player chooses.</param>
    public void SendLife(string to, string data) => SendGift(SendType.FB_SEND_LIFE, SendType.FB_ASK_LIFE, to, data);
    public void SendCoins(string to, string data) => SendGift(SendType.FB_SEND_COINS, SendType.FB_ASK_COINS, to, data);

    private void AskFriends(SendType wish, string data) => Choose(friends => Send(wish, friends, data, () => MissionHandler.I.OnAskFriend()));

    private void SendGift(SendType gift, SendType wish, string to, string data)
    {
        if (to.Length == 0) Choose(friends => SendTo(friends));
        else SendTo(to.Split(','));

        void SendTo(string[] friends) => Send(gift, friends, data, () =>
        {
            foreach (string friend in friends) DeletePendingRequestMessage(GetRequestByUserIDAndMessageType(friend, wish.ToString()));
        });
    }

    private static void Choose(Action<string[]> then) => UIHandler.I?.GetMenu<UIFriendsPage>()?.Choose(then);

    /// <param name="friends">None: the player has changed his mind, and nothing counts as sent.</param>
    private static void Send(SendType type, string[] friends, string data, Action sent)
    {
        if (friends.Length == 0)
        {
            Note(type.ToString(), false);
            return;
        }
        JsonObject letter = new() { ["message"] = type.ToString(), ["data"] = data, ["to"] = new JsonArray([.. friends.Select(friend => JsonValue.Create(friend))]) };
        AccountClient.Instance.Ask("POST", "me/apprequests", letter, answer =>
        {
            UIInformPage.instance?.ShowText(theLocalizer.GetText(answer.IsGood ? "MENU_FB_REQUEST_SENT" : "MENU_FB_REQUEST_FAILED"), true, false);
            if (answer.IsGood) sent();
            Note(type.ToString(), answer.IsGood);
        });
    }

    /// <summary>The same letter comes with every look. Another one with the same wish is superfluous.</summary>
    private void AddPendingRequestMessage(RequestMessage msg)
    {
        if (m_pendingRequest.Exists(known => known.id == msg.id)) return;
        if (m_answered.Contains(msg.id) || m_pendingRequest.Exists(msg.IsDuplicate)) DeleteAppRequest(msg.id);
        else m_pendingRequest.Add(msg);
    }

    private static void DeleteAppRequest(string id)
    {
        if (id.Length > 0) AccountClient.Instance.Ask("DELETE", Uri.EscapeDataString(id), null, static _ => { });
    }
}
