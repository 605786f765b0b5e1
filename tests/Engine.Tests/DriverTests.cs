using System.Numerics;

namespace Halvanes.Tests;

/// <summary>A player without eyes and hands would pass every test.</summary>
public sealed class DriverTests
{
    private HeadlessGame m_game = null!;
    private SceneObject m_page = null!;
    private int m_clicks;

    [SetUp]
    public void OpenPage()
    {
        m_clicks = 0;
        m_game = new HeadlessGame();
        m_page = m_game.World.Create("page");
        m_page.Add<Area>().Fill = Fill.Both;
        m_page.Add<Canvas>();
        SceneObject button = Add("Buy", new Vector2(300f, 0f), new Vector2(200f, 80f));
        button.Add<Button>().Clicked += _ => m_clicks++;
    }

    [TearDown]
    public void CloseGame() => m_game.Dispose();

    [Test]
    public void AClickPressesWhereTheButtonIs()
    {
        Assert.That(m_game.Shows("Buy"), Is.True);
        m_game.Click("Buy");
        Assert.That(m_clicks, Is.EqualTo(1));
        m_game.Touch(new Vector2(868f, 320f));
        Assert.That(m_clicks, Is.EqualTo(2));
    }

    [TestCase(300f, 0f, false, "\"lid\" covers it")]
    [TestCase(380f, 0f, true, null)]     // covers a corner
    public void WhatIsCoveredCantBeSeenOrClicked(float x, float y, bool canBeSeen, string? problem)
    {
        SceneObject lid = Add("lid", new Vector2(x, y), new Vector2(canBeSeen ? 60f : 220f, 100f));
        lid.Get<Picture>()!.TakesTouches = true;
        m_game.Step();
        Assert.That(m_game.Shows("Buy"), Is.EqualTo(canBeSeen));
        if (problem == null) m_game.Click("Buy");
        else Assert.That(() => m_game.Click("Buy"), Throws.InvalidOperationException.With.Message.Contains(problem));
        Assert.That(m_clicks, Is.EqualTo(canBeSeen ? 1 : 0));
    }

    [Test]
    public void WhatIsHiddenOrOutsideCantBeSeenOrClicked()
    {
        SceneObject button = m_page.Find("Buy")!;
        button.Add<Group>().Alpha = 0.01f;
        m_game.Step();
        Assert.That(m_game.Shows("Buy"), Is.False);

        button.Get<Group>()!.Alpha = 1f;
        button.Get<Area>()!.At = new Vector2(700f, 0f);
        m_game.Step();
        Assert.That(m_game.Shows("Buy"), Is.False);
        Assert.That(() => m_game.Click("Buy"), Throws.InvalidOperationException.With.Message.Contains("not in view"));

        button.SetActive(false);
        Assert.That(() => m_game.Click("Buy"), Throws.InvalidOperationException.With.Message.Contains("nothing active"));
    }

    [Test]
    public void AClickWaitsForAPageThatSlidesIn()
    {
        SceneObject button = m_page.Find("Buy")!;
        button.Get<Area>()!.At = new Vector2(700f, 0f);
        m_game.World.Tweens.Move(button, new Vector3(568f, 320f, 0f), 0.5f, local: false);
        m_game.Click("Buy");
        Assert.That(m_clicks, Is.EqualTo(1));
    }

    [Test]
    public void TheWordsOnTheScreenAreRead()
    {
        using HeadlessGame game = HeadlessGame.OpenObjects("""
            <Object fill="Both">
              <Canvas/>
              <Object name="Coins"><Label text="You have 30 coins"/></Object>
              <Object name="Hidden" at="0,-100"><Label text="Secret" colour="#ffffff00"/></Object>
            </Object>
            """);
        Assert.That((game.Sees("You have {0} coins"), game.Sees("Secret"), game.Sees("You have no")), Is.EqualTo((true, false, false)));
        Assert.That(() => HeadlessGame.OpenObjects("<Object><Labl/></Object>"), Throws.InvalidOperationException.With.Message.Contains("Labl"));
    }

    [Test]
    public void ARestartKeepsThePlayersFiles()
    {
        UserStorageHandler.Instance.AddCoins(30, true);
        World first = m_game.World;
        m_game.Reopen();
        Assert.That(m_game.World, Is.Not.SameAs(first));
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.EqualTo(30));
    }

    private SceneObject Add(string name, Vector2 at, Vector2 size)
    {
        SceneObject made = m_game.World.Create(name, m_page);
        Area area = made.Add<Area>();
        (area.At, area.Size) = (at, size);
        made.Add<Picture>().Sprite = m_game.World.Content.Sprite("ui/white");
        return made;
    }
}
