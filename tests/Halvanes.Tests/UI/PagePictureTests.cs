using System.Linq;
using System.Numerics;
using Facebook;
using KVO;

namespace Halvanes.Tests;

/// <summary>Each page as it looks, and whether it fits into windows of all shapes.</summary>
public sealed class PagePictureTests
{
    private const string GAME = "<Object><GameLoader/><Object fill=\"Both\"><Canvas order=\"-1\"/><Backdrop/></Object></Object>";

    private static readonly Dictionary<string, Action<HeadlessGame>> PAGES = new()
    {
        ["hud"] = game =>
        {
            PlayerManager.SetActivedBooster(PlayerManager.Booster.Shield);
            UIHud hud = Open<UIHud>(game);
            hud.m_weaponBar.Object.SetActive(true);
            hud.m_pickupButton.Object.SetActive(true);
            game.Step(90);
        },
        ["hud-hat"] = game =>
        {
            PlayerManager.SetActivedBooster(PlayerManager.Booster.Shield);
            UserStorageHandler.Instance.GetPlayerData().GetCharacterData(-1).m_hatSkin = 10;
            Open<UIHud>(game);
            game.Step(90);
        },
        ["more-turns"] = game => UIHandler.I!.GotoMenu(typeof(UIGetMoreTurn)),
        ["hud-touched"] = game =>
        {
            PlayerManager.SetActivedBooster(PlayerManager.Booster.Shield);
            UIHud hud = Open<UIHud>(game);
            hud.SetupUIStoryGame();
            game.Step();
            hud.m_diamondMoveHelper!.SetParentStatus(false);
            game.Touch(new Vector2(400f, 400f));
            game.Step(90);
            hud.OnHurt();
            hud.MoveRightButton.OnFakeDown();
            game.Step(4);
        },
        ["message"] = game => UIMessageBox.Ask("QUIT_GAME", "QUIT_GAME_DESC", UIMessageBox.instance!, ""),
        ["message-one"] = game => UIMessageBox.Tell("NO_VIDEO_ADS", "NO_VIDEO_ADS_DES"),
        ["notice"] = game => UIInformPage.instance!.ShowText(theLocalizer.GetText("MENU_BOOSTER_LOCKED_CONTENT"), false, false),
        ["pause"] = game =>
        {
            UIHandler.I!.GotoMenu(typeof(UIPausePage));
            UIHandler.I.GetMenu<UIPausePage>()!.m_txtLevelInfo.Text = new LevelInfo(0, 0, 2).GetTitle();
            game.Step(60);
        },
        ["pause-missions"] = game =>
        {
            GiveMissions();
            UIHandler.I!.GotoMenu(typeof(UIPausePage));
            game.Step(60);
            game.Click("MissionButton");
            game.Step(60);
        },
        ["revive"] = game =>
        {
            UserStorageHandler.Instance.GetPlayerData().GetCharacterData(-1).m_hatSkin = 10;
            Open<UIRevivePage>(game);
        },
        ["reward"] = game => UIReward.I!.ShowReward(theLocalizer.GetText("MENU_DAILY_RANK_REWARD_TITLE"), 500),
        ["upgrade"] = game => OpenUpgrades(UIUpgradePage.TAB.Character),
        ["upgrade-weapons"] = game => OpenUpgrades(UIUpgradePage.TAB.Weapon),
        ["upgrade-helpers"] = game => OpenUpgrades(UIUpgradePage.TAB.Skill),
        ["hats"] = game => OpenHats(game, 9),
        ["calendar"] = game => OpenCalendar(game, 2),
        ["calendar-wait"] = game =>
        {
            OpenCalendar(game, 6);
            game.Step(30);
            game.Click("ClaimButton");
            game.Step(90);
            game.Click("PanelReward_ButtonContinue");
            game.Step(60);
            game.Click("PanelReward_ButtonContinue");
        },
        ["diamonds"] = game =>
        {
            foreach (int map in (int[])[0, 1, 3]) UserStorageHandler.Instance.SetDiamondOwned(map);
            Open<UIDiamondCollectPage>(game);
        },
        ["credits"] = game => Open<UICreditPage>(game),
        ["rate"] = game => UIHandler.I!.GotoMenu(typeof(UIRateUsPage)),
        ["shop"] = game => UIHandler.I!.GotoMenu(typeof(UIShopPage)),
        ["keys"] = game =>
        {
            UserStorageHandler.Instance.GetKeyData().RemoveKeys(GameDef.MAX_KEYS);
            Open<UIStaminaPage>(game);
        },
        ["login"] = game => UIHandler.I!.GetMenu<UILoginPage>()!.Ask(_ => { }),
        ["letters"] = game =>
        {
            List<RequestMessage> letters = FacebookManager.Instance.GetPendingRequestMessage();
            letters.Add(new() { fromName = "Coin Half", message = "FB_ASK_LIFE", data = "I was one jump away. One." });
            letters.Add(new() { fromName = "Keeper Hedge", message = "FB_SEND_COINS", data = "Do not spend it all on hats." });
            Open<UIFacbookMessage>(game);
        },
        ["letter"] = game => Open<UIFBTypeMessagePage>(game).AskLife(),
        ["papers"] = game => Open<UIUpdatingPage>(game),
        ["arena"] = game =>
        {
            Open<UIArenaPage>(game);
            IGetLeaderboardResult board = Open<UILeaderboardPage>(game);
            PlayfabBackendHandler.Instance.m_getLeaderboardListeners.Clear();
            board.OnLeaderboarResult(new([new("a", "Coin Half", "", 0, 52), new("", "Hedge Keeper", "", 1, 37), new("b", "", "Nobody Else", 2, 8)], default));
        },
        ["coupons"] = game => UIHandler.I!.GetMenu<UITovraPage>()!.OpenTovraUI(),
        ["missions"] = game =>
        {
            GiveMissions();
            Slots[1].IsFinished = false;
            UIHandler.I!.GotoMenu(typeof(MissionBar));
        },
        ["missions-reward"] = game =>
        {
            GiveMissions();
            MissionHandler.I.GetMissionData().m_currStar = 2;
            MissionHandler.I.GetMissionData().m_level = 2;
            UIHandler.I!.GotoMenu(typeof(MissionBar));
            game.StepUntil(() => game.Shows("BoosterReward"), 20f);
        },
        ["mission-note"] = game =>
        {
            GiveMissions();
            UIHandler.I!.Enable(typeof(MissionNotifi), true);
            game.Step(100);
        },
        ["mission-done"] = game =>
        {
            GiveMissions();
            UIHandler.I!.GetMenu<MissionComplete>()!.ShowMission(Slots[1]);
            game.Step(100);
        },
        ["coach"] = game => UITutorialHandler.Instance.ShowDialog(theLocalizer.GetText("TUT_HAT_POINTER"), UITutorialHandler.SHOW.AUTO, game.World.Create("Far away")),
        ["lose"] = game => UIHandler.I!.GotoMenu(typeof(UILosePage)),
        ["banner"] = game =>
        {
            game.World.Content.Template("TextPopups")!.Create().Get<TextPopupHandler>()!.m_textNotifi.ShowText(default, "MENU_FIGHT");
            game.Step(40);
        },
    };

    [TestCaseSource(nameof(Names))]
    public void APageLooksAsDrawn(string page)
    {
        using HeadlessGame game = Open(page);
        Assert.That(game.Picture().DifferenceTo($"page-{page}"), Is.Null);
    }

    /// <summary>No text and no button is cut off, and no button lies on another one.</summary>
    [TestCase(1280, 720)]
    [TestCase(1920, 1080)]
    [TestCase(1136, 852)]
    [TestCase(1493, 640)]
    [TestCase(800, 1200)]
    public void EveryPageFitsIntoTheWindow(int width, int height)
    {
        foreach (string page in Names)
        {
            using HeadlessGame game = Open(page, width, height);
            Bounds screen = new(Vector2.Zero, game.World.Screen.CanvasSize);
            List<Label> labels = [];
            game.World.FindAll(labels);
            foreach (Label label in labels.Where(label => label.Text.Length > 0 && IsOnPage(label)))
            {
                Vector2 half = label.Wrap ? BoxOf(label.Object).Size / 2f : label.Measured / 2f;
                Vector2 middle = BoxOf(label.Object).Min + BoxOf(label.Object).Size / 2f;
                if (label.Align == Align.Left) middle.X = BoxOf(label.Object).Min.X + half.X;
                if (label.Align == Align.Right) middle.X = BoxOf(label.Object).Max.X - half.X;
                Assert.That(screen.Contains(middle - half) && screen.Contains(middle + half), Is.True, $"{page}: \"{label.Text}\" is cut off");
            }

            List<Button> buttons = [];
            game.World.FindAll(buttons);
            buttons.RemoveAll(button => !IsOnPage(button) || BoxOf(button.Object).Size.X >= screen.Size.X);
            foreach (Button button in buttons)
            {
                Bounds box = BoxOf(button.Object);
                Assert.That(screen.Contains(box.Min) && screen.Contains(box.Max), Is.True, $"{page}: {button.Object.Name} is cut off");
                Button? under = buttons.Find(other => other != button && BoxOf(other.Object).Touches(box));
                Assert.That(under.Exists(), Is.False, $"{page}: {button.Object.Name} lies on {under?.Object.Name}");
            }
        }
    }

    /// <summary>The scores of a real run that has missed the diamond.</summary>
    [Test]
    public void TheScoresLookAsDrawn()
    {
        using HeadlessGame game = HeadlessGame.OpenLevel("1-3");
        game.StepUntil(() => game.Find<UIHud>()?.IsEnabled() == true);
        game.StepUntil(() => UIHandler.I!.IsMenuEnabled(typeof(MissionNotifi)));
        UIHandler.I!.Show(typeof(MissionNotifi), false);    // a run that lasts has forgotten it
        Level level = game.Find<Level>()!;
        (level.m_stats.m_amountEnemiesKill, level.m_stats.m_enemiesMax) = (18, 24);
        (level.m_stats.m_amountObjSmash, level.m_stats.m_objSmashMax) = (8, 8);
        (level.m_stats.m_amountAreaSecret, level.m_stats.m_areaSecretMax) = (2, 2);
        level.m_stats.UpdateTotalScore();
        level.m_uiWinPage!.Enable(true);
        level.m_uiWinPage.ShowPanelCountScore();
        game.StepUntil(() => game.Shows("ContinuteButton"));
        game.Step(30);
        Assert.That(game.Picture().DifferenceTo("page-scores"), Is.Null);
    }

    internal static IEnumerable<string> Names => PAGES.Keys;
    private static MissionDesc[] Slots => MissionHandler.I.GetMissionData().m_desc;

    private static void GiveMissions()
    {
        Slots[0] = new MissionDesc(Mission.TYPE.USE_WEAPON_X_KILL_X_ENEMIES) { ID_WEAPON = WeaponType.Disc, VALUE = 10f, CurrentValue = 7f, ONE_GAME = false };
        Slots[1] = new MissionDesc(Mission.TYPE.WIN_BOSS_X_WITHOUT_REVIVE) { ID_BOSS = BossType.EthereumFinalBoss, CurrentValue = 1f, IsFinished = true, STAR = 3, ONE_GAME = false };
        Slots[2] = new MissionDesc(Mission.TYPE.COLLECT_X_COINS) { VALUE = 300f, CurrentValue = 126f, STAR = 2 };
    }

    internal static HeadlessGame Open(string page, int width = 1136, int height = 640)
    {
        HeadlessGame game = HeadlessGame.OpenObjects(GAME);
        game.Resize(width, height);
        game.Step();
        PAGES[page](game);
        if (page is not ("hud" or "hud-hat" or "hud-touched" or "banner" or "mission-note" or "mission-done")) game.Step(120);
        return game;
    }

    /// <summary>What a scroll holds is cut off by it.</summary>
    private static bool IsOnPage(Component component) => component.Object.GetAbove<Canvas>() is not null && component.Object.GetAbove<Scroll>() is null;

    private static Bounds BoxOf(SceneObject element)
    {
        Bounds box = element.Get<Area>()?.Box ?? default;
        Vector3 min = element.ToWorld(new Vector3(box.Min, 0f)), max = element.ToWorld(new Vector3(box.Max, 0f));
        return new Bounds(new Vector2(min.X, min.Y), new Vector2(max.X, max.Y));
    }

    private static void OpenUpgrades(UIUpgradePage.TAB tab)
    {
        UserStorageHandler.Instance.AddCoins(700, false);
        UIHandler.I!.GetMenu<UIUpgradePage>()!.m_tab = tab;
        UIHandler.I.GotoMenu(typeof(UIUpgradePage));
    }

    /// <summary>He owns three, wears the second, and has tried on another one.</summary>
    private static void OpenHats(HeadlessGame game, int hat)
    {
        UserStorageHandler.Instance.AddCoins(1284, false);
        foreach (int owned in (int[])[1, 2, 6]) UserStorageHandler.Instance.SetHatOwned(owned);
        UserStorageHandler.Instance.GetPlayerData().GetCharacterData(-1).m_hatSkin = 2;
        OpenUpgrades(UIUpgradePage.TAB.Character);
        UIHandler.I!.GotoMenu(typeof(UISkinPage));
        game.Step(60);
        game.Click($"HatNodeButton{hat}");
    }

    private static void OpenCalendar(HeadlessGame game, int day)
    {
        DailyRewardSaveData data = UserStorageHandler.Instance.GetDailyRewardData();
        (data.m_daySave, data.m_dayReciveCurrent, data.m_dailyAvailableRecive) = (DateText.Write(game.Now.AddDays(-1)), day - 1, false);
        UIHandler.I!.GotoMenu(typeof(UIDailyRewardPage));
    }

    private static T Open<T>(HeadlessGame game) where T : UIPage
    {
        T page = game.World.Content.Template(typeof(T).Name)!.Create().Get<T>()!;
        page.Enable(true);
        game.Step();
        return page;
    }
}
