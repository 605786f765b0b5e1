using System.Linq;
using System.Numerics;

namespace Halvanes.Tests;

/// <summary>The menus with arrows, Enter and Escape alone.</summary>
public sealed class KeyTests
{
    private static readonly Key[] ARROWS = [Key.Left, Key.Right, Key.Up, Key.Down];

    /// <summary>And Escape leads away.</summary>
    [Test]
    public void ArrowKeysReachEveryButton([ValueSource(typeof(PagePictureTests), nameof(PagePictureTests.Names))] string page)
    {
        using HeadlessGame game = PagePictureTests.Open(page);
        Walk(game);
        if (UIHandler.I!.ActivedMenus is not [var top, ..] || !top.IsModalUI()) return;    // it lies over play
        game.StepUntil(() =>
        {
            game.Step(60);
            game.Press(Key.Escape);    // at first it may only fold something
            return !UIHandler.I.ActivedMenus.Contains(top);
        });
    }

    /// <summary>Where several pages lie beside each other.</summary>
    [TestCase("HomeScene", "")]
    [TestCase("HomeScene", "SettingsButton")]
    [TestCase("HomeScene", "ButtonOpenCloseTab")]
    [TestCase("Stage001Scene", "")]
    [TestCase("Stage001Scene", "Location1-1")]
    public void ArrowKeysReachEveryButtonOfAScene(string scene, string click)
    {
        using HeadlessGame game = HeadlessGame.Open(scene, store =>
        {
            MapTests.Win(store, new LevelInfo(0, 0, 0), new LevelInfo(0, 0, 1));
            store.GetDailyRewardData().m_daySave = DateText.Today();
            MapHandler.NEW_UNLOCK = false;
        });
        game.Step(120);
        if (click.Length > 0) game.Click(click);
        game.Step(120);
        Walk(game);
    }

    /// <summary>Also where he could have typed: the field must not keep his keys.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void TheChoiceGoesBackToWhereItWas(bool types)
    {
        using HeadlessGame game = HeadlessGame.Open("HomeScene", MapTests.AsKnown);
        game.Step(120);
        game.Press(Key.Right);
        game.Press(Key.Right);
        Button chosen = game.World.Input.Chosen!;
        UIPage page = types ? UIHandler.I!.GetMenu<UILoginPage>()! : UIMessageBox.instance!;
        if (types) UIHandler.I!.GetMenu<UILoginPage>()!.Ask(_ => { });
        else UIMessageBox.Ask("QUIT_GAME", "QUIT_GAME_DESC", page, "");
        game.Step(60);
        game.Press(types ? Key.Tab : Key.Right);
        game.Press(types ? Key.Tab : Key.Right);
        game.Press(Key.Escape);
        Assert.That(page.IsEnabled(), Is.False);
        game.Step(2);
        Assert.That(game.World.Input.Chosen, Is.SameAs(chosen));
        game.Press(Key.Left);
        Assert.That(game.World.Input.Chosen?.Object.Name, Is.EqualTo("PlayButtonStory"));
    }

    /// <summary>On the map left and right are the hero's; up and down lead to the buttons around him and back.</summary>
    [Test]
    public void TheMapHasAWayToItsButtons()
    {
        using HeadlessGame game = HeadlessGame.Open("Stage001Scene", store => MapTests.Win(store, new LevelInfo(0, 0, 0), new LevelInfo(0, 0, 1)));
        MapHandler.NEW_UNLOCK = false;
        game.Step(120);
        game.Press(Key.Down);
        Assert.That(game.World.Input.Chosen?.Object.Name, Is.EqualTo("InfoButton"));
        game.Press(Key.Up);
        Assert.That(game.World.Input.Chosen, Is.Null);
        game.Press(Key.Enter);
        game.StepUntil(() => game.Shows("PlayButton"));
    }

    /// <summary>Goes every way from every button, and compares with what the mouse can press.</summary>
    internal static void Walk(HeadlessGame game)
    {
        List<Button> buttons = [];
        game.World.FindAll(buttons);
        List<Button> unseen = buttons.FindAll(button => !game.Shows(button.Object.Name));
        HashSet<Button> reached = [];
        Queue<Button?> next = new([null]);
        while (next.TryDequeue(out Button? from))
        {
            foreach (Key key in ARROWS)
            {
                game.World.Input.Chosen = from;
                game.Press(key);
                if (game.World.Input.Chosen is { } found && reached.Add(found)) next.Enqueue(found);
            }
        }
        if (reached.Count > 0) Assert.That(buttons.Where(button => !reached.Contains(button) && button is { Interactable: true, PointersOnly: false } && IsClickable(game, button.Object)).Select(NameOf), Is.Empty);
        Assert.That(reached.Intersect(unseen).Select(NameOf), Is.Empty, "nobody sees them");
    }

    /// <summary>The first one leads to a page where Enter pays. He hasn't seen it yet.</summary>
    [TestCase("PlayerUpgradeButton", "ViewButton")]
    [TestCase]
    public void ASecondEnterPaysNothing(params string[] clicks)
    {
        using HeadlessGame game = HeadlessGame.Open("Stage001Scene", static store =>
        {
            MapTests.Win(store, new LevelInfo(0, 0, 0), new LevelInfo(0, 0, 1));
            MapHandler.NEW_UNLOCK = false;
            store.AddCoins(1000, false);
            store.RemoveKeys(GameDef.MAX_KEYS, true);
        });
        game.Step(60);
        foreach (string button in clicks)
        {
            game.Click(button);
            game.Step(60);
        }
        game.Press(Key.Enter);
        game.Step(9);
        game.Press(Key.Enter);
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.EqualTo(1000));
    }

    private static string NameOf(Button button) => button.Object.Name;

    private static bool IsClickable(HeadlessGame game, SceneObject button)
    {
        Vector2 canvas = game.World.Screen.CanvasSize;
        if (button.Get<Area>() is not { } area || area.Extent.X > 0.9f * canvas.X) return false;
        Vector3 middle = button.ToWorld(new Vector3((area.Box.Min + area.Box.Max) / 2f, 0f));
        Vector2 place = new(middle.X, middle.Y);
        return place == Vector2.Clamp(place, Vector2.Zero, canvas) && game.Under(place * game.World.Screen.Size / canvas) == button;
    }
}
