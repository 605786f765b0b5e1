using System.Text.Json.Nodes;
using Halvanes;
using Halvanes.Engine;

namespace Facebook;

/// <summary>The player's account, and what friends at this computer send each other.</summary>
public sealed partial class FacebookManager : Singleton<FacebookManager>
{
    public enum SendType { INVALID = -1, FB_ASK_LIFE = 0, FB_SEND_LIFE = 1, FB_ASK_COINS = 2, FB_SEND_COINS = 3, FB_SEND_BOOSTER = 4 }

    public const int FETCH_DATA_TIMER = 300;    // seconds between two looks for letters
    public const string USER_NAME = "USER_NAME", USER_ID = "USER_ID", ID_LOGIN_FACEBOOK = "IDLoginFacebook";

    private static readonly PerWorld<bool> s_isBusy = new();

    // What the login was for.
    public bool m_isShareLinkNextStep, m_isPostNextStep, m_isAskForLifeNextStep, m_isAskForCoinsNextStep;

    private bool m_isInitialized;

    /// <summary>Somebody is logging in.</summary>
    public static bool IsBusy { get => s_isBusy.Value; private set => s_isBusy.Value = value; }

    public static bool IsLoggedIn() => AccountClient.Instance.Token != null;

    /// <summary>Null when nobody is logged in, empty until it is known.</summary>
    public static string? GetUserName() => IsLoggedIn() ? World.Current.Prefs.Text(USER_NAME, "") : null;
    public static string? GetUserID() => IsLoggedIn() ? World.Current.Prefs.Text(USER_ID, "") : null;
    public static void SetUserName(string name) => World.Current.Prefs.Set(USER_NAME, name);
    public static void SetUserID(string id) => World.Current.Prefs.Set(USER_ID, id);

    protected override void OnFirstFrame() => ServiceSettings.WhenThere(this, InitFacebook);

    public void InitFacebook()
    {
        if (m_isInitialized) return;
        m_isInitialized = true;
        AccountClient.Instance.Remember(() =>
        {
            FetchData();    // the home page was open before anybody was known
            GameManager.I.OnInitFBComplete();
        });
    }

    public void FbLogin()
    {
        if (UIHandler.I?.GetMenu<UILoginPage>() is not { } page) return;
        GameManager.I.Logout();    // whoever comes, nothing of the last one is his
        IsBusy = true;
        page.Ask(CallbackLogin);
    }

    public void LogOut()
    {
        AccountClient.Instance.LogOut();
        World.Prefs.Set(ID_LOGIN_FACEBOOK, "");
        SetUserName("");
        SetUserID("");
        World.Prefs.Save();
        m_pendingRequest.Clear();    // they wait for their owner at the service
    }

    /// <summary>First and last name.</summary>
    public void FetchProfile(Action<Answer> then) => AccountClient.Instance.Ask("GET", "me", null, then);

    /// <summary>Where his picture is, below the service's address: that one changes.</summary>
    /// <param name="id">Empty: the player's own.</param>
    public string GetFBAvaraUrl(string id = "") => $"{Uri.EscapeDataString(id.Length > 0 ? id : GetUserID() ?? "")}/picture?type=large";

    /// <summary>On the page of posts.</summary>
    public void ShareFB()
    {
        if (!IsLoggedIn())
        {
            m_isShareLinkNextStep = true;
            FbLogin();
            return;
        }
        JsonObject link = new() { ["title"] = "Play game", ["description"] = "Brilliant game", ["link"] = ServiceSettings.Address?.AbsoluteUri ?? "" };
        AccountClient.Instance.Ask("POST", "me/feed", link, answer =>
        {
            if (answer.IsGood) m_isShareLinkNextStep = false;
            Note(AK.SHARE, answer.IsGood);
            UIInformPage.instance?.ShowText(theLocalizer.GetText(answer.IsGood ? "MENU_SHARED" : "SERVER_UNAVAILABLE_DESC"), true, false);
        });
    }

    /// <param name="answer">Null: the player has changed his mind.</param>
    private void CallbackLogin(Answer? answer)
    {
        IsBusy = false;
        if (answer == null)
        {
            LogOut();
            return;
        }
        if (!IsLoggedIn())
        {
            UIInformPage.instance?.ShowText(theLocalizer.GetText("MENU_LOGIN_FAILED"), true, false);
            return;
        }
        SetUserID(answer.Text("user_id"));
        SetUserName("");
        World.Prefs.Set(ID_LOGIN_FACEBOOK, "LogedIn");
        World.Prefs.Save();
        GoOn();
        m_isShareLinkNextStep = m_isPostNextStep = m_isAskForLifeNextStep = m_isAskForCoinsNextStep = false;
        FetchData();
        GameManager.I.OnInitFBComplete();
    }

    private void GoOn()
    {
        if (m_isShareLinkNextStep) ShareFB();
        else if (m_isPostNextStep) KVOTwitterHandler.Instance.Share();
        else if (m_isAskForLifeNextStep) UIHandler.I?.GetMenu<UIFBTypeMessagePage>()?.AskLife();
        else if (m_isAskForCoinsNextStep) UIHandler.I?.GetMenu<UIFBTypeMessagePage>()?.AskFriends(SendType.FB_ASK_COINS);
        else UIInformPage.instance?.ShowText(theLocalizer.GetText("MENU_LOGIN_SUCCESSED"), true, false);
    }

    private static void Note(string what, bool good) =>
        HAnalytics.LogEvent(AK.SOCIAL, HAnalytics.GetParameter(AK.GetString(what, AK.FACEBOOK), good ? AK.SUCCESSFUL : AK.FAIL));
}
