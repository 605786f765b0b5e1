using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Areas, buttons and scrolls, as fingers find them.</summary>
public sealed class PageTests
{
    private HeadlessGame m_game = null!;
    private SceneObject m_page = null!;

    [SetUp]
    public void OpenPage()
    {
        m_game = new HeadlessGame();
        m_page = m_game.World.Create("page");
        m_page.Add<Area>().Fill = Fill.Both;
        m_page.Add<Canvas>();
    }

    [TearDown]
    public void CloseGame() => m_game.Dispose();

    // A panel that leaves 100 free on each side; on its upper right corner a button, with an icon in the button's lower left one.
    [TestCase(1136, 640, 1036f, 540f, 1011f, 520f)]
    [TestCase(2272, 1280, 1036f, 540f, 1011f, 520f)]    // the same on a finer screen
    [TestCase(1280, 640, 1180f, 540f, 1155f, 520f)]     // a wider window shows more
    public void ElementsHangOnTheirParents(int width, int height, float x, float y, float iconX, float iconY)
    {
        SceneObject panel = Add(m_page, "panel", new Vector2(200f, 200f));
        panel.Get<Area>()!.Fill = Fill.Both;
        SceneObject button = Add(panel, "button", new Vector2(50f, 40f));
        button.Get<Area>()!.Anchor = Vector2.One;
        SceneObject icon = Add(button, "icon", new Vector2(10f));
        icon.Get<Area>()!.Anchor = Vector2.Zero;
        Assert.That(icon.Position, Is.EqualTo(new Vector3(1011f, 520f, 0f)));

        m_game.Resize(width, height);
        Assert.That(button.Position, Is.EqualTo(new Vector3(x, y, 0f)));
        Assert.That(icon.Position, Is.EqualTo(new Vector3(iconX, iconY, 0f)));
        Vector2 pixel = new Vector2(iconX, iconY) * height / 640f;
        Assert.That(icon.Get<Area>()!.Contains(pixel + new Vector2(4f)), Is.True);
        Assert.That(icon.Get<Area>()!.Contains(pixel + new Vector2(11f)), Is.False);
    }

    [Test]
    public void AMovedElementKeepsItsPlaceOrItsDistance()
    {
        SceneObject left = Add(m_page, "left", new Vector2(100f)), right = Add(m_page, "right", new Vector2(300f));
        left.Get<Area>()!.At = new Vector2(-200f, 0f);
        right.Get<Area>()!.At = new Vector2(200f, 0f);
        SceneObject token = Add(left, "token", new Vector2(10f));
        token.Get<Area>()!.Anchor = Vector2.Zero;
        token.SetParent(right);
        Assert.That(token.Position, Is.EqualTo(new Vector3(318f, 270f, 0f)));
        token.SetParent(left, stay: false);
        token.Get<Area>()!.At = new Vector2(7f, 0f);
        token.SetParent(right, stay: false);
        Assert.That(token.Position, Is.EqualTo(new Vector3(768f - 150f + 7f, 320f - 150f, 0f)));
    }

    [Test]
    public void APressOnALabelClicksTheButtonAroundIt()
    {
        Button button = AddButton(m_page, "button", new Vector2(200f, 80f));
        SceneObject label = Add(button.Object, "label", new Vector2(100f, 30f));
        label.Add<Label>().TakesTouches = true;
        int clicks = 0;
        button.Clicked += _ => clicks++;
        m_game.Step();

        Touch(568, 320, 568, 320);
        Assert.That((clicks, m_game.World.Input.Selected), Is.EqualTo((1, button.Object)));
        Touch(568, 320, 480, 290);    // pressed on the label, released on the button beside it
        Assert.That(clicks, Is.EqualTo(2));
        Touch(568, 320, 10, 10);      // released beside the button
        Assert.That(clicks, Is.EqualTo(2));
        button.Interactable = false;
        Touch(568, 320, 568, 320);
        Assert.That(clicks, Is.EqualTo(2));
        Touch(10, 10, 10, 10);
        Assert.That(m_game.World.Input.Selected.Exists(), Is.False);
    }

    [Test]
    public void ACallFromContentSurvivesAndAGroupTakesItsButtonsOutOfReach()
    {
        CallTarget target = m_page.Add<CallTarget>();
        Button button = AddButton(m_page, "button", new Vector2(200f, 80f));
        button.Call = "CallTarget.OnPauseButtonClicked";
        button.Clicked += _ => Assert.Fail("It was cleared.");
        button.ClearClicked();
        m_game.Step();
        Touch(568, 320, 568, 320);
        Assert.That(target.Calls, Is.EqualTo(1));

        m_page.Add<Group>().TakesTouches = false;
        m_game.Step();
        Touch(568, 320, 568, 320);
        Assert.That(target.Calls, Is.EqualTo(1));
    }

    [Test]
    public void AReleaseReachesAButtonThatWasHiddenWhilePressed()
    {
        Button button = AddButton(m_page, "right", new Vector2(100f));
        Holder holder = button.Object.Add<Holder>();
        button.Clicked += _ => Assert.Fail("Nobody can click what is hidden.");
        m_game.Step();
        m_game.Point(new Vector2(568f, 320f), true, 1);
        m_game.Point(new Vector2(10f, 10f), true, 2);    // another finger elsewhere
        m_game.Step();
        Assert.That(holder.IsHeld, Is.True);
        m_page.SetActive(false);
        m_game.Step();
        m_game.Point(new Vector2(10f, 10f), false, 2);
        m_game.Step();
        Assert.That(holder.IsHeld, Is.True);
        m_game.Point(new Vector2(568f, 320f), false, 1);
        m_game.Step();
        Assert.That(holder.IsHeld, Is.False);
    }

    [Test]
    public void AButtonInTheWorldIsClickedWhereTheCameraShowsIt()
    {
        Camera camera = m_game.World.Create("camera").Add<Camera>();
        camera.Object.Position = new Vector3(0f, 0f, -10f);
        SceneObject item = m_game.World.Create("item");
        item.Position = new Vector3(5f, 1f, 0f);
        item.Add<Picture>().Sprite = m_game.World.Content.Sprite("ui/icon-coin");    // 0.6 units wide
        Button button = item.Add<Button>();
        int clicks = 0;
        button.Clicked += _ => clicks++;
        m_game.Step();
        Vector2 pixel = camera.ToScreen(item.Position);
        Touch(pixel.X, pixel.Y, pixel.X, pixel.Y);
        Touch(pixel.X + 30f, pixel.Y, pixel.X + 30f, pixel.Y);
        Assert.That(clicks, Is.EqualTo(1));
    }

    [Test]
    public void AScrollSnapsToPagesAndItsButtonsAreNotClickedByADrag()
    {
        SceneObject window = Add(m_page, "window", new Vector2(300f, 100f));
        SceneObject strip = Add(window, "strip", new Vector2(900f, 100f));
        Button button = AddButton(strip, "button", new Vector2(900f, 100f));
        button.Clicked += _ => Assert.Fail("It was dragged.");
        Scroll scroll = window.Add<Scroll>();
        scroll.PageWidth = 300f;
        List<int> pages = [];
        scroll.PageChanged += () => pages.Add(scroll.Page);
        m_game.Step(2);
        Assert.That((scroll.Position, strip.Position.X), Is.EqualTo((0f, 568f + 300f)));

        Drag(568f, 440f, 40);    // slowly, less than half a page
        m_game.Step(60);
        Assert.That((scroll.Page, scroll.Position), Is.EqualTo((0, 0f)));
        Drag(568f, 440f, 4);     // the same way, but flicked
        m_game.Step(60);
        Assert.That((scroll.Page, scroll.Position), Is.EqualTo((1, 0.5f)));
        m_game.Turn(-1f);
        m_game.Step(60);
        Assert.That(strip.Position.X, Is.EqualTo(568f - 300f));
        Assert.That(string.Join(" ", pages), Is.EqualTo("1 2"));
    }

    [Test]
    public void ArrowKeysChooseAButtonOfTheTopmostPage()
    {
        m_page.Add<Steering>();
        SceneObject box = m_game.World.Create("box");
        box.Add<Canvas>().Order = 1;
        box.Add<Steering>();
        AddButton(box, "dark", new Vector2(1136f, 640f));
        string clicked = "";
        foreach ((SceneObject page, string name, float x, float y) in ((SceneObject, string, float, float)[])
            [(m_page, "under", 0f, 0f), (box, "yes", -100f, 0f), (box, "no", 100f, 10f), (box, "close", 150f, 150f)])
        {
            Button button = AddButton(page, name, new Vector2(100f, 50f));
            button.Object.Get<Area>()!.At = new Vector2(x, y);
            button.Clicked += button => clicked += button.Object.Name + " ";
        }
        m_game.Step();
        m_game.Press(Key.Enter);    // nothing is chosen yet
        foreach (Key key in (ReadOnlySpan<Key>)[Key.Down, Key.Enter, Key.Left, Key.Enter, Key.Left, Key.Enter, Key.Right, Key.Space]) m_game.Press(key);
        Assert.That(clicked, Is.EqualTo("close no yes no "));
        box.SetActive(false);
        m_game.Step();
        m_game.Press(Key.Up);
        m_game.Press(Key.Enter);
        Assert.That(clicked, Is.EqualTo("close no yes no under "));

        box.SetActive(true);
        box.Get<Steering>()!.Main = [box.Find("yes")!.Get<Button>()!];
        m_game.Step();
        m_game.Press(Key.Enter);    // straight on
        Assert.That(clicked, Does.EndWith("under yes "));
        m_game.Press(Key.Space);
        Assert.That(clicked, Does.EndWith("under yes "), "that is for what he has chosen");

        Button dark = box.Find("dark")!.Get<Button>()!;
        dark.Clicked += _ => clicked += "anywhere ";
        box.Get<Steering>()!.Main = [dark];
        m_game.Press(Key.Space);
        Assert.That(clicked, Does.EndWith("anywhere "));
    }

    private static SceneObject Add(SceneObject parent, string name, Vector2 size)
    {
        SceneObject made = World.Current.Create(name, parent);
        made.Add<Area>().Size = size;
        return made;
    }

    private static Button AddButton(SceneObject parent, string name, Vector2 size)
    {
        SceneObject made = Add(parent, name, size);
        made.Add<Picture>();
        return made.Add<Button>();
    }

    /// <summary>With the mouse, within one step.</summary>
    private void Touch(float fromX, float fromY, float toX, float toY)
    {
        m_game.Point(new Vector2(fromX, fromY), true);
        m_game.Point(new Vector2(toX, toY), false);
        m_game.Step();
    }

    private void Drag(float from, float to, int steps)
    {
        for (int i = 0; i <= steps; i++)
        {
            m_game.Point(new Vector2(float.Lerp(from, to, (float)i / steps), 320f), true);
            m_game.Step();
        }
        m_game.Point(new Vector2(to, 320f), false);
        m_game.Step();
    }

    private sealed class CallTarget : Component
    {
        public int Calls { get; private set; }

        private void OnPauseButtonClicked() => Calls++;
    }

    private sealed class Holder : Component, ITouched
    {
        public bool IsHeld { get; private set; }

        void ITouched.OnPressed(Pointer pointer) => IsHeld = true;
        void ITouched.OnReleased(Pointer pointer) => IsHeld = false;
        void ITouched.OnLeft(Pointer pointer) { }
    }
}
