namespace Halvanes.Tests;

/// <summary>A present a day, whatever the clock says.</summary>
public sealed class CalendarTests
{
    private static readonly LevelInfo FIRST = new(0, 0, 0), SECOND = new(0, 0, 1);

    private static PlayerSaveData Player => UserStorageHandler.Instance.GetPlayerData();

    /// <summary>Closed at once, it is all there the next time.</summary>
    [Test]
    public void TakenIsTaken()
    {
        using HeadlessGame game = Open(6);
        game.Click("ClaimButton");
        game.Reopen();
        Assert.That((Player.m_uCoins, Player.m_boosters[(int)PlayerManager.Booster.MatrixBomb], Player.m_spinCount), Is.EqualTo((200u, 1, 1)));
        game.StepUntil(() => game.Shows("DailyRewardButton"));
        game.Click("DailyRewardButton");
        game.Step(30);
        game.Click("ClaimButton");
        game.Step(30);
        Assert.That(Player.m_uCoins, Is.EqualTo(200u), "once a day");
    }

    [TestCase(2030, 1, 2, 50), TestCase(2030, 3, 9, 50)]    // missed days cost nothing
    [TestCase(2029, 12, 31, 50)]                            // the clock was wrong and is set right
    public void AnotherDayIsTheNextOne(int year, int month, int day, int coins)
    {
        using HeadlessGame game = Open(0);
        game.Click("ClaimButton");
        game.SetDate(year, month, day);
        game.Reopen();
        game.StepUntil(() => game.Shows("ClaimButton"));    // it opens by itself
        game.Step(30);
        game.Click("ClaimButton");
        Assert.That(Player.m_uCoins, Is.EqualTo(40u + (uint)coins));
    }

    [Test]
    public void WhoLooksFirstCanTakeLater()
    {
        using HeadlessGame game = Open(0);
        game.Press(Key.Escape);
        game.StepUntil(() => game.Sees("MENU_PLAY"));
        game.Step(60);
        game.Click("DailyRewardButton");
        game.Step(30);
        game.Click("ClaimButton");
        Assert.That(Player.m_uCoins, Is.EqualTo(40u));
    }

    /// <summary>A gift run has a minute. Then come the calendar and the way home.</summary>
    [Test]
    public void AGiftRunEndsAtTheCalendar()
    {
        using HeadlessGame game = HeadlessGame.Open(nameof(SceneEnum.LoadLevelMap01Scene), _ => LoadDataForLevel.m_levelSelected = new LevelInfo(-2, -2, -2), seed: 5);
        game.StepUntil(() => Level.I?.GetTimer() > 10.5f, 40f);
        Assert.That(game.Find<UIDailyRewardClock>()!.m_text.Text, Is.EqualTo("00:49"));
        Assert.That(MusicManager.Instance.m_sCurrentMusic, Does.EndWith("/MusicGame"));
        game.StepUntil(() => game.Shows("ContinuteButton"), 70f);
        Assert.That(Level.I!.GetTimer(), Is.EqualTo(60f).Within(0.1f));
        game.Step(60);
        game.Press(Key.Escape);
        game.StepUntil(() => game.World.Scenes.Active == nameof(SceneEnum.HomeScene));
    }

    [Test]
    public void CoinsAfterAPresentAreCalledCoins()
    {
        using HeadlessGame game = Open(1);
        game.Click("ClaimButton");
        game.StepUntil(() => game.Sees("MENU_GIFT_COIN"));
        game.Click("PanelReward_ButtonContinue");
        game.StepUntil(() => game.Sees("SKILL_STOPTIMER_NAME"));
        UIReward.I!.ShowReward(theLocalizer.GetText("MENU_DAILY_RANK_REWARD_TITLE"), 500);
        game.Step(60);
        Assert.That((game.Sees("MENU_GIFT_COIN"), game.Sees("SKILL_STOPTIMER_NAME")), Is.EqualTo((true, false)));
    }

    [Test]
    public void NothingDisturbsABeginner()
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", store => MapTests.Win(store, FIRST));
        game.Step(300);
        Assert.That((game.Sees("MENU_PLAY"), game.Shows("DailyRewardButton"), game.Shows("GiftButton")), Is.EqualTo((true, false, false)));
    }

    /// <summary>By itself, because today's waits.</summary>
    private static HeadlessGame Open(int day)
    {
        HeadlessGame game = HeadlessGame.Open("HomeScene", store =>
        {
            MapTests.Win(store, FIRST, SECOND);
            store.GetDailyRewardData().m_dayReciveCurrent = day;
        });
        game.StepUntil(() => game.Shows("ClaimButton"));
        game.Step(30);
        return game;
    }
}
