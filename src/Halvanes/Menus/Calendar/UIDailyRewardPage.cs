namespace Halvanes;

/// <summary>The calendar: seven presents, one on each day that the player comes. Days that he stays away cost nothing.</summary>
public sealed class UIDailyRewardPage : UIPage
{
    private const float SHAKE_TIME = 0.4f, SHAKE_WIDTH = 9f;    // seconds; canvas units
    private const float SHAKES = 4f;
    private const float BESIDE = 42f;                           // canvas units that he leaves to the way back

    public Label m_timerText = null!;
    public DailyRewardDayElement[] m_listDay = [];              // in order
    public Sprite? m_sprCoin, m_sprTurn;
    public SceneObject m_objTodayHilight = null!;
    public SceneObject m_claimKey = null!;                      // names the key that takes it
    public SwitchSkin m_hero = null!;                           // stands on today; sleeps until there is something to take
    public SceneObject m_sleep = null!;
    public Button m_btnClaim = null!, m_btnBack = null!;
    public Button m_btnContinute = null!;                       // in place of back, after a gift run
    public Sprite? m_sprActive, m_sprDeactive;                  // of that button
    public Sprite? m_sprBgToday, m_sprBgNormal;                 // behind a day's name

    private int m_shownTime = -1;                               // seconds

    private static DailyRewardSaveData Data => UserStorageHandler.Instance.GetDailyRewardData();

    private static bool IsAfterGiftRun => Level.I?.m_LevelPlatform.m_info.IsDailyReward == true;

    protected override void OnActivated()
    {
        base.OnActivated();
        m_btnContinute.Object.SetActive(IsAfterGiftRun);
        m_btnBack.Object.SetActive(!IsAfterGiftRun);
        MusicManager.Instance.SwitchMusic("event:/gameplay/Music/MusicShop");
        if (Data.m_daySave.Length == 0) Data.m_daySave = DateText.Today();    // the first one waits for whoever comes first
        if (!Data.m_dailyAvailableRecive && !DateText.IsToday(Data.m_daySave)) NextData();
        ShowDayCurrent();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        TimeSpan rest = CaculatTimeRemain();
        if (!Data.m_dailyAvailableRecive && IsCanReWard(rest)) ShowDayCurrent();
        UpdateTimeRecive(rest);
    }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        if (button == m_btnClaim) Recive();
        else if (button == m_btnContinute) Close();
    }

    protected override void Close()
    {
        bool goesHome = IsAfterGiftRun;
        base.Close();
        if (goesHome) FadeOutScreen.LoadSceneAsync(nameof(SceneEnum.HomeScene), 2f);
    }

    /// <summary>Any other day is the next one, also for a clock that was wrong and has been set right.</summary>
    public void NextData()
    {
        Data.m_dayReciveCurrent = (Data.m_dayReciveCurrent + 1) % m_listDay.Length;
        Data.m_dailyAvailableRecive = true;
        UserStorageHandler.Instance.Save();
    }

    /// <summary>Until midnight, where the player lives.</summary>
    public static TimeSpan CaculatTimeRemain() => TimerHandler.DeviceTime.Date.AddDays(1) - TimerHandler.DeviceTime;

    /// <summary>Takes today's present.</summary>
    public void Recive()
    {
        if (!Data.m_dailyAvailableRecive)
        {
            ShakeTimeRemain();
            return;
        }
        if (Array.Find(m_listDay, static day => day.m_dayIndex == Data.m_dayReciveCurrent) is not { } today) return;
        HAnalytics.LogEvent("DAILY_REWARD_CLAMP", HAnalytics.GetParameter("DAILY_REWARD_CLAMP", ""));
        Data.m_dailyAvailableRecive = false;
        Data.m_daySave = DateText.Today();
        today.Give();
        ShowDayCurrent();
        StopRoutines();
        StartRoutine(today.ReciveGift(this));
    }

    public void ShakeTimeRemain()
    {
        SoundManager.PlaySoundEvent("event:/ui/UI_beep_time_daily");
        StartRoutine(Shake());
    }

    /// <summary>The next day has come while the page was open. Its last second counts as well.</summary>
    private bool IsCanReWard(TimeSpan rest)
    {
        if (!DateText.IsToday(Data.m_daySave)) NextData();
        else if (rest < TimeSpan.FromSeconds(1)) Data.m_dailyAvailableRecive = true;
        return Data.m_dailyAvailableRecive;
    }

    private void UpdateTimeRecive(TimeSpan rest)
    {
        int time = Data.m_dailyAvailableRecive ? 0 : (int)rest.TotalSeconds;
        if (time == m_shownTime) return;
        m_shownTime = time;
        m_timerText.Text = Data.m_dailyAvailableRecive ? theLocalizer.GetText("MENU_DAILY_REWARD_READY") : $"{rest.Hours:D2}:{rest.Minutes:D2}:{rest.Seconds:D2}";
    }

    private void ShowDayCurrent()
    {
        bool ready = Data.m_dailyAvailableRecive;
        foreach (DailyRewardDayElement day in m_listDay)
        {
            if (day.m_dayIndex != Data.m_dayReciveCurrent)
            {
                day.ShowDayNormal(m_sprBgNormal);
                continue;
            }
            day.ShowDayRecive(m_sprBgToday);
            float x = day.Object.Position.X;
            foreach (SceneObject marker in (ReadOnlySpan<SceneObject>)[m_objTodayHilight, m_hero.Object, m_btnClaim.Object])
                marker.Position = marker.Position with { X = x };
            if (day.m_dayIndex == 0) m_hero.Object.Position += new Vector3(BESIDE, 0f, 0f);    // the way back stands over the first day
        }
        m_claimKey.SetActive(ready);
        Object.Get<Steering>()!.Main = [ready ? m_btnClaim : IsAfterGiftRun ? m_btnContinute : m_btnBack];
        m_btnClaim.Object.Get<Picture>()!.Sprite = ready ? m_sprActive : m_sprDeactive;    // it can be pressed all the same
        m_btnClaim.Object.GetBelow<Label>()!.Colour = ready ? new Colour(0xff, 0xfd, 0xf4) : new Colour(0x7c, 0x6c, 0x94);
        m_hero.Rest(ready ? "" : "SleepLoop");
        m_sleep.SetActive(!ready);
    }

    private IEnumerator<Wait> Shake()
    {
        Area place = m_timerText.Object.Get<Area>()!;
        for (float time = 0f; time < SHAKE_TIME; time += Delta)
        {
            float share = time / SHAKE_TIME;
            place.At = new Vector2(MathF.Sin(share * SHAKES * MathF.Tau) * SHAKE_WIDTH * (1f - share), 0f);
            yield return Wait.Frame;
        }
        place.At = Vector2.Zero;
    }
}
