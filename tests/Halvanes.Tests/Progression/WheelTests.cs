namespace Halvanes.Tests;

/// <summary>The lucky wheel pays what its finger points at.</summary>
public sealed class WheelTests
{
    private static PlayerSaveData Player => UserStorageHandler.Instance.GetPlayerData();

    /// <summary>Whatever it is, it is saved as soon as it is shown, and the next turn follows.</summary>
    [TestCase(0), TestCase(1), TestCase(2), TestCase(3), TestCase(5), TestCase(7)]
    public void ItPaysWhatTheFingerPointsAt(int segment)
    {
        using HeadlessGame game = Open(2);
        LuckySpin wheel = game.Find<LuckySpin>()!;
        game.Click("StopButton");
        (uint coins, int turns, int revives) = (Player.m_uCoins, Player.m_spinCount, Player.m_freeReiveCount);
        game.StepUntil(() =>
        {
            wheel.circleRotate.LocalAngle = segment * 45f + 20f;
            return UIReward.I!.IsEnabled();
        }, 25f);
        game.Reopen("LuckySpin");
        int boosters = 0;
        foreach (int count in Player.m_boosters) boosters += count;
        int hats = 0;
        foreach (bool owned in Player.GetCharacterData(-1).m_hatSkins) hats += owned ? 1 : 0;
        Assert.That((Player.m_uCoins - coins, Player.m_spinCount - turns, Player.m_freeReiveCount - revives, boosters, hats - 1), Is.EqualTo(segment switch
        {
            0 => (0u, 1, 0, 0, 0),
            1 => (100u, 0, 0, 0, 0),
            2 => (0u, 0, 0, 0, 1),
            3 => (0u, 0, 1, 0, 0),
            5 => (40u, 0, 0, 0, 0),
            _ => (0u, 0, 0, 1, 0),
        }));
    }

    /// <summary>It takes a third of the time, and the prize stays the same.</summary>
    [Test]
    public void AnotherPressHurriesItButChangesNothing()
    {
        (float Seconds, float Angle)[] runs = new (float, float)[2];
        for (int i = 0; i < runs.Length; i++)
        {
            using HeadlessGame game = Open(2);
            game.Press(Key.Enter);
            game.StepUntil(() => game.Sees("MENU_HURRY"));
            if (i > 0) game.Press(Key.Enter);
            runs[i] = (game.StepUntil(() => !game.Sees("MENU_HURRY"), 25f), game.Find<LuckySpin>()!.circleRotate.LocalAngle);
        }
        Assert.That(runs[1].Seconds, Is.LessThan(runs[0].Seconds / 3f));
        Assert.That(runs[1].Angle, Is.EqualTo(runs[0].Angle).Within(0.1f));
    }

    /// <summary>Whoever hammers on Enter to see his prize never buys a turn with it.</summary>
    [Test]
    public void HammeringOnEnterBuysNothing()
    {
        using HeadlessGame game = Open(1, coins: 1000);
        for (int i = 0; i < 90; i++)
        {
            game.Press(Key.Enter);
            game.Step(10);
        }
        Assert.That((Player.m_uCoins >= 1000, game.Sees("MENU_MORE_TURNS")), Is.EqualTo((true, true)));
    }

    [Test]
    public void ATurnCanBeBoughtAndTheWayHomeIsOpen()
    {
        using HeadlessGame game = Open(0, coins: 200);
        game.Click("StopButton");
        game.StepUntil(() => game.Sees("MENU_MORE_TURNS"));
        game.Step(40);
        game.Click("ButtonGetTurnByCoin");
        Assert.That((Player.m_uCoins, Player.m_spinCount), Is.EqualTo((0u, 1)));
        game.Step(40);
        game.Press(Key.Escape);
        game.StepUntil(() => game.World.Scenes.Active == "HomeScene");
    }

    /// <summary>One turn a day, also when the clock was years ahead.</summary>
    [Test]
    public void AWrongClockLocksNobodyOut()
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", store =>
        {
            MapTests.Win(store, new LevelInfo(0, 0, 0), new LevelInfo(0, 0, 1));
            store.GetDailyRewardData().m_daySave = DateText.Write(new DateTime(2050, 1, 1, 0, 0, 0, DateTimeKind.Utc));
        });
        game.SetDate(2050, 1, 1);
        game.Click("GiftButton");
        game.StepUntil(() => game.World.Scenes.Active == "LuckySpin");
        Player.m_spinCount = 0;
        UserStorageHandler.Instance.Save();
        game.SetDate(2030, 1, 2);
        game.Reopen("HomeScene");
        game.Step(60);
        game.SetDate(2030, 1, 4);
        game.Step(2);
        Assert.That(UserStorageHandler.Instance.GetDailyRewardData().UpdateTimer(out _));
    }

    [TestCase("wheel"), TestCase("wheel-turns"), TestCase("wheel-high")]
    public void ItLooksAsDrawn(string picture)
    {
        using HeadlessGame game = Open(picture == "wheel-turns" ? 0 : 2);
        if (picture == "wheel-high") game.Resize(1024, 768);
        game.Click("StopButton");
        game.Step(picture == "wheel-turns" ? 60 : 30);
        Assert.That(game.Picture().DifferenceTo(picture), Is.Null);
    }

    /// <summary>At full speed.</summary>
    private static HeadlessGame Open(int turns, uint coins = 0)
    {
        HeadlessGame game = HeadlessGame.Open("LuckySpin", store =>
        {
            MapTests.Win(store, new LevelInfo(0, 0, 0), new LevelInfo(0, 0, 1));
            (store.GetPlayerData().m_spinCount, store.GetPlayerData().m_uCoins) = (turns, coins);
        });
        game.Step(120);
        return game;
    }
}
