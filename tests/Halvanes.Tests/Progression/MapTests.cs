using System.Linq;

namespace Halvanes.Tests;

/// <summary>The world map.</summary>
public sealed class MapTests
{
    // New ones each time: the game goes on from the level that was selected by changing it.
    private static LevelInfo FIRST => new(0, 0, 0);
    private static LevelInfo SECOND => new(0, 0, 1);
    private static LevelInfo THIRD => new(0, 0, 2);

    [Test]
    public void ANewPlayerGoesFromHomeToTheFirstLevel()
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", AsKnown);
        game.Click("PlayButtonStory");
        game.StepUntil(() => game.World.Scenes.Active == "Stage001Scene");
        Assert.That(OpenLevels(game), Is.EqualTo(["1-1"]));
        game.Click("Location1-1");
        game.StepUntil(() => game.Sees("LOC_1_1_DESC"));
        Assert.That(game.Sees("--"), "nobody has played it");
        game.Step(20);
        game.Press(Key.Escape);
        game.StepUntil(() => !game.Shows("Card"));

        game.Press(Key.Enter);
        game.StepUntil(() => game.Sees("LOC_1_1_DESC"));
        game.Click("PlayButton");
        game.StepUntil(() => game.World.Scenes.Active == "LoadLevelMap01Scene");
        Assert.That(UserStorageHandler.Instance.GetKeyData().m_uKeys, Is.EqualTo(4));
        Assert.That(LoadDataForLevel.m_levelSelected.IsSame(FIRST));
        Assert.That(game.Find<UIComboPreviewVUZ>().Exists(), "he shows a move while the level is read");
        game.Reopen();
        Assert.That(UserStorageHandler.Instance.GetKeyData().m_uKeys, Is.EqualTo(4), "a second start finds the same");
    }

    [Test]
    public void AWinOpensTheNextLevelAndTheHeroWalksThere()
    {
        using HeadlessGame game = HeadlessGame.Open("Stage001Scene", store => Win(store, FIRST, SECOND));
        Assert.That(OpenLevels(game), Is.EqualTo(["1-1", "1-2", "1-3"]));
        game.StepUntil(() => game.Sees("LOC_1_3_DESC"));
        Assert.That(LoadDataForLevel.m_levelSelected.IsSame(THIRD));
        Assert.That(MapHandler.NEW_UNLOCK, Is.False);
    }

    /// <summary>It stands there for three seconds; nobody waits for it.</summary>
    [Test]
    public void AFinishedMissionDoesntCoverTheMap()
    {
        using HeadlessGame game = HeadlessGame.Open("Stage001Scene", store =>
        {
            Win(store, FIRST, SECOND);
            MapHandler.NEW_UNLOCK = false;
        });
        game.Step(90);
        UIHandler.I!.GetMenu<MissionComplete>()!.ShowMission(MissionHandler.I.GetMissionData().m_desc[0]);
        game.Step(30);
        Assert.That(game.Shows("HomeButton"));
    }

    /// <summary>The new map counts from its own edge; he must not appear a screen away.</summary>
    [Test]
    public void TheHeroWalksStraightFromMapToMap()
    {
        using HeadlessGame game = HeadlessGame.Open("Stage001Scene", store => Win(store, [.. Enumerable.Range(0, 8).Select(level => new LevelInfo(0, 0, level))]));
        SceneObject hero = game.Find<AvataMap>()!.Object;
        float last = hero.Position.X, strip = game.Find<UIMapPage>()!.Object.Find("MapHolder")!.Position.X;
        Assert.That(last - strip, Is.EqualTo(950f).Within(1f), "on 1-8");
        game.StepUntil(() =>
        {
            Assert.That(hero.Position.X, Is.InRange(last, last + 50f));
            last = hero.Position.X;
            return game.Sees("LOC_2_1_DESC");
        });
        Assert.That(last - strip, Is.EqualTo(1136f + 110f).Within(1f));
    }

    /// <summary>The card of the new level waits until he has seen where his coins can go. A stronger move and a new one have a prompt each.</summary>
    [TestCase("MENU_FORCE_UPGRADE_CONTENT", 0)]
    [TestCase("MENU_FORCE_UNLOCK_CONTENT", -1)]
    public void TheFirstSavingsLeadToTheUpgradesOnce(string text, int level)
    {
        using HeadlessGame game = HeadlessGame.Open("Stage001Scene", store =>
        {
            Win(store, FIRST, SECOND);
            (store.GetPlayerData().m_forceUpgrade, store.GetPlayerData().m_forceUnlock) = (level < 0, level >= 0);
            store.AddCoins(10_000, false);
        });
        game.StepUntil(() => game.Sees(text));
        game.Step(180);
        Assert.That((game.Sees(text), UIHandler.I!.GetMenu<UIUpgradePage>()!.m_playerSkillList.GetSkillSelected()!.m_lvl), Is.EqualTo((true, level)));
        game.Press(Key.Enter);
        game.Step(60);
        game.Press(Key.Enter);
        game.StepUntil(() => game.Sees("LOC_1_3_DESC"));
        Assert.That(UserStorageHandler.Instance.GetPlayerData().m_uCoins, Is.GreaterThanOrEqualTo(10_000), "who presses Enter to get on buys nothing");
        game.Reopen();
        game.Step(60);
        Assert.That(game.Sees(text), Is.False);
    }

    /// <summary>A beginner has enough to learn. With his second win all that has waited comes, one after the other.</summary>
    [TestCase(1)]
    [TestCase(2)]
    public void NothingAsksBeforeTheSecondWin(int wins)
    {
        using HeadlessGame game = HeadlessGame.Open("Stage001Scene", store =>
        {
            Win(store, wins == 1 ? [FIRST] : [FIRST, SECOND]);
            store.GetPlayerData().m_forceUpgrade = store.GetPlayerData().m_forceUnlock = false;
            store.AddCoins(10_000, false);
            store.GetMissionData().m_desc[0] = new MissionDesc(Mission.TYPE.KILL_X_ENEMIES) { CurrentValue = 1f, IsFinished = true };
            MissionHandler.HAVE_MISSION_COMPLETE = true;
        });
        if (wins == 1)
        {
            game.StepUntil(() => game.Sees("LOC_1_2_DESC"));
            return;
        }
        game.StepUntil(() => game.Sees("MISSION_LVL_01"));
        game.StepUntil(() => MissionHandler.I.GetCurrentStar() == 1);
        game.StepUntil(() => MissionBar.I!.m_btnBack.Interactable);
        Assert.That(game.Sees("LOC_1_3_DESC") || game.Sees("MENU_FORCE_UPGRADE_CONTENT"), Is.False);
        game.Press(Key.Escape);
        game.StepUntil(() => game.Sees("LOC_1_3_DESC"));
    }

    [Test]
    public void ArrowKeysWalkAndEnterOpensTheCard()
    {
        using HeadlessGame game = HeadlessGame.Open("Stage001Scene", store =>
        {
            Win(store, FIRST);
            MapHandler.NEW_UNLOCK = false;
        });
        game.Step(30);
        game.Press(Key.Left);
        game.Step(60);
        Assert.That(game.Shows("Card"), Is.False, "he only walks");
        game.Press(Key.Enter);
        game.StepUntil(() => game.Sees("LOC_1_1_DESC"));
    }

    [Test]
    public void ALockSaysWhatOpensIt()
    {
        using HeadlessGame game = HeadlessGame.Open("Stage001Scene", store =>
        {
            Win(store, FIRST);
            MapHandler.NEW_UNLOCK = false;
        });
        game.Step(60);
        System.Numerics.Vector3 place = MapHandler.I!.m_locations[4].Object.Position;
        game.Touch(new System.Numerics.Vector2(place.X, place.Y));
        game.StepUntil(() => game.Sees("Win 1-2 first."));
    }

    /// <summary>However the player leaves, the shop's music stays in the shop.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void TheMapHasItsMusicBack(bool byKey)
    {
        using HeadlessGame game = HeadlessGame.Open("Stage001Scene", AsKnown);
        game.Step(30);
        game.Click("PlayerUpgradeButton");
        game.Step(60);
        Assert.That(MusicManager.Instance.m_sCurrentMusic, Does.EndWith("MusicShop"));
        if (byKey) game.Press(Key.Escape);
        else game.Click("BackButton");
        game.Step(60);
        Assert.That((game.Shows("HomeButton"), MusicManager.Instance.m_sCurrentMusic), Is.EqualTo((true, "event:/gameplay/Music/MusicMainMenu")));
    }

    [Test]
    public void WhoeverPlaysStandsOnTheMap()
    {
        using HeadlessGame game = HeadlessGame.Open("Stage001Scene", AsKnown);
        UserStorageHandler.Instance.SetCurrentCharacter((int)CharacterResources.Character.BCH);    // on the page of upgrades
        game.Step(2);
        Assert.That(game.Find<AvataMap>()!.Object.GetBelow<SwitchSkin>()!.m_vuzSkel!.m_skel.Skin, Is.EqualTo("bch"));
    }

    [TestCase(5, false, "MENU_LAST_BALL_DESC")]
    [TestCase(5, true, "MENU_LAST_BALL_DESC")]
    [TestCase(6, false, "LOC_7_1_DESC")]
    public void TheLastDoorWantsSixDiamonds(int diamonds, bool keys, string text)
    {
        using HeadlessGame game = HeadlessGame.Open("Stage001Scene", store =>
        {
            Win(store, [.. Enumerable.Range(0, 48).Select(level => new LevelInfo(0, level / 8, level % 8))]);
            MapHandler.NEW_UNLOCK = false;
            for (int i = 0; i < diamonds; i++) store.SetDiamondOwned(i);
        });
        game.Find<MapHandler>()!.m_scrollRect.Position = 1f;
        if (keys)
        {
            game.Step(30);
            game.Press(Key.Right);
            game.Step(60);
            game.Press(Key.Enter);
        }
        else game.Click("Location7-1");
        game.StepUntil(() => game.Sees(text));
    }

    /// <summary>Behind the last level there is none: its door doesn't open anew, and nobody is asked to go in again.</summary>
    [TestCase(48, true)]
    [TestCase(49, false)]
    public void OnlyANewLevelIsOpened(int won, bool isNew)
    {
        using HeadlessGame game = HeadlessGame.Open("Stage001Scene", store =>
        {
            for (int i = 0; i < 6; i++) store.SetDiamondOwned(i);
            Win(store, [.. Enumerable.Range(0, won).Select(level => new LevelInfo(0, level / 8, level % 8))]);
        });
        game.Step(300);
        Assert.That(game.Sees("LOC_7_1_DESC"), Is.EqualTo(isNew));
    }

    /// <summary>The second chance is taken, then each fifth.</summary>
    [Test]
    public void TheMapAsksNowAndThenForARating()
    {
        using HeadlessGame game = HeadlessGame.Open("Stage001Scene", store =>
        {
            AsKnown(store);
            store.World.Prefs.Set(AppInfo.APP_LINK, "https://example.org/");
        });
        game.Step(30);
        List<int> asked = [];
        for (int chance = 1; chance <= 12; chance++)
        {
            MapHandler.I!.CheckRateUs();
            if (!UIHandler.I!.IsCurrMenu(typeof(UIRateUsPage))) continue;
            asked.Add(chance);
            UIHandler.I.PopMenu();
        }
        Assert.That(asked, Is.EqualTo([2, 7, 12]));
    }

    /// <summary>Where there are accounts, the map says once what they are good for.</summary>
    [Test]
    public void AnAccountIsExplainedOnce()
    {
        using HeadlessGame game = HeadlessGame.Open("Stage001Scene", store =>
        {
            Win(store, FIRST, SECOND, THIRD, new LevelInfo(0, 0, 3));
            MapHandler.NEW_UNLOCK = false;
        });
        game.Step(60);
        Assert.That(game.Sees("TUT_FACEBOOK_LOGIN"), Is.False, "there are none");
        game.Service = new Uri("http://localhost:1/");
        game.StepUntil(() => game.Sees("TUT_FACEBOOK_LOGIN"));
        game.Step(120);
        Assert.That(game.Shows("FBLoginButton"), "it points there");
        game.Press(Key.Space);
        game.StepUntil(() => !game.Sees("TUT_FACEBOOK_LOGIN"));
        game.Reopen();
        game.Service = new Uri("http://localhost:1/");
        game.Step(120);
        Assert.That(game.Sees("TUT_FACEBOOK_LOGIN"), Is.False);
    }

    /// <summary>Without a graphics card it is the painted pixels that cost time; with one, the calls.</summary>
    [TestCase("HomeScene", null, 2.8f)]
    [TestCase("Stage001Scene", null, 3.2f)]
    [TestCase("Stage001Scene", "Location1-2", 4.3f)]
    public void PagesAreQuicklyPainted(string scene, string? click, float screens)
    {
        using HeadlessGame game = HeadlessGame.Open(scene, store =>
        {
            Win(store, FIRST);
            MapHandler.NEW_UNLOCK = false;
        });
        game.Step(60);
        if (click is not null) game.Click(click);
        game.Step(120);
        Assert.That(game.List.FindArea(), Is.LessThan(screens));
        Assert.That(game.List.BatchCount, Is.LessThan(100));
    }

    [TestCase("map", 1136, 640)]
    [TestCase("map-high", 900, 900)]
    [TestCase("map-wide", 1720, 720)]
    [TestCase("card", 1136, 640)]
    [TestCase("card-flag", 1136, 640)]
    [TestCase("card-missions", 1136, 640)]
    [TestCase("card-boosters", 1136, 640)]
    public void PagesLookAsDrawn(string picture, int width, int height)
    {
        using HeadlessGame game = HeadlessGame.Open("Stage001Scene", store =>
        {
            Win(store, FIRST, SECOND, THIRD);
            MapHandler.NEW_UNLOCK = false;
            store.SetDiamondOwned(0);
            store.SaveCheckPoint(0, 0, 2, 1);
            store.GetPlayerData().m_boosters[(int)PlayerManager.Booster.Shield] = 2;
            store.RemoveKeys(1, false);
            store.GetPlayerData().m_showBooster = picture == "card-boosters";    // they have just come
        }, width: width, height: height);
        game.Step(60);
        if (picture.StartsWith("card", StringComparison.Ordinal)) game.Click(picture == "card-flag" ? "Location1-3" : "Location1-2");
        if (picture == "card-missions") game.Click("MissionButton");
        game.Step(120);
        Assert.That(game.Picture().DifferenceTo(picture), Is.Null);
    }

    internal static void AsKnown(UserStorageHandler store)
    {
        PlayerSaveData player = store.GetPlayerData();
        player.m_choiceCharacter = false;
        player.m_forceUpgrade = player.m_forceUnlock = true;
    }

    internal static void Win(UserStorageHandler store, params LevelInfo[] levels)
    {
        AsKnown(store);
        store.GetPlayerData().m_showBooster = store.GetPlayerData().m_showDailyReward = false;
        foreach (LevelInfo level in levels) store.SetLevelFinised(level);
        LoadDataForLevel.m_levelSelected = levels[^1];
    }

    private static string[] OpenLevels(HeadlessGame game) =>
        [.. game.Find<MapHandler>()!.m_locations.Where(location => location.IsUnlock()).Select(location => location.Level)];
}
