using System.Linq;

namespace Halvanes.Tests;

/// <summary>The home page, the settings, and the choice of a hero.</summary>
public sealed class HomeTests
{
    [Test]
    public void ANewPlayerChoosesAHeroOnce()
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene");
        game.StepUntil(() => game.Sees("MENU_CHOOSE_TITLE"));
        game.Click("GirlNode");
        game.Click("SelectButton");
        game.StepUntil(() => !game.Sees("MENU_CHOOSE_TITLE"));
        game.Reopen();
        game.Step(60);
        Assert.That(game.Sees("MENU_CHOOSE_TITLE"), Is.False);
        Assert.That(UserStorageHandler.Instance.GetPlayerData().m_currCharacter, Is.EqualTo((int)CharacterResources.Character.VUZ_GIRL), "the choice outlives the game");
    }

    /// <summary>Whoever plays only strikes; the others can be chosen where they stand side by side.</summary>
    [TestCase("Vuz", false)]
    [TestCase("Girl", true)]
    public void AnotherHeroIsFoundByPressingHim(string hero, bool leads)
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        game.Step(120);
        game.Click(hero);
        game.Step(60);
        Assert.That(game.Sees("MENU_MOVES"), Is.EqualTo(leads));
    }

    /// <summary>What the shop sells comes with the service, and that starts after the game.</summary>
    [Test]
    public void NoWayLeadsToAnEmptyShop()
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        game.Step(60);
        Assert.That((game.Shows("ShopButton"), game.Shows("Plus")), Is.EqualTo((false, false)));
        game.Service = new Uri("http://localhost:1/");
        game.Step(2);
        Assert.That((game.Shows("ShopButton"), game.Shows("Plus")), Is.EqualTo((true, true)));
        game.Click("CoinAddButton");
        game.StepUntil(() => UIHandler.I!.IsCurrMenu(typeof(UIShopPage)));
    }

    [TestCase(3, true), TestCase(4, false)]
    public void AClosedArenaLooksClosed(int won, bool closed)
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", store =>
        {
            MapTests.Win(store, [.. Enumerable.Range(0, won).Select(level => new LevelInfo(0, 0, level))]);
            store.GetDailyRewardData().m_daySave = DateText.Today();
        });
        game.Step(60);
        Assert.That(game.Find<UIHomePage>()!.m_arenaLock.IsActive, Is.EqualTo(closed));
        if (closed) Assert.That(game.Sees("Win 1-4 first."));
    }

    [Test]
    public void ALockedArenaSpeaksOfItsServerOnlyWithoutOne([Values] bool hasServer)
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        if (hasServer) game.Service = new Uri("http://localhost:1/");
        game.Step(60);
        game.Click("PlayButtonArena");
        game.Step(30);
        Assert.That((game.Sees("MENU_ARENA_LOCKED_CONTENT"), game.Sees("MENU_ARENA_SERVER")), Is.EqualTo((true, !hasServer)));
    }

    [TestCase(typeof(UIUpgradePage)), TestCase(typeof(UISkinPage)), TestCase(typeof(UIShopPage)), TestCase(typeof(UIDailyRewardPage))]
    [TestCase(typeof(UIRateUsPage)), TestCase(typeof(MissionBar)), TestCase(typeof(UILoginPage)), TestCase(typeof(UIFacbookMessage))]
    public void EscapeLeadsBack(Type page)
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        game.Step(60);
        UIHandler.I!.GotoMenu(page);
        game.StepUntil(() => !game.Shows("PlayButtonStory"));
        game.Step(60);
        game.Press(Key.Escape);
        game.StepUntil(() => game.Shows("PlayButtonStory"));
        Assert.That(game.Sees("MENU_QUIT_GAME"), Is.False, "one press closes one page");
    }

    /// <summary>Enter means what is in front.</summary>
    [Test]
    public void BehindTheOpenTabNothingBegins()
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", store =>
        {
            MapTests.Win(store, new LevelInfo(0, 0, 0), new LevelInfo(0, 0, 1));
            store.GetDailyRewardData().m_daySave = DateText.Today();
        });
        game.Step(60);
        game.Click("ButtonOpenCloseTab");
        game.Step(60);
        game.World.Input.Chosen = null;
        game.Press(Key.Enter);
        game.Step(60);
        Assert.That((game.World.Scenes.Active, game.Find<UIHomePage>()!.m_sideTab.IsParentHide()), Is.EqualTo(("HomeScene", true)));
        game.Press(Key.Enter);
        game.StepUntil(() => game.World.Scenes.Active == "Stage001Scene");
    }

    [Test]
    public void SettingsSwitchSoundAndMusicForGood()
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        game.Click("SettingsButton");
        game.Click("SoundButton");
        game.Click("MusicButton");
        Assert.That((SoundManager.ON, MusicManager.ON), Is.EqualTo((false, false)));
        game.Step(30);
        game.Press(Key.Escape);
        game.StepUntil(() => game.Sees("MENU_PLAY"));
        game.Reopen();
        Assert.That((SoundManager.ON, MusicManager.ON), Is.EqualTo((false, false)));
    }

    [Test]
    public void EscapeAsksBeforeTheGameEnds()
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        game.Step(60);
        game.Press(Key.Escape);
        game.StepUntil(() => game.Sees("MENU_QUIT_GAME_DESC"));
        game.Click("TertiaryButton");
        game.StepUntil(() => !game.Sees("MENU_QUIT_GAME_DESC"));
        Assert.That(game.HasQuit, Is.False);
        game.Press(Key.Escape);
        game.Click("SecondaryButton");
        Assert.That(game.HasQuit);
    }

    /// <summary>What is new, the question for a rating, and the calendar: each waits for a visit of its own.</summary>
    [TestCase("CloseButton", false)]
    [TestCase("RateButton", true)]
    public void OneThingAVisit(string answer, bool rated)
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", store =>
        {
            MapTests.Win(store, [.. Enumerable.Range(0, 4).Select(static level => new LevelInfo(0, 0, level))]);
            store.GetPlayerData().m_showDailyReward = true;
            store.SetRateData("");
            store.World.Prefs.Set(AppInfo.APP_LINK, "https://example.org/");
        });
        game.StepUntil(() => game.Sees("TUT_DAILY_SPIN"));
        game.Press(Key.Space);
        game.Step(60);
        Assert.That(game.Sees("TUT_DAILY_SPIN"), "nobody has read it yet");
        game.Step(60);
        game.Press(Key.Space);
        ComeBack();
        game.StepUntil(() => game.Sees("TUT_ARENA"));
        game.Step(120);
        game.Press(Key.Space);
        ComeBack();
        game.StepUntil(() => game.Shows("RateButton"));
        game.Step(60);
        game.Click(answer);
        Assert.That((game.Opened is not null, game.World.Prefs.Int(UIRateUsPage.RATE_US) == 1), Is.EqualTo((rated, rated)));
        ComeBack();
        game.StepUntil(() => game.Shows("ClaimButton"));
        game.Step(30);
        game.Click("ClaimButton");
        game.Reopen();
        game.Step(200);
        Assert.That(IsFree());

        void ComeBack()
        {
            game.Step(200);
            Assert.That(IsFree());
            game.World.Scenes.Load("HomeScene");
        }

        bool IsFree() => game.Find<UIHomePage>()!.IsOnTopUI() && !UITutorialHandler.Instance.IsShowing();
    }

    [Test]
    public void AClickOnTheShownButtonPressesIt()
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", store =>
        {
            MapTests.Win(store, new LevelInfo(0, 0, 0), new LevelInfo(0, 0, 1));
            store.GetPlayerData().m_showDailyReward = true;
        });
        game.StepUntil(() => game.Sees("TUT_DAILY_SPIN"));
        game.Step(120);
        System.Numerics.Vector3 wheel = game.World.Find("GiftButton")!.Position;
        game.Touch(new System.Numerics.Vector2(wheel.X, wheel.Y) * game.World.Screen.Size / game.World.Screen.CanvasSize);
        game.StepUntil(() => game.World.Scenes.Active == "LuckySpin");
    }

    /// <summary>Somebody has looked at them, beside the drawings they were made from.</summary>
    [TestCase("home", 1136, 640)]
    [TestCase("home-known", 1136, 640)]
    [TestCase("home-tab", 1136, 640)]
    [TestCase("home-high", 1024, 768)]
    [TestCase("home-wide", 1720, 720)]
    [TestCase("settings", 1136, 640)]
    [TestCase("choose", 1136, 640)]
    public void PagesLookAsDrawn(string picture, int width, int height)
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", store =>
        {
            if (picture is "home-known" or "home-tab") MapTests.Win(store, new LevelInfo(0, 0, 0), new LevelInfo(0, 0, 1));
            else MapTests.AsKnown(store);
            store.GetDailyRewardData().m_daySave = DateText.Today();
            store.GetPlayerData().m_choiceCharacter = picture == "choose";
        }, width: width, height: height);
        if (picture == "settings") game.Click("SettingsButton");
        if (picture == "home-tab") game.Click("ButtonOpenCloseTab");
        game.Step(120);
        Assert.That(game.Picture().DifferenceTo(picture), Is.Null);
    }
}
