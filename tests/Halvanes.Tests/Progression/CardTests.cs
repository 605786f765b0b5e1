using System.Linq;
using System.Numerics;

namespace Halvanes.Tests;

/// <summary>The card of a level: its best run, its boosters, its flag.</summary>
public sealed class CardTests
{
    [Test]
    public void ABoosterThatNobodyUsedIsPaidBackWhereverTheGameEnds()
    {
        using HeadlessGame game = OpenMap(static store => store.AddCoins(100, true));
        game.Click("Location1-1");
        game.StepUntil(() => game.Sees("LOC_1_1_DESC"));
        game.Step(60);
        game.Click("BoosterButton3");
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.EqualTo(50));
        game.Click("PlayButton");
        game.StepUntil(() => game.Find<UIHud>()?.IsEnabled() == true, 30f);
        game.Reopen("HomeScene");
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.EqualTo(100));
    }

    /// <summary>Paid in one run and not needed; then a present brings another one of its kind.</summary>
    [TestCase(true, 50, 1), TestCase(false, 100, 1)]
    public void ABoosterThatWasPaidTakesNoneOfHisOwn(bool uses, int coins, int owned)
    {
        using HeadlessGame game = OpenMap(static store => store.AddCoins(100, true));
        int Owned() => UserStorageHandler.Instance.GetPlayerData().m_boosters[(int)PlayerManager.Booster.Shield];
        game.Click("Location1-1");
        game.Step(60);
        game.Click("BoosterButton3");
        game.Click("PlayButton");
        game.StepUntil(() => game.Find<UIHud>()?.IsEnabled() == true, 30f);
        UserStorageHandler.Instance.GetPlayerData().m_boosters[(int)PlayerManager.Booster.Shield]++;
        if (uses) game.Press(Key.B);
        else
        {
            game.World.Scenes.Load("Stage001Scene");
            game.Step(60);
            game.Click("Location1-1");
            game.Step(60);
            game.Click("CloseButton");
        }
        Assert.That((UserStorageHandler.Instance.GetCoins(), Owned()), Is.EqualTo((coins, owned)));
    }

    /// <summary>While the machine is busy, all that he presses waits for the same step.</summary>
    [Test]
    public void WhoPressesPlayTwicePaysOneKey([Values] bool byEnter)
    {
        using HeadlessGame game = OpenMap(static _ => { });
        game.Click("Location1-1");
        game.Step(60);
        Vector2 play = game.Buttons().Find(place => game.Under(place)?.Name == "PlayButton");
        for (int click = 0; click < (byEnter ? 1 : 2); click++)
        {
            game.Point(play, true);
            game.Point(play, false);
        }
        if (byEnter) game.Hold(Key.Enter);
        game.Step();
        Assert.That(UserStorageHandler.Instance.GetKeyData().m_uKeys, Is.EqualTo(4));
    }

    [Test]
    public void EnterPlaysNoLevelWhoseCardIsOnlyComing()
    {
        using HeadlessGame game = OpenMap(static store => MapTests.Win(store, new(0, 0, 0), new(0, 0, 1)));
        game.Step(60);
        game.Click("Location1-1");
        game.StepUntil(static () => UIHandler.I!.IsMenuEnabled(typeof(UIMapPlayPopup)));
        game.Press(Key.Enter);
        Assert.That(UserStorageHandler.Instance.GetKeyData().m_uKeys, Is.EqualTo(5));
    }

    [Test]
    public void TheBestRunStandsOnTheCard()
    {
        using HeadlessGame game = OpenMap(static store =>
        {
            LevelSaveInfo run = store.GetLevel(new LevelInfo(0, 0, 0))!;
            (run.m_amountTimePlay, run.m_amountEnemiesKill, run.m_amountObjectsSmash, run.m_amountAreaSecret) = (95, 12, 30, 1);
            (run.m_enemiesMax, run.m_objectSmashMax, run.m_areaSecretMax) = (14, 31, 2);
        });
        game.Click("Location1-1");
        game.StepUntil(() => game.Sees("LOC_1_1_DESC"));
        game.Step(60);
        string[] missing = [.. ((string[])["01:35", "12/14", "30/31", "1/2", "9500", "2640", "1800", "2000", "15940"]).Where(text => !game.Sees(text))];
        Assert.That(missing, Is.Empty);
    }

    [Test]
    public void TheMissionsUnfoldAndFoldAgain()
    {
        using HeadlessGame game = OpenMap(static store =>
        {
            MapTests.Win(store, new LevelInfo(0, 0, 1));
            MapHandler.NEW_UNLOCK = false;
            store.GetPlayerData().m_showBooster = false;
        });
        game.Step(60);
        game.Click("Location1-2");
        game.StepUntil(() => game.Shows("MissionButton"));
        game.Step(60);
        game.Click("MissionButton");
        game.Step(60);
        game.Click("MissionExitButton");
        game.StepUntil(() => !game.Shows("MissionExitButton"), 2f);
        Assert.That(game.Shows("PlayButton"), Is.True, "the card stays");
    }

    /// <summary>Who changes his mind, gets his coins back.</summary>
    [Test]
    public void OneBoosterComesAlongAndIsPaidOnce()
    {
        using HeadlessGame game = OpenMap(static store => store.AddCoins(70, true));
        game.Click("Location1-1");
        game.Step(60);    // it has slid in
        AssertBooster(game, "BoosterButton1", PlayerManager.Booster.Miner, 10);
        AssertBooster(game, "BoosterButton3", PlayerManager.Booster.Shield, 20);
        AssertBooster(game, "BoosterButton3", PlayerManager.Booster.Invalid, 70);
        AssertBooster(game, "BoosterButton1", PlayerManager.Booster.Miner, 10);
        AssertBooster(game, "BoosterButton2", PlayerManager.Booster.Invalid, 70);    // 80: too dear
        game.StepUntil(() => game.Sees("COINS_LIMIT_DES"));
        game.Click("SecondaryButton");
        AssertBooster(game, "BoosterButton5", PlayerManager.Booster.FullHealth, 30);
        AssertBooster(game, "CloseButton", PlayerManager.Booster.Invalid, 70);
    }

    [Test]
    public void KeysReachTheBoosters()
    {
        using HeadlessGame game = OpenMap(static store => store.AddCoins(100, true));
        game.Press(Key.Enter);
        game.Step(60);
        game.Press(Key.Left);    // the first arrow shows where one is: on the main button
        game.Press(Key.Left);
        game.Press(Key.Enter);
        Assert.That((PlayerManager.GetActivedBooster(), UserStorageHandler.Instance.GetCoins()), Is.EqualTo((PlayerManager.Booster.FullHealth, 60)));
        game.Reopen();
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.EqualTo(100), "never used, never paid");
    }

    [TestCase("MoreCoinButton", 98, true)]
    [TestCase("ResetButton", 100, false)]
    public void AFlagCanBeKeptOrTakenDown(string button, int coins, bool kept)
    {
        using HeadlessGame game = OpenMap(static store =>
        {
            store.AddCoins(100, false);
            store.SaveCheckPoint(0, 0, 0, 1);
        });
        game.Click("Location1-1");
        game.Click(button);
        if (!kept) game.Click("SecondaryButton");
        game.StepUntil(() => game.World.Scenes.Active == "LoadLevelMap01Scene");
        Assert.That((UserStorageHandler.Instance.GetCoins(), UserStorageHandler.Instance.CheckExistCheckPoint()), Is.EqualTo((coins, kept)));
    }

    /// <summary>Neither leads through the level where it stands.</summary>
    [TestCase("0-0"), TestCase("Arena")]
    public void AFlagOutlivesLessonAndArena(string level)
    {
        using HeadlessGame game = HeadlessGame.OpenLevel(level, static store =>
        {
            MapTests.Win(store, new LevelInfo(0, 0, 0));
            store.SaveCheckPoint(0, 0, 1, 3);
        });
        game.Step();
        Level.I!.Finished(true);
        Assert.That(UserStorageHandler.Instance.CheckExistCheckPoint(), Is.True);
    }

    /// <summary>Not even with START OVER chosen.</summary>
    [Test]
    public void EnterAloneNeverLosesAFlag()
    {
        using HeadlessGame game = OpenMap(static store => store.SaveCheckPoint(0, 0, 0, 1));
        game.Click("Location1-1");
        game.Step(60);
        game.Click("ResetButton");
        for (int i = 0; i < 9; i++)
        {
            game.Press(Key.Enter);
            game.Step(20);
        }
        Assert.That(UserStorageHandler.Instance.CheckExistCheckPoint());
    }

    /// <summary>After a lost fight: once for the card, once for the level.</summary>
    [TestCase(Key.Enter)]
    [TestCase(Key.Space)]
    public void TwoPressesLeadBackToTheFlag(Key key)
    {
        using HeadlessGame game = OpenMap(static store =>
        {
            store.AddCoins(2, false);
            store.SaveCheckPoint(0, 0, 0, 1);
            LoadDataForLevel.m_levelSelected = new LevelInfo(0, 0, 0);
        });
        game.Step(60);
        game.Press(key);
        game.Step(60);
        game.Press(key);
        game.StepUntil(() => game.World.Scenes.Active == "LoadLevelMap01Scene");
        Assert.That((UserStorageHandler.Instance.GetCoins(), UserStorageHandler.Instance.CheckExistCheckPoint()), Is.EqualTo((0, true)));
    }

    [Test]
    public void WhoHasNoCoinsGoesOnForAFilm()
    {
        using HeadlessGame game = OpenMap(static store => store.SaveCheckPoint(0, 0, 0, 1));
        AdvertTests.Network films = new() { Starts = true };
        KVOAdsHandler.Instance.AddNetwork(films);
        game.Click("Location1-1");
        game.Step(60);
        game.Click("PlayFreeButton");
        films.End(watched: true);
        game.StepUntil(() => game.World.Scenes.Active == "LoadLevelMap01Scene");
        Assert.That(UserStorageHandler.Instance.CheckExistCheckPoint());
    }

    [Test]
    public void AClickThroughAHintReachesTheButton()
    {
        using HeadlessGame game = OpenHint();
        Vector3 button = game.Find<UIMapPlayPopup>()!.Object.Find("UpgradeButton")!.Position;
        game.Touch(new Vector2(button.X, button.Y) * game.World.Screen.Size / game.World.Screen.CanvasSize);
        game.StepUntil(() => game.Sees("MENU_MOVES"));
        Assert.That(UIInformPage.instance!.IsEnabled(), Is.False);
    }

    [Test]
    public void EscapeClosesTheCardTogetherWithItsHint()
    {
        using HeadlessGame game = OpenHint();
        game.Press(Key.Escape);
        game.Step(60);
        Assert.That((game.Sees("TUT_BOOSTER_UNLOCK"), game.Shows("PlayButton"), game.World.Scenes.Active), Is.EqualTo((false, false, "Stage001Scene")));
    }

    /// <summary>The first one takes the hint away, the next one chooses.</summary>
    [Test]
    public void ArrowKeysLeadPastAHint()
    {
        using HeadlessGame game = OpenHint();
        game.Press(Key.Left);
        game.Step(10);
        game.Press(Key.Left);
        game.Step(2);
        Assert.That(game.World.Input.Chosen?.Object.GetAbove<UIMapPlayPopup>(), Is.Not.Null);
    }

    /// <summary>The first level is won, and nothing else is new.</summary>
    private static HeadlessGame OpenMap(Action<UserStorageHandler> prepare) => HeadlessGame.Open("Stage001Scene", store =>
    {
        MapTests.Win(store, new LevelInfo(0, 0, 0));
        MapHandler.NEW_UNLOCK = false;
        prepare(store);
    });

    private static void AssertBooster(HeadlessGame game, string click, PlayerManager.Booster chosen, int coins)
    {
        game.Click(click);
        Assert.That((PlayerManager.GetActivedBooster(), UserStorageHandler.Instance.GetCoins()), Is.EqualTo((chosen, coins)), click);
    }

    private static HeadlessGame OpenHint()
    {
        HeadlessGame game = OpenMap(static store =>
        {
            MapTests.Win(store, new(0, 0, 1), new(0, 0, 2));
            store.GetPlayerData().m_showBooster = true;
        });
        game.Click("Location1-3");
        game.StepUntil(() => game.Sees("TUT_BOOSTER_UNLOCK"));
        game.Step(60);
        return game;
    }
}
