using Facebook;
using KVO;

namespace Halvanes;

/// <summary>Brings the player's account to the boards, his scores as well, and pays what his places have earned.</summary>
public sealed class GameManager : Component
{
    public const string DAILY_LEADERBOARD = "DAILY_LEADERBOARD", WEEKLY_LEADERBOARD = "WEEKLY_LEADERBOARD";
    public const string DAILY_RANK_REWARD = "DAILY_RANK_REWARD", WEEKLY_RANK_REWARD = "WEEKLY_RANK_REWARD";

    private const float CHECK_EVERY = 30f;    // seconds
    private const float LOGIN_WAIT = 2f;      // seconds that an account has to become known
    private const string PAID = "0";

    private static readonly PerWorld<GameManager?> _i = new();
    private static readonly string[] PLACES = [nameof(SceneEnum.HomeScene), nameof(SceneEnum.ArenaScene), nameof(SceneEnum.LuckySpin), nameof(SceneEnum.Stage001Scene)];

    /// <summary>What a place on each board earns; whoever stands first is paid first.</summary>
    private readonly Prize[] m_prizes =
    [
        new(DAILY_RANK_REWARD, "MENU_DAILY_RANK_REWARD_TITLE", static () => RUvIManager.DAILY_RANK_REWARED_COIN),
        new(WEEKLY_RANK_REWARD, "MENU_WEEKLY_RANK_REWARD_TITLE", static () => RUvIManager.WEEKY_RANK_REWARED_COIN),
    ];

    private float m_timeSinceCheckReward;

    /// <summary>An account has become known, and is on its way to the boards.</summary>
    public bool IsLoggingIn { get; private set; }

    public static GameManager I
    {
        get
        {
            if (_i.Value is { } known) return known;
            SceneObject home = World.Current.Create("GameManager");
            home.Keep();
            return _i.Value = home.Add<GameManager>();
        }
    }

    public static void CreateGameManager() => _ = I;

    private static PlayfabBackendHandler Backend => PlayfabBackendHandler.Instance;

    public bool IsPlayfabLoggedIn() => FacebookManager.IsLoggedIn() && Backend.IsLoggedIn();

    /// <summary>The boards know his name and picture.</summary>
    public bool IsPlayfabInfoSync() =>
        IsPlayfabLoggedIn()
        && FacebookManager.GetUserName() is { Length: > 0 } name && FacebookManager.GetUserID() is { Length: > 0 }
        && name == PlayfabBackendHandler.GetUserName()
        && FacebookManager.Instance.GetFBAvaraUrl() == PlayfabBackendHandler.GetUserAvataUrl();

    public void Login()
    {
        if (FacebookManager.GetUserID() is not { Length: > 0 }) FacebookManager.Instance.FbLogin();
        else if (AccountClient.Instance.Token is { } token) Backend.LoginFBAccount(token);
    }

    public void Logout()
    {
        FacebookManager.Instance.LogOut();
        Backend.Logout();
        foreach (Prize prize in m_prizes) prize.m_isDue = prize.m_isBeingGiven = false;
        World.Prefs.Save();
    }

    /// <summary>An account has become known, or there is none.</summary>
    public void OnInitFBComplete()
    {
        if (!Backend.IsLoggedIn()) StartRoutine(CheckFBLogin());
    }

    public void SubmitScore(int score)
    {
        if (Backend.IsLoggedIn()) Backend.SubmitLeaderboard([DAILY_LEADERBOARD, WEEKLY_LEADERBOARD], score);
    }

    /// <param name="result">Only what differs from "0" is due.</param>
    public void OnGetUserDataResult(Answer result)
    {
        foreach (Prize prize in m_prizes) prize.m_isDue = result.Text(prize.Name) is { Length: > 0 } state && state != PAID;
        m_timeSinceCheckReward = 0f;
    }

    /// <param name="body">Of a message from the boards.</param>
    public void OnMessageReceivedListener(string body)
    {
        if (!IsPlayfabLoggedIn() || Array.Find(m_prizes, prize => prize.Name == body) is not { } due) return;
        due.m_isDue = true;
        m_timeSinceCheckReward = 0f;
    }

    /// <summary>Each frame of home, map and arena. One at a time.</summary>
    public void CheckReward()
    {
        m_timeSinceCheckReward = IsPlayfabLoggedIn() ? m_timeSinceCheckReward + Delta : 0f;    // with his login comes what he is owed
        if (m_timeSinceCheckReward <= CHECK_EVERY || UIReward.I is not { } popup || popup.IsEnabled()) return;
        if (Array.Exists(m_prizes, static prize => prize.m_isBeingGiven) || Array.Find(m_prizes, static prize => prize.m_isDue) is not { } due) return;
        m_timeSinceCheckReward = 0f;
        if (AvailableReward()) Give(due);
    }

    /// <summary>First the boards note that it is paid, then it is.</summary>
    private void Give(Prize prize)
    {
        prize.m_isBeingGiven = true;
        Backend.UpdateUserData(prize.Name, PAID, () => Pay(prize), _ => prize.m_isBeingGiven = false);
    }

    private static void Pay(Prize prize)
    {
        if (!prize.m_isBeingGiven) return;    // he has logged out meanwhile
        prize.m_isBeingGiven = prize.m_isDue = false;
        int coins = prize.Coins();
        UserStorageHandler.Instance.AddCoins((uint)coins, true);
        UIReward.I?.ShowReward(theLocalizer.GetText(prize.Title), coins);
    }

    private bool AvailableReward() => Array.IndexOf(PLACES, SceneManagerControl.I.GetSceneCurrentRealy()) >= 0;

    private IEnumerator<Wait> CheckFBLogin()
    {
        IsLoggingIn = true;
        yield return Wait.Frame;
        for (float waited = 0f; waited <= LOGIN_WAIT && !FacebookManager.IsLoggedIn(); waited += Delta) yield return Wait.EndOfFrame;
        if (AccountClient.Instance.Token is { } token && !Backend.IsLoggedIn()) Backend.LoginFBAccount(token);
        IsLoggingIn = false;
    }

    /// <param name="Name">As the boards call it.</param>
    private sealed record Prize(string Name, string Title, Func<int> Coins)
    {
        public bool m_isDue, m_isBeingGiven;    // he is owed it; the boards are being told that he gets it
    }
}
