using System.Linq;
using System.Text.Json.Nodes;
using Halvanes;
using Halvanes.Engine;

namespace KVO;

/// <summary>The boards' office: who is known there, what he has reached, and what he is owed.</summary>
public class PlayfabBackendHandler
{
    public enum status { Offline = 0, Pending = 1, Online = 2 }

    public const string USER_NAME = "PLAYFAB_USER_NAME", USER_AVATA_URL = "PLAYFAB_AVATA_URL";

    private const string TITLE = "halvanes";
    private const string WELCOME = "Push notifications registered successfully";

    private static readonly PerWorld<PlayfabBackendHandler> _instance = new(() => new PlayfabBackendHandler());

    public bool m_isBusy;    // one flag for all requests: pages wait for it
    public readonly List<IGetLeaderboardResult> m_getLeaderboardListeners = [];

    private readonly List<PlayfabListener> m_listeners = [];
    private status m_status = status.Offline;
    private string? m_session;    // null: not logged in
    private int m_boardsAsked;    // only the last answer is shown
    private int m_logouts;        // what was asked before the last one is void

    public static PlayfabBackendHandler Instance => _instance.Value;

    /// <summary>The player's id there. Empty: nobody.</summary>
    public string playFabId { get; private set; } = "";

    /// <summary>Where messages for this game go.</summary>
    public string pushToken { get; set; } = "";

    public status Status => m_status;
    public bool IsLoggedIn() => m_session != null;
    public bool IsBusy() => m_isBusy;

    /// <summary>What the office was last told.</summary>
    public static string? GetUserName() => World.Current.Prefs.Text(USER_NAME);
    public static void SetUserName(string playfabName) => World.Current.Prefs.Set(USER_NAME, playfabName);
    public static string? GetUserAvataUrl() => World.Current.Prefs.Text(USER_AVATA_URL);
    public static void SetUserAvataUrl(string playfabURL) => World.Current.Prefs.Set(USER_AVATA_URL, playfabURL);

    public void RegisterListener(PlayfabListener l)
    {
        if (!m_listeners.Contains(l)) m_listeners.Add(l);
    }

    public void LoginFBAccount(string accessToken) => Ask("POST", "login", new JsonObject { ["title"] = TITLE }, answer =>
    {
        if (answer.IsGood && answer.Text("session") is { Length: > 0 } session) OnLoginResult(session, answer.Text("id"));
    }, accessToken);

    /// <summary>The next one starts afresh: nothing of his goes to this player's name.</summary>
    public bool Logout()
    {
        m_logouts++;
        (m_session, playFabId, m_isBusy, m_status) = (null, "", false, status.Offline);
        SetUserName("");
        SetUserAvataUrl("");
        return true;
    }

    public void RegisterForPush()
    {
        if (pushToken.Length > 0 && playFabId.Length > 0) Ask("POST", "push", new JsonObject { ["token"] = pushToken, ["message"] = WELCOME }, static _ => { });
    }

    /// <param name="resultCallback">Gets it in UTC.</param>
    public void RequestGetTime(Action<DateTime> resultCallback, Action<string> errorCallback) => Ask("GET", "time", null, answer =>
    {
        if (answer.IsGood && LeaderboardResult.ReadTime(answer.Text("time")) is { } time) resultCallback(time);
        else errorCallback(answer.Error);
    });

    public void SubmitLeaderboard(List<string> statistics, int score)
    {
        if (statistics.Count == 0) return;
        JsonArray boards = new([.. statistics.Select(name => JsonValue.Create(name))]);
        Ask("POST", "scores", new JsonObject { ["boards"] = boards, ["value"] = score }, static _ => { });
    }

    public void GetLeaderboard(string leaderboardID, int maxResult, bool aroundPlayer, FilterType filterType)
    {
        if (filterType == FilterType.None) return;
        int asked = ++m_boardsAsked;
        string around = aroundPlayer ? "true" : "false", friends = filterType == FilterType.Friend ? "true" : "false";
        Ask("GET", $"scores/{leaderboardID}?most={maxResult}&around={around}&friends={friends}", null, answer =>
        {
            if (asked != m_boardsAsked) return;
            foreach (IGetLeaderboardResult listener in m_getLeaderboardListeners.ToArray())
            {
                if (!answer.IsGood || answer.Json == null) listener.OnPlayFabError(answer.Error);
                else if (!aroundPlayer) listener.OnLeaderboarResult(LeaderboardResult.Read(answer));
                else if (filterType == FilterType.Friend) listener.OnFriendLeaderboarAroundPlayerResult(LeaderboardResult.Read(answer));
                else listener.OnLeaderboarAroundPlayerResult(LeaderboardResult.Read(answer));
            }
        });
    }

    /// <param name="then">Gets name and address of the picture; both are empty when they can't be had.</param>
    public void GetAccountInfo(string id, Action<string, string> then) =>
        Ask("GET", $"accounts/{Uri.EscapeDataString(id)}", null, answer => then(answer.Text("name"), answer.Text("avatar")));

    /// <summary>What he is owed.</summary>
    public void GetUserData() => Ask("GET", "data", null, answer =>
    {
        if (answer.IsGood) GameManager.I.OnGetUserDataResult(answer);
    });

    public void UpdateUserData(string key, string value, Action resultCallback, Action<string> errorCallback) => Update("data", key, value, resultCallback, errorCallback);
    public void UpdateDisplayName(string name, Action resultCallback, Action<string> errorCallback) => Update("me", "name", name, resultCallback, errorCallback);
    public void UpdateAvatarUrl(string url, Action resultCallback, Action<string> errorCallback) => Update("me", "avatar", url, resultCallback, errorCallback);

    private void Update(string path, string key, string value, Action resultCallback, Action<string> errorCallback) => Ask("POST", path, new JsonObject { [key] = value }, answer =>
    {
        if (answer.IsGood) resultCallback();
        else errorCallback(answer.Error);
    });

    private void OnLoginResult(string session, string id)
    {
        (m_session, playFabId) = (session, id);
        foreach (PlayfabListener listener in m_listeners) listener.OnLoginResult();
        RegisterForPush();
        GetUserData();
    }

    /// <param name="token">Says who asks. Null: his session does.</param>
    private void Ask(string method, string path, JsonObject? body, Action<Answer> then, string? token = null)
    {
        int before = m_logouts;
        (m_isBusy, m_status) = (true, status.Pending);
        ServiceClient.Ask(method, $"boards/{path}", token ?? m_session, body, answer =>
        {
            if (before != m_logouts) return;    // it was another player's
            m_isBusy = false;
            m_status = answer.IsGood ? status.Online : status.Offline;
            if (answer.Status == 401) m_session = null;
            then(answer);
        });
    }
}
