using System.IO;
using System.Linq;
using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Small content files, and the trees or complaints that they give.</summary>
public class ContentTests
{
    private DirectoryInfo m_folder = null!;
    private HeadlessGame m_game = null!;

    [SetUp]
    public void SetUp()
    {
        m_folder = Directory.CreateTempSubdirectory("halvanes");
        m_game = new HeadlessGame(new Setup([], ["Default", "Ground", "Trap", "Enemy"], ["Back", "Front"], typeof(ContentTests).Assembly, m_folder.FullName,
            new Dictionary<string, Func<Element, Element>> { ["Beats"] = BuildBeats }));
    }

    [TearDown]
    public void TearDown()
    {
        m_game.Dispose();
        m_folder.Delete(recursive: true);
    }

    [Test]
    public void AttributesChangeAndElementsAdd()
    {
        Write("tuning/foes", "<Records><Foe name='Weak' health='10' friends='Strong'/><Foe name='Strong' health='90'/></Records>");
        Write("objects/Virus", """
            <Object layer="Enemy" tag="foe">
              <Walker speed="2.5" mask="Ground Trap" foe="Weak"/>
              <Object name="Skel" at="0,1"><Eye colour="#f00"/></Object>
            </Object>
            """);
        Write("objects/BigVirus", "<Virus scale='2' FOE='Strong' colour='#00ff0080'/>");
        Write("scenes/Wood", """
            <Object>
              <Wave walkers="Second First" start="First"><Step seconds="1"/><Step seconds="2" by="Second"/></Wave>
              <Virus name="First" at="4,0,3" Skel.Eye.wink="true"/>
              <BigVirus name="Second"><Eye/></BigVirus>
              <Object active="false"><Walker/></Object>
            </Object>
            """);
        SceneObject scene = m_game.World.Content.Template("scenes/Wood")!.Create();

        Walker first = scene.Find("First")!.Get<Walker>()!, second = scene.Find("Second")!.Get<Walker>()!;
        Wave wave = scene.Get<Wave>()!;
        Assert.Multiple(() =>
        {
            Assert.That(first.Object.Position, Is.EqualTo(new Vector3(4f, 0f, 3f)));
            Assert.That((first.Object.Layer, first.Object.Tag, first.m_speed, first.m_mask), Is.EqualTo((3, "foe", 2.5f, 0b110)));
            Assert.That((first.m_foe!.m_health, second.m_foe!.m_health), Is.EqualTo((10, 90)));
            Assert.That(first.m_foe.m_friends.Single(), Is.SameAs(second.m_foe), "whoever names a record gets the same one");
            Assert.That(first.Object.GetBelow<Eye>()!.Wink, Is.True);
            Assert.That(second.Object.Find("Skel")!.Get<Eye>()!.Colour, Is.EqualTo(new Colour(0, 255, 0, 128)));
            Assert.That(second.Object.Get<Eye>(), Is.Not.Null, "an element adds");
            Assert.That(second.Object.Scale, Is.EqualTo(new Vector2(2f)));
            Assert.That(wave.m_walkers, Is.EqualTo(new[] { second, first }));
            Assert.That(wave.m_start, Is.SameAs(first.Object));
            Assert.That(wave.m_steps.Select(step => (step.m_seconds, step.m_by)), Is.EqualTo(new[] { (1f, null), (2f, second) }));
            Assert.That(wave.WalkersAtCreation, Is.EqualTo(2), "all is there when the first component is created");
            Assert.That(scene.Children[2].IsActive, Is.False);
        });
        Assert.That(m_game.World.Content.Template("Wood")!.Create().Get<Wave>()!.m_steps[0], Is.Not.SameAs(wave.m_steps[0]), "copies share nothing that changes");
    }

    [TestCase("<Object><Walker sped='1'/></Object>", "(1,17): <Walker> has no field \"sped\"; did you mean \"speed\"?")]
    [TestCase("<Object><Walker speed='fast'/></Object>", "(1,17): Walker.m_speed = \"fast\": \"fast\" is no number")]
    [TestCase("<Object at='4,1o'><Eye wink='yes'/></Object>", "(1,9): \"1o\" is no number", "(1,24): Eye.Wink = \"yes\": that is neither true nor false")]
    [TestCase("<Object><Walker speed='1' Speed='2'/></Object>", "(1,27): <Walker> sets \"Speed\" twice")]
    [TestCase("<Object><Wave><Stop/></Wave></Object>", "(1,16): <Wave> can't hold <Stop>")]
    [TestCase("<Beats><Walker/></Beats>", "(1,9): a beat needs an Eye")]
    [TestCase("<Object><Walker foe='Waek'/></Object>", "(1,17): Walker.m_foe = \"Waek\": there is no Foe \"Waek\"; did you mean \"Weak\"?")]
    [TestCase("<Object><Walker mask='Grond'/></Object>", "(1,17): Walker.m_mask = \"Grond\": there is no layer \"Grond\"; did you mean \"Ground\"?")]
    [TestCase("<Object><Wave walkers='Nobody'/></Object>", "(1,15): Wave.m_walkers: there is no Walker \"Nobody\" here")]
    [TestCase("<Object><Wlaker/></Object>", "(1,10): there is no template or component <Wlaker>; did you mean \"Walker\"?")]
    [TestCase("<Object><Eye sprite='things/none'/></Object>", "(1,14): Eye.m_sprite = \"things/none\": there is no drawing \"things/none\"")]
    [TestCase("<Object><Test/></Object>", "(1,10): <Test> contains itself")]
    [TestCase("<Object>", "(1,9): Unexpected end of file has occurred. The following elements are not closed: Object.")]
    public void FaultsNameTheirPlace(string file, params string[] messages)
    {
        Write("tuning/foes", "<Records><Foe name='Weak'/></Records>");
        Write("objects/Test", file);
        Write("objects/User", "<Object><Test/></Object>");
        Assert.That(m_game.World.Content.Check(), Is.EqualTo(messages.Select(message => "content/objects/Test.xml" + message)));
        Assert.That(m_game.World.Content.Template("Test"), Is.Null);
        Assert.That(m_game.World.Content.Template("User"), Is.Null, "nothing is made of half a template");
        Assert.That(m_game.Problems, Has.Count.EqualTo(messages.Length), "told once");
    }

    [Test]
    public void AllFaultsOfAllFilesAreShownTogether()
    {
        Write("objects/One", "<Object><Walker a='1' b='2'/></Object>");
        Write("objects/Two", "<One/>");
        Write("scenes/One", "<Object/>");
        Write("tuning/x", "<Records><Foe name='A'/><Foe name='A'/><Fo/></Records>");
        Assert.That(m_game.World.Content.Check(), Has.Count.EqualTo(5));
    }

    [Test]
    public void TemplatesMayNameEachOther()
    {
        Write("objects/Hen", "<Object><Nest next='Egg'/></Object>");
        Write("objects/Egg", "<Object><Nest next='Hen'/></Object>");
        SceneObject hen = m_game.World.Content.Template("Hen")!.Create();
        SceneObject egg = hen.Get<Nest>()!.m_next!.Create();
        Assert.That((egg.Name, egg.Get<Nest>()!.m_next!.Create().Name), Is.EqualTo(("Egg", "Hen")));
    }

    [Test]
    public void ABuilderRewritesAFileBeforeItIsRead()
    {
        Write("levels/Short", "<Beats><Eye/><Eye wink='true'/></Beats>");
        SceneObject level = m_game.World.Content.Template("Short")!.Create();
        Assert.That(level.Children.Select(beat => (beat.Position.X, beat.Get<Eye>()!.Wink)), Is.EqualTo(new[] { (0f, false), (10f, true) }));
    }

    [Test]
    public void AnInactiveCopyIsNotCreatedUntilItIsSwitchedOn()
    {
        Write("objects/Group", "<Object><Wave walkers='One'/><Object name='One'><Walker/></Object></Object>");
        SceneObject group = m_game.World.Content.Template("Group")!.Create(active: false);
        Assert.That(group.Get<Wave>()!.WalkersAtCreation, Is.Zero);
        group.SetActive(true);
        Assert.That(group.Get<Wave>()!.WalkersAtCreation, Is.EqualTo(1));
    }

    [TestCase("89504E470D0A1A0A0000000D49484452000000C800000064", 2f, 1f)]
    [TestCase("89504E470D0A1A0A0000000D49484452000000C8", null, null)]
    [TestCase("89504E470D0A1A0A0000000D494844527FFFFFFF00000064", null, null)]
    [TestCase("FFD8FFE000104A46494600010100000100010000000000000000", null, null)]
    public void OnlyADownloadedPictureBecomesASprite(string file, float? width, float? height)
    {
        Vector2? size = m_game.World.Content.SpriteFrom(Convert.FromHexString(file))?.Size;
        Assert.That((size?.X, size?.Y), Is.EqualTo((width, height)));
    }

    /// <summary>Eyes in a row.</summary>
    private static Element BuildBeats(Element beats)
    {
        Element level = new("Object", beats.Place);
        foreach (Element beat in beats.Children)
        {
            if (beat.Name != "Eye") throw new ContentException(beat.Place, "a beat needs an Eye");
            Element place = new("Object", beat.Place);
            place.Attributes.Add(new Element.Attribute("at", $"{level.Children.Count * 10},0", beat.Place));
            place.Children.Add(beat);
            level.Children.Add(place);
        }
        return level;
    }

    private void Write(string path, string text)
    {
        string file = Path.Combine(m_folder.FullName, path + ".xml");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}

public sealed class Foe : Record
{
    public int m_health;
    public List<Foe> m_friends = [];
}

public sealed class Walker : Component
{
    public float m_speed;
    public int m_mask;
    public Foe? m_foe;
}

public sealed class Nest : Component
{
    public Template? m_next;
}

public sealed class Eye : Component
{
    public bool Wink { get; set; }
    public Colour Colour { get; set; }
    public Sprite? m_sprite;
}

public sealed class Wave : Component
{
    public List<Walker> m_walkers = [];
    public SceneObject? m_start;
    public Step[] m_steps = [];

    public int WalkersAtCreation { get; private set; }

    protected override void OnCreated() => WalkersAtCreation = m_walkers.Count;

    public sealed class Step
    {
        public float m_seconds;
        public Walker? m_by;
    }
}
