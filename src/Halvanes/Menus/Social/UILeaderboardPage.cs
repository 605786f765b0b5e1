using KVO;

namespace Halvanes;

/// <summary>The arena's board: today's or the week's, everybody or friends, and the player's own place in the middle.</summary>
public sealed class UILeaderboardPage : UIPage, IGetLeaderboardResult
{
    public enum BoardType { None = 0, Weekly = 1, Daily = 2 }

    public const int MAX_LEADERBOARD = 20;
    public const string TIME_NOT_AVAILABLE_TEXT = "--:--:--:--";

    private const string LOADING = "event:/ui/UiLoading";
    private const float PAUSE = 0.1f;            // seconds until the answer is shown

    public Template m_row = null!;
    public SceneObject m_listHolder = null!, m_alone = null!;
    public Label m_timerText = null!;
    public Picture m_btnDaily = null!, m_btnWeekly = null!;
    public Sprite m_chosen = null!, m_other = null!;
    public Picture m_btnGlobal = null!, m_btnFriends = null!;
    public Sprite? m_sprTick;
    public SceneObject? m_objFillWait;
    public float m_timeLoadingLimit = 10f;       // seconds

    private readonly List<UILeaderboardEntry> m_poolList = [], m_list = [];
    private (BoardType Type, string Statistic, Picture Tab)[] m_boards = [];
    private FilterType m_filterType = FilterType.Global;
    private BoardType m_boardType;
    private DateTime m_nextResetTime;
    private float m_countTimeLoading;
    private int m_shownSeconds = -2;               // nothing yet; -1: nobody knows the time
    private Routine? m_pass;                     // fills in names and pictures

    private static PlayfabBackendHandler Backend => PlayfabBackendHandler.Instance;

    protected override void OnCreated()
    {
        m_boards = [(BoardType.Daily, GameManager.DAILY_LEADERBOARD, m_btnDaily), (BoardType.Weekly, GameManager.WEEKLY_LEADERBOARD, m_btnWeekly)];
        for (int i = 0; i < MAX_LEADERBOARD; i++) m_poolList.Add(m_row.Create(m_listHolder).Get<UILeaderboardEntry>()!);
        base.OnCreated();
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        AddListener();
        foreach (UILeaderboardEntry row in m_poolList) row.Object.SetActive(false);
        m_list.Clear();
        m_alone.SetActive(false);
        m_objFillWait?.SetActive(false);
        m_boardType = BoardType.Daily;
        Filter(FilterType.Global);
        StartRoutine(GetLeaderboard());
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        ShowTime();
        if (m_objFillWait is not { IsActive: true }) return;
        m_objFillWait.LocalAngle -= Delta * 360f;
        m_countTimeLoading -= Delta;
        if (m_countTimeLoading < 0f) StopWaiting();
    }

    protected override void OnDeactivated()
    {
        StopRoutines();
        base.OnDeactivated();
        Backend.m_getLeaderboardListeners.Remove(this);
        m_objFillWait?.SetActive(false);
        SoundManager.StopAllSoundLoop();
    }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        switch (button.Object.Name)
        {
            case "DailyButton": GetDailyLeaderboard(); break;
            case "WeeklyButton": GetWeeklyLeaderboard(); break;
            case "ButtonGlobal": Refilter(FilterType.Global); break;
            case "ButtonFriends": Refilter(FilterType.Friend); break;
        }
    }

    /// <summary>The way back is the lobby's.</summary>
    public override void OnBackButtonDown() { }

    public void GetDailyLeaderboard() => Ask(BoardType.Daily);
    public void GetWeeklyLeaderboard() => Ask(BoardType.Weekly);

    void IGetLeaderboardResult.OnLeaderboarResult(LeaderboardResult result) => UpdateList(result);
    void IGetLeaderboardResult.OnLeaderboarAroundPlayerResult(LeaderboardResult result) => UpdateList(result);
    void IGetLeaderboardResult.OnFriendLeaderboarAroundPlayerResult(LeaderboardResult result) => UpdateList(result);
    void IGetLeaderboardResult.OnPlayFabError(string error)
    {
        StopWaiting();
        UIInformPage.instance?.ShowText(theLocalizer.GetText("SERVER_UNAVAILABLE_DESC"), true, false);
    }

    private void AddListener()
    {
        if (!Backend.m_getLeaderboardListeners.Contains(this)) Backend.m_getLeaderboardListeners.Add(this);
    }

    private void Ask(BoardType board)
    {
        AddListener();
        if (Backend.IsBusy())
        {
            UIInformPage.instance?.ShowText(theLocalizer.GetText("PLAYFAB_SERVER_BUSY"), true, false);
            return;
        }
        m_boardType = board;
        Backend.GetLeaderboard(Array.Find(m_boards, row => row.Type == board).Statistic, MAX_LEADERBOARD, true, m_filterType);
        foreach ((BoardType type, _, Picture tab) in m_boards) tab.Sprite = type == board ? m_chosen : m_other;
        if (m_objFillWait is null) return;
        m_countTimeLoading = m_timeLoadingLimit;
        m_objFillWait.SetActive(true);
        SoundManager.PlaySoundLoop(LOADING);
    }

    private void Refilter(FilterType filter)
    {
        Filter(filter);
        StartRoutine(GetLeaderboard());
    }

    private void Filter(FilterType filter)
    {
        m_filterType = filter;
        m_btnGlobal.Enabled = filter == FilterType.Global;
        m_btnFriends.Enabled = filter == FilterType.Friend;
    }

    /// <summary>As soon as the office has time.</summary>
    private IEnumerator<Wait> GetLeaderboard()
    {
        do yield return Wait.EndOfFrame;
        while (Backend.IsBusy());    // asked again each time: others wait for it, too
        Ask(m_boardType);
    }

    private void UpdateList(LeaderboardResult result)
    {
        if (!this.Exists()) return;
        foreach (UILeaderboardEntry row in m_poolList) row.Object.SetActive(false);
        m_list.Clear();
        for (int i = 0; i < System.Math.Min(result.Leaderboard.Count, m_poolList.Count); i++)
        {
            m_poolList[i].Object.SetActive(true);
            m_poolList[i].UpdateInfo(result.Leaderboard[i]);
            m_list.Add(m_poolList[i]);
        }
        m_alone.SetActive(m_list.Count == 0 || (m_list.Count == 1 && result.Leaderboard[0].PlayFabId == Backend.playFabId));
        m_nextResetTime = result.NextReset;
        m_pass?.Stop();    // one pass at a time
        m_pass = StartRoutine(OnGetInfo());
    }

    private IEnumerator<Wait> OnGetInfo()
    {
        yield return Wait.Seconds(PAUSE);
        StopWaiting();
        yield return Wait.EndOfFrame;
        foreach (UILeaderboardEntry row in m_list) yield return Wait.For(row.GetAccountInfo());
        if (TimerHandler.IsUsingLocalTime()) TimerHandler.Instance.GetSeverTime();
        foreach (UILeaderboardEntry row in m_list) yield return Wait.For(row.GetAvatar());
    }

    private void StopWaiting()
    {
        if (m_objFillWait is not { IsActive: true }) return;
        m_objFillWait.SetActive(false);
        SoundManager.StopSoundLoop(LOADING);
        SoundManager.PlaySoundEvent("event:/ui/UiNotification");
    }

    private void ShowTime()
    {
        bool known = TimerHandler.IsUsingSeverTime() && m_nextResetTime != default;
        TimeSpan left = known ? m_nextResetTime - TimerHandler.GetCurrTime() : default;
        int seconds = known ? (int)left.TotalSeconds : -1;
        if (seconds == m_shownSeconds) return;
        m_shownSeconds = seconds;
        m_timerText.Text = known ? $"{left.Days:D2}:{left.Hours:D2}:{left.Minutes:D2}:{left.Seconds:D2}" : TIME_NOT_AVAILABLE_TEXT;
    }
}
