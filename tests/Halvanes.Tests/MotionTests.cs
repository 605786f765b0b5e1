using System.Linq;
using System.Numerics;
using System.Xml.Linq;

namespace Halvanes.Tests;

public sealed class MotionTests
{
    private static readonly string[] PUPPETS =
        [.. Directory.GetFiles(Path.Combine(Snapshot.PROJECT, "content", "puppets")).Select(file => Path.GetFileNameWithoutExtension(file)).Order()];

    /// <summary>Each on screen, step by step: a part that no sheet has is a problem, and a problem ends the test.</summary>
    [TestCaseSource(nameof(PUPPETS))]
    public void EveryClipCanBeShown(string name)
    {
        using HeadlessGame game = new();
        XElement file = XDocument.Load(Path.Combine(Snapshot.PROJECT, "content", "puppets", name + ".xml")).Root!;
        List<Playing> all = [.. file.Elements("Clip").Select(clip => Show(game, name, 0f, 0f, clip.Attribute("name")!.Value).Current!)];
        game.StepUntil(() => all.TrueForAll(playing => playing.IsDone), limit: 60f);
    }

    /// <summary>The part of a boot that stands on the ground goes with it, also while the boot rolls over heel or toe.</summary>
    /// <param name="way">Units that the ground goes by in a step.</param>
    [TestCase("RunLoop", "bootF", -0.1f)]
    [TestCase("RunLoop", "bootB", -0.1f)]
    [TestCase("IdleLoop", "bootF", 0f)]
    public void FeetOnTheGroundDontSlide(string clip, string boot, float way)
    {
        using HeadlessGame game = new();
        Puppet hero = Show(game, "hero", 0f, 0f, clip);
        hero.Play(clip, loop: true);
        Bone foot = hero.FindBone(boot)!;
        int standing = 0;
        for (int i = 0; i < 96; i++)
        {
            (Vector2 heel, Vector2 toe) = (Sole(foot, -0.12f), Sole(foot, 0.36f));
            game.Step();
            (Vector2 before, Vector2 after) = heel.Y < toe.Y ? (heel, Sole(foot, -0.12f)) : (toe, Sole(foot, 0.36f));
            if (before.Y > 0.01f || after.Y > 0.01f) continue;
            standing++;
            Assert.That(after.X - before.X, Is.EqualTo(way).Within(0.02f));
        }
        Assert.That(standing, Is.GreaterThan(20));
    }

    [Test]
    public void OutOfViewOnlyItsEventsGoOn()
    {
        using HeadlessGame game = new();
        game.World.Create("Camera").Add<Camera>().Object.LocalPosition = new Vector3(0f, 2f, -10f);
        Puppet hero = Show(game, "hero", 60f, 0f, "AttackHand1");
        List<string> heard = [];
        hero.Event += (_, due) => heard.Add(due.Name);
        game.Step(30);
        Assert.That(hero.IsSeen, Is.False);
        Assert.That(heard, Has.Member("attack"));

        hero.Object.Position = Vector3.Zero;
        game.Step(2);
        Assert.That(hero.IsSeen);
        hero.Object.Position = new Vector3(11f, 0f, 0f);    // his scarf is still there
        game.Step(2);
        Assert.That(hero.IsSeen);
    }

    [Test]
    public void HeroesAndFoesLookAsTheyShould()
    {
        using HeadlessGame game = new();
        SceneObject camera = game.World.Create("Camera");
        camera.Add<Camera>().ViewAngle = 0f;
        camera.LocalPosition = new Vector3(0f, 3.4f, -10f);
        Picture sky = game.World.Create("Sky", camera).Add<Picture>();
        sky.Sprite = game.World.Content.Sprite("scenery-1/sky");
        sky.Size = new Vector2(18f, 18f);
        sky.Order = -1;

        Show(game, "hero", -7.5f, 4.6f, "RunLoop");
        Show(game, "hero", -5f, 4.6f, "AttackHand1", "girl");
        Show(game, "hero", -2.5f, 4.6f, "AttackFoot1");
        Show(game, "hero", 0f, 4.6f, "PreSkill", "girl").FlipX = true;
        Show(game, "gate", 3.2f, 6.6f, "outgamesLoop");
        Show(game, "vault", 7f, 4.6f, "OpenLoop");
        Show(game, "shortcut", -7.5f, 1.8f, "PreAttack");
        Show(game, "bug", -5f, 2.4f, "Idle");
        Show(game, "spyware", -2.5f, 1.8f, "RunLoop");
        Show(game, "trojan", -7.4f, -1.2f, "WalkLoop");
        Show(game, "watchdog", -4f, -1.2f, "run_Loop");
        Show(game, "boss-doge", 4.6f, -1.2f, "IdleLoop");
        game.Step(7);
        Assert.That(game.Picture().DifferenceTo("motion"), Is.Null);
    }

    private static Vector2 Sole(Bone foot, float x)
    {
        Vector2 fromAnkle = Vector2.Transform(new Vector2(x, -0.21f), Matrix3x2.CreateRotation(float.DegreesToRadians(foot.Angle)));
        return new Vector2(foot.Position.X, foot.Position.Y) + fromAnkle;
    }

    private static Puppet Show(HeadlessGame game, string name, float x, float y, string clip, string skin = "")
    {
        Puppet puppet = game.World.Create(name).Add<Puppet>();
        puppet.Object.Position = new Vector3(x, y, 0f);
        puppet.Data = game.World.Content.Puppet(name);
        puppet.Skin = skin;
        puppet.Play(clip);
        return puppet;
    }
}
