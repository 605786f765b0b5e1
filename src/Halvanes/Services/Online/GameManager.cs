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

    private float m_timeSinceCheckReward;
    private bool m_haveDailyRankRewared, m_haveWeeklyRankRewared;      // he is owed something
    private bool m_givingDailyRewarded, m_givingWeeklyRewarded;        // the boards are being told that he gets it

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
        m_haveDailyRankRewared = m_haveWeeklyRankRewared = m_givingDailyRewarded = m_givingWeeklyRewarded = false;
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
        m_haveDailyRankRewared = result.Text(DAILY_RANK_REWARD) is { Length: > 0 } daily && daily != PAID;
        m_haveWeeklyRankRewared = result.Text(WEEKLY_RANK_REWARD) is { Length: > 0 } weekly && weekly != PAID;
        m_timeSinceCheckReward = 0f;
    }

    /// <param name="body">Of a message from the boards.</param>
    public void OnMessageReceivedListener(string body)
    {
        if (body is not (WEEKLY_RANK_REWARD or DAILY_RANK_REWARD)) return;
        m_haveWeeklyRankRewared |= body == WEEKLY_RANK_REWARD;
        m_haveDailyRankRewared |= body == DAILY_RANK_REWARD;
        m_timeSinceCheckReward = 0f;
    }

    /// <summary>Each frame of home, map and arena. One reward at a time, today's first.</summary>
    public void CheckReward()
    {
        m_timeSinceCheckReward += Delta;
        if (m_timeSinceCheckReward <= CHECK_EVERY || UIReward.I is not { } popup || popup.IsEnabled() || !IsPlayfabLoggedIn()) return;
        if (m_givingDailyRewarded || m_givingWeeklyRewarded || !(m_haveDailyRankRewared || m_haveWeeklyRankRewared)) return;
        m_timeSinceCheckReward = 0f;
        if (!AvailableReward()) return;
        if (m_haveDailyRankRewared) GiveDailyRankRewarded();
        else GiveWeeklyRankRewarded();
    }

    /// <summary>First the boards note that it is paid, then it is.</summary>
    private void GiveDailyRankRewarded()
    {
        m_givingDailyRewarded = true;
        Backend.UpdateUserData(DAILY_RANK_REWARD, PAID, OnUpdateUserDataResult, OnPlayfabError);
    }

    private void GiveWeeklyRankRewarded()
    {
        m_givingWeeklyRewarded = true;
        Backend.UpdateUserData(WEEKLY_RANK_REWARD, PAID, OnUpdateUserDataResult, OnPlayfabError);
    }

    private bool AvailableReward() => Array.IndexOf(PLACES, SceneManagerControl.I.GetSceneCurrentRealy()) >= 0;

    private void OnUpdateUserDataResult()
    {
        if (m_givingDailyRewarded)
        {
            m_givingDailyRewarded = m_haveDailyRankRewared = false;
            Pay(RUvIManager.DAILY_RANK_REWARED_COIN, "MENU_DAILY_RANK_REWARD_TITLE");
        }
        if (m_givingWeeklyRewarded)
        {
            m_givingWeeklyRewarded = m_haveWeeklyRankRewared = false;
            Pay(RUvIManager.WEEKY_RANK_REWARED_COIN, "MENU_WEEKLY_RANK_REWARD_TITLE");
        }
    }

    private void OnPlayfabError(string error) => m_givingDailyRewarded = m_givingWeeklyRewarded = false;

    private static void Pay(int coins, string title)
    {
        UserStorageHandler.Instance.AddCoins((uint)coins, true);
        UIReward.I?.ShowReward(theLocalizer.GetText(title), coins);
    }

    private IEnumerator<Wait> CheckFBLogin()
    {
        IsLoggingIn = true;
        yield return Wait.Frame;
        for (float waited = 0f; waited <= LOGIN_WAIT && !FacebookManager.IsLoggedIn(); waited += Delta) yield return Wait.EndOfFrame;
        if (AccountClient.Instance.Token is { } token && !Backend.IsLoggedIn()) Backend.LoginFBAccount(token);
        IsLoggingIn = false;
    }
}
