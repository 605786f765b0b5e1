namespace Halvanes.Tests;

/// <summary>Two scenes with one talker each: "Cave" with "bat", "Wood" with "owl".</summary>
public sealed class SceneTests
{
    private DirectoryInfo m_content = null!;
    private HeadlessGame m_game = null!;
    private Scenes m_scenes = null!;

    [SetUp]
    public void OpenCave()
    {
        m_content = Directory.CreateTempSubdirectory("scenes");
        string folder = m_content.CreateSubdirectory("scenes").FullName;
        File.WriteAllText(Path.Combine(folder, "Cave.xml"), """<Object><Object name="bat"><Talker/></Object></Object>""");
        File.WriteAllText(Path.Combine(folder, "Wood.xml"), """<Wood/>""");
        Dictionary<string, Func<Element, Element>> builders = new() { ["Wood"] = BuildWood };
        m_game = new HeadlessGame(new Setup([], [], [], typeof(SceneTests).Assembly, m_content.FullName, builders));
        m_scenes = m_game.World.Scenes;
        m_scenes.Load("Cave");
        m_game.Step();
        Talker.TakeSaid();
    }

    /// <summary>Runs on the thread that reads, and finds its world there.</summary>
    private static Element BuildWood(Element root)
    {
        string name = World.Current.Devices.Language == "en" ? "owl" : "";
        Element scene = new("Object", root.Place), owl = new("Object", root.Place);
        owl.Attributes.Add(new Element.Attribute("name", name, root.Place));
        owl.Children.Add(new Element("Talker", root.Place));
        scene.Children.Add(owl);
        return scene;
    }

    [TearDown]
    public void CloseGame()
    {
        m_game.Dispose();
        m_content.Delete(true);
    }

    [Test]
    public void TheOldOnesGoThenTheNewOnesComeThenItIsTold()
    {
        Talker kept = m_game.World.Create("kept").Add<Talker>();
        kept.Object.Keep();
        kept.Object.Keep();
        m_game.World.Create("loose").Add<Talker>();
        m_game.Find<Talker>()!.Answers["destroyed"] = () => m_game.World.Create("last words").Add<Talker>();
        m_game.Step();
        Talker.TakeSaid();

        string seen = "";
        m_scenes.Loaded += name => seen = $"{name} {m_scenes.Active}: {Talker.TakeSaid()}";
        kept.Answers["frame"] = () =>
        {
            if (m_scenes.Active == "Cave") m_scenes.Load("Wood");
        };
        m_game.Step();
        Assert.That((m_scenes.Active, Talker.TakeSaid()), Is.EqualTo(("Cave", "bat.frame kept.frame loose.frame bat.late kept.late loose.late")));
        m_game.Step();
        Assert.That(seen, Is.EqualTo(
            "Wood Wood: bat.deactivated bat.destroyed last words.created last words.activated loose.deactivated loose.destroyed " +
            "last words.deactivated last words.destroyed owl.created owl.activated"));
        Assert.That(Talker.TakeSaid(), Is.EqualTo("owl.first kept.frame owl.frame kept.late owl.late"));
    }

    [Test]
    public void AHeldLoadWaitsAtNineTenths()
    {
        SceneLoad load = m_scenes.LoadAsync("Wood");
        load.AllowActivation = false;
        Assert.That(load.Progress, Is.Zero);
        m_game.Step(3);
        Assert.That((load.Progress, load.IsDone, m_scenes.Active), Is.EqualTo((0.9f, false, "Cave")));

        Talker waiter = m_game.World.Create("waiter").Add<Talker>();
        waiter.Object.Keep();
        bool isOver = false;
        IEnumerator<Wait> WaitForIt()
        {
            yield return Wait.For(load);
            isOver = true;
        }
        waiter.StartRoutine(WaitForIt());
        m_game.Step();
        Assert.That(isOver, Is.False);
        load.AllowActivation = true;
        m_game.Step();
        Assert.That((load.Progress, isOver, m_scenes.Active), Is.EqualTo((1f, true, "Wood")));
    }

    [TestCase("Moon", null)]
    [TestCase("Torn", "<Object><Object>")]
    public void WithoutAReadableFileTheOldSceneStays(string name, string? text)
    {
        if (text != null) File.WriteAllText(Path.Combine(m_content.FullName, "scenes", name + ".xml"), text);
        m_game.ExpectsProblems = true;
        SceneLoad load = m_scenes.LoadAsync(name);
        m_game.Step();
        Assert.That((load.IsDone, load.Error, m_scenes.Active), Is.EqualTo((true, m_game.Problems[^1], "Cave")));
        Assert.That(m_game.World.Find("bat"), Is.Not.Null);
    }

    [Test]
    public void OfTwoLoadsTheLaterOneCounts()
    {
        SceneLoad first = m_scenes.LoadAsync("Cave");
        m_scenes.Load("Wood");
        Assert.That(first.IsDone, Is.True);
        m_game.Step(2);
        Assert.That(m_scenes.Active, Is.EqualTo("Wood"));
    }
}
