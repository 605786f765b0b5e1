using System.Linq;
using System.Numerics;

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
        ["revive"] = game => Open<UIRevivePage>(game),
        ["reward"] = game => UIReward.I!.ShowReward(theLocalizer.GetText("MENU_DAILY_RANK_REWARD_TITLE"), 500),
        ["upgrade"] = game => OpenUpgrades(UIUpgradePage.TAB.Character),
        ["upgrade-weapons"] = game => OpenUpgrades(UIUpgradePage.TAB.Weapon),
        ["upgrade-helpers"] = game => OpenUpgrades(UIUpgradePage.TAB.Skill),
        ["shop"] = game => UIHandler.I!.GotoMenu(typeof(UIShopPage)),
        ["keys"] = game =>
        {
            UserStorageHandler.Instance.GetKeyData().RemoveKeys(GameDef.MAX_KEYS);
            Open<UIStaminaPage>(game);
        },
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

    /// <summary>The scores of a real run.</summary>
    [Test]
    public void TheScoresLookAsDrawn()
    {
        using HeadlessGame game = HeadlessGame.OpenLevel("1-1");
        game.StepUntil(() => game.Find<UIHud>()?.IsEnabled() == true);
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

    private static IEnumerable<string> Names => PAGES.Keys;

    private static HeadlessGame Open(string page, int width = 1136, int height = 640)
    {
        HeadlessGame game = HeadlessGame.OpenObjects(GAME);
        game.Resize(width, height);
        game.Step();
        PAGES[page](game);
        if (page is not ("hud" or "hud-touched" or "banner")) game.Step(120);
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

    private static T Open<T>(HeadlessGame game) where T : UIPage
    {
        T page = game.World.Content.Template(typeof(T).Name)!.Create().Get<T>()!;
        page.Enable(true);
        game.Step();
        return page;
    }
}
