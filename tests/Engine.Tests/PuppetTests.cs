using System.Numerics;

namespace Halvanes.Tests;

public sealed class PuppetTests
{
    private const string ARM = """
        <Puppet sheet="none" skin="none">
          <Bone name="body" at="0,-100"/>
          <Bone name="arm" on="body" at="30,0"/>
          <Slots>arm:none</Slots>
          <Pose name="rest"/>
          <Clip name="Wave" steps="10">
            <Key at="0" pose="rest"/>
            <Key at="10" arm="30"/>
            <Event at="9" name="last"/> <Event at="0" name="first"/> <Event at="4" name="middle" int="2" float="0.5" text="fist"/>
          </Clip>
          <Clip name="Nod" steps="4"/>
        </Puppet>
        """;

    private DirectoryInfo m_content = null!;
    private HeadlessGame m_game = null!;
    private Puppet m_puppet = null!;
    private readonly List<string> m_heard = [];

    [SetUp]
    public void OpenGame()
    {
        m_content = Directory.CreateTempSubdirectory("puppets");
        m_game = new HeadlessGame(GameSetup.Create() with { ContentFolder = m_content.FullName });
        m_puppet = m_game.World.Create("Puppet").Add<Puppet>();
        m_puppet.Data = Read(ARM);
        m_puppet.Event += (playing, due) => m_heard.Add($"{playing.Clip} {due.Name}");
        m_puppet.Completed += playing => m_heard.Add($"{playing.Clip} ends");
        m_heard.Clear();
        m_game.Step();
    }

    [TearDown]
    public void CloseGame()
    {
        m_game.Dispose();
        m_content.Delete(true);
    }

    [TestCase(1f, 25)]
    [TestCase(2.5f, 10)]
    [TestCase(25f, 1)]    // one step jumps over two passes
    public void EventsComeInOrderOnceAPass(float pace, int steps)
    {
        m_puppet.TimeScale = pace;
        m_puppet.Play("Wave", loop: true);
        m_game.Step(steps);
        string[] pass = ["Wave first", "Wave middle", "Wave last", "Wave ends"];
        Assert.That(m_heard, Is.EqualTo([.. pass, .. pass, "Wave first", "Wave middle"]));
    }

    [Test]
    public void AOneShotEndsOnceAndHoldsItsLastPose()
    {
        Playing playing = m_puppet.Play("Wave");
        Assert.That(playing.Duration, Is.EqualTo(10f / 60f).Within(0.0001f));
        m_game.Step(9);
        Assert.That(playing.IsDone, Is.False);
        m_game.Step(20);
        Assert.That(playing.IsDone);
        Assert.That(m_heard.FindAll(heard => heard == "Wave ends"), Has.Count.EqualTo(1));
        Assert.That(m_puppet.FindBone("arm")!.Angle, Is.EqualTo(330f).Within(0.01f), "30 degrees clockwise");
    }

    [Test]
    public void AListenerMayStartAnotherClip()
    {
        Playing wave = m_puppet.Play("Wave");
        wave.Event += due =>
        {
            if (due.Name == "middle") m_puppet.Play("Nod");
        };
        wave.Completed += () => m_heard.Add("never");
        m_game.Step(30);
        Assert.That(m_heard, Is.EqualTo(["Wave first", "Nod ends"]));
    }

    [Test]
    public void QueuedClipsFollowAndClearStopsAll()
    {
        m_puppet.Play("Nod", loop: true);
        m_puppet.Queue("Wave", delay: 0.1f);
        m_game.Step(4);
        Assert.That(m_heard, Is.EqualTo(["Nod ends"]), "a loop ends for the next in the queue");
        m_game.Step(5);
        Assert.That(m_puppet.Current!.Clip, Is.EqualTo("Nod"));
        m_game.Step(6);
        Assert.That(m_puppet.Current!.Clip, Is.EqualTo("Wave"));

        float angle = m_puppet.FindBone("arm")!.Angle;
        m_puppet.Clear();
        m_game.Step(20);
        Assert.That(m_puppet.Current, Is.Null);
        Assert.That(m_heard, Has.No.Member("Wave ends"));
        Assert.That(m_puppet.FindBone("arm")!.Angle, Is.EqualTo(angle));
    }

    [Test]
    public void AMissingClipIsToldAndKeepsNobodyWaiting()
    {
        m_game.ExpectsProblems = true;
        bool isOver = false;
        m_puppet.Play("Wvae").Completed += () => isOver = true;
        m_game.Step();
        Assert.That(isOver);
        Assert.That(m_game.Problems, Is.EqualTo(["content/puppets/test.xml: there is no clip \"Wvae\""]));
    }

    [TestCase(1f, false, 0.3f, 330f)]
    [TestCase(-1f, false, -0.3f, 30f)]
    [TestCase(1f, true, -0.3f, 30f)]
    [TestCase(-1f, true, 0.3f, 330f)]
    public void BonesStandInTheWorldMirrorIncluded(float scale, bool flip, float x, float angle)
    {
        m_puppet.Play("Wave");
        m_game.Step(20);
        m_puppet.Object.LocalScale = new Vector2(scale, 1f);
        m_puppet.FlipX = flip;
        m_puppet.Object.Position = new Vector3(500f, 2f, 4f);
        Bone arm = m_puppet.FindBone("arm")!;
        Assert.That(Vector3.Distance(arm.Position, new Vector3(500f + x, 3f, 4f)), Is.LessThan(0.001f));
        Assert.That(arm.Angle, Is.EqualTo(angle).Within(0.1f));
    }

    [Test]
    public void ItLivesOnTheClockOfItsObject()
    {
        m_puppet.Object.Clock = m_game.World.Clock.NewChild();
        m_puppet.Object.Clock.Scale = 0.5f;
        Playing playing = m_puppet.Play("Wave");
        m_game.Step(10);
        Assert.That(playing.Time, Is.EqualTo(5f / 60f).Within(0.0001f));
        m_puppet.Object.Clock.Stopped = true;
        m_game.Step(10);
        Assert.That(playing.Time, Is.EqualTo(5f / 60f).Within(0.0001f));
    }

    [Test]
    public void WhoListensToPosesWinsOverTheClip()
    {
        Slot slot = m_puppet.FindSlot("arm")!;
        m_puppet.Posed += _ => slot.Part = "hook";
        m_game.ExpectsProblems = true;
        m_puppet.Play("Wave");
        m_game.Step(3);
        Assert.That(slot.Part, Is.EqualTo("hook"));
        Assert.That(m_game.Problems, Has.Count.EqualTo(1).And.All.Contain("\"hook\""), "no sheet has it");
    }

    [Test]
    public void FaultsNameTheirPlaceAndComeTogether()
    {
        const string FAULTY = """
            <Puppet sheet="none" skin="none">
              <Bone name="body"/>
              <Bone name="arm" on="bdoy" att="1,2"/>
              <Pose name="rise"/>
              <Clip name="Wave" steps="10">
                <Key at="12" arm="1,x"/>
                <Key at="1" pose="rest" leg="3"/>
              </Clip>
            </Puppet>
            """;
        m_game.ExpectsProblems = true;
        Assert.That(Find(FAULTY, m_game), Is.Null);
        Assert.That(m_game.Problems, Is.EqualTo([
            "content/puppets/test.xml(3,30): <Bone> has no \"att\"; did you mean \"at\"?",
            "content/puppets/test.xml(3,20): there is no bone \"bdoy\" above this one; did you mean \"body\"?",
            "content/puppets/test.xml(6,6): step 12 lies behind the end of Wave",
            "content/puppets/test.xml(6,18): \"x\" is no number",
            "content/puppets/test.xml(7,17): there is no pose \"rest\"; did you mean \"rise\"?",
            "content/puppets/test.xml(7,29): there is no bone, foot or slot \"leg\"",
        ]));
    }

    private PuppetData Read(string xml)
    {
        using HeadlessGame game = new(GameSetup.Create() with { ContentFolder = m_content.FullName });
        return Find(xml, game)!;
    }

    private PuppetData? Find(string xml, HeadlessGame game)
    {
        string folder = Directory.CreateDirectory(Path.Combine(m_content.FullName, "puppets")).FullName;
        File.WriteAllText(Path.Combine(folder, "test.xml"), xml);
        return game.World.Content.Puppet("test");
    }
}
