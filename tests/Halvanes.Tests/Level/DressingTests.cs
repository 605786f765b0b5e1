using System.Linq;

namespace Halvanes.Tests;

/// <summary>What dresses a level and plays no part in it.</summary>
public sealed class DressingTests
{
    private HeadlessGame m_game = null!;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    [Test]
    public void ALightBreathes()
    {
        m_game = HeadlessGame.OpenObjects("<Object><Picture sprite=\"ui/white\" colour=\"#ff8000\"/><MoonGlow/></Object>");
        Picture light = m_game.Find<Picture>()!;
        List<Colour> seen = [];
        for (int second = 1; second <= 4; second++)
        {
            m_game.StepUntil(() => m_game.World.Clock.Now >= second - 0.001);
            seen.Add(light.Colour);
        }
        Colour Lit(byte alpha) => new(0xff, 0x80, 0, alpha);
        List<Colour> breath = [Lit(255), Lit(204), Lit(153), Lit(204)];
        Assert.That(seen, Is.EqualTo(breath).Using<Colour>((a, b) => a with { A = b.A } == b && Math.Abs(a.A - b.A) < 3));
    }

    [Test]
    public void EveryTimeAnotherPicture()
    {
        m_game = HeadlessGame.OpenObjects("<Object><Picture/><SpriteRandom listSprite=\"scenery-1/tuft-a scenery-1/tuft-b\"/></Object>");
        Picture picture = m_game.Find<Picture>()!;
        SortedSet<string> seen = [];
        for (int times = 0; times < 20; times++)
        {
            seen.Add(picture.Sprite!.Name);
            picture.Object.SetActive(false);
            picture.Object.SetActive(true);
        }
        Assert.That(string.Join(' ', seen), Is.EqualTo("scenery-1/tuft-a scenery-1/tuft-b"));
    }

    /// <summary>Whoever plays it at once is not stopped by its start, and it goes when its last piece has gone.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void AnEffectPutsItselfAway(bool plays)
    {
        m_game = HeadlessGame.OpenObjects("<Object/>");
        SceneObject effect = m_game.World.Create("Effect");
        Particles sparks = m_game.World.Create("Sparks", effect).Add<Particles>();
        (sparks.Sprites, sparks.Burst, sparks.PlaysAtOnce) = ([m_game.World.Content.Sprite("scenery-1/tuft-a")!], 3, true);
        CombineEffect all = effect.Add<CombineEffect>();
        if (plays) all.Play();
        m_game.Step(10);
        Assert.That((all.IsPlaying(), sparks.IsAlive), Is.EqualTo((plays, plays)));
        all.Stop(false);
        m_game.StepUntil(() => !effect.IsOn);
    }

    /// <summary>The fog gives way once he sees it. It roars until they meet.</summary>
    [Test]
    public void FogGivesWayToMoonlight()
    {
        const string ROAR = "event:/gameplay/BossDragon/DragonGroutIntroBg";
        m_game = HeadlessGame.OpenRoom("""
            <ShortcutVirus at="35,0"/>
            <Object at="30,3"><Picture sprite="ui/white"/><DFog dFog="New" hFog="Old" moon="Moon" dColor="#0000ff" timeTransfer="1" timeLoopSound="3"/></Object>
            <Object name="Moon" at="30,5"><Picture sprite="ui/white"/></Object>
            <Object name="Old" at="30,4"><Picture sprite="ui/white"/></Object>
            <Object name="New" at="30,4"><Picture sprite="ui/white" colour="#ffffff00"/></Object>
            """);
        m_game.Step(60);
        Picture moon = Of("Moon"), old = Of("Old"), young = Of("New");
        Assert.That((moon.Colour, old.Colour.A, young.Colour.A, m_game.Heard(ROAR)), Is.EqualTo((Colour.White, 255, 0, false)), "it is out of view");
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => m_game.Heard(ROAR));
        m_game.Release(Key.Right);
        m_game.Step(30);
        Assert.That((int)old.Colour.A, Is.EqualTo(255 - young.Colour.A).And.InRange(100, 155), "half way");
        m_game.StepUntil(() => !old.Object.IsOn);
        Assert.That((moon.Colour, young.Colour.A), Is.EqualTo((new Colour(0, 0, 255), 255)));
        m_game.StepUntil(() => m_game.Heard(ROAR));
        Level.I!.SetMeetBoss(true);
        m_game.Step();
        Assert.That(m_game.Find<DFog>().Exists(), Is.False, "it is over");
    }

    private Picture Of(string name) => Level.I!.m_LevelPlatform.Object.GetBelow<Picture>(name)!;

    /// <summary>However far the camera has gone, and however long the wind has blown.</summary>
    [Test]
    public void TheWindBringsBackWhatItCarries()
    {
        m_game = HeadlessGame.OpenLevel("1-5");
        m_game.StepUntil(() => m_game.Find<UIHud>()?.IsEnabled() == true, limit: 20f);
        List<Drift> winds = [];
        m_game.World.FindAll(winds);
        Assert.That(winds, Is.Not.Empty);
        m_game.Step(3000);
        float eye = CameraFollow.I!.Object.Position.X;
        foreach (SceneObject thing in winds.SelectMany(wind => wind.Object.Children))
            Assert.That(MathF.Abs(thing.Position.X - eye) * 10f / (10f + thing.Position.Z), Is.LessThan(18f), "as seen");
    }
}
