using System.Numerics;

namespace Halvanes.Tests;

public sealed class TweenTests
{
    private HeadlessGame m_game = null!;
    private SceneObject m_target = null!;
    private Tweens m_tweens = null!;

    [SetUp]
    public void MakeTarget()
    {
        m_game = new HeadlessGame();
        m_target = m_game.World.Create("target", m_game.World.Create("parent"));
        m_target.Parent!.Position = new Vector3(100f, 0f, 0f);
        m_tweens = m_game.World.Tweens;
    }

    [TearDown]
    public void CloseGame() => m_game.Dispose();

    [Test]
    public void AMoveTakesItsTimeOnTheGameClockAndEndsExactly()
    {
        string done = "";
        m_tweens.Move(m_target, new Vector3(8f, 4f, 1f), 1f).Then(() => done += "first ").Then(() => done += "second");
        m_game.World.Clock.Scale = 0.5f;
        m_game.Step(60);
        Assert.That(m_target.LocalPosition.X, Is.EqualTo(6f).Within(1e-4f));    // three quarters after half the time
        m_game.World.Clock.Scale = 1f;
        m_target.SetActive(false);
        m_game.Step(29);
        Assert.That(done, Is.Empty);
        m_game.Step();
        Assert.That(m_target.LocalPosition, Is.EqualTo(new Vector3(8f, 4f, 1f)));
        Assert.That(done, Is.EqualTo("first second"));

        m_tweens.Move(m_target, Vector3.Zero, 0.1f, local: false);
        m_game.Step(6);
        Assert.That(m_target.Position, Is.EqualTo(Vector3.Zero));
    }

    [Test]
    public void ANewOneReplacesOnlyItsKindOnTheSameTarget()
    {
        string done = "";
        Picture picture = m_target.Add<Picture>(), other = m_target.Add<Picture>();
        m_tweens.Move(m_target, Vector3.One, 0.1f).Then(() => done += "moved ");
        m_tweens.Scale(m_target, Vector2.Zero, 0.1f).Then(() => done += "shrunk ");
        m_tweens.Tint(picture, new Colour(0, 0, 0, 0), 0.1f).Then(() => done += "gone ");
        m_tweens.Tint(other, new Colour(9, 9, 9), 0.1f).Then(() => done += "dark ");
        m_tweens.Jump(m_target, Vector3.Zero, 2f, 0.1f).Then(() => done += "jumped");
        m_game.Step(6);
        Assert.That(done, Is.EqualTo("shrunk gone dark jumped"));
        Assert.That((picture.Colour, other.Colour), Is.EqualTo((new Colour(0, 0, 0, 0), new Colour(9, 9, 9))));
    }

    [Test]
    public void ADelayedOneBeginsWhereItsTargetIsThen()
    {
        m_tweens.Move(m_target, new Vector3(10f, 0f, 0f), 0.5f).Delay(0.5f);
        m_game.Step(29);
        m_target.LocalPosition = new Vector3(20f, 0f, 0f);
        m_game.Step(16);
        Assert.That(m_target.LocalPosition.X, Is.EqualTo(12.5f).Within(0.01f));
    }

    [TestCase(0f, 0f, 5f)]
    [TestCase(3f, 0f, 5f)]
    [TestCase(0f, 3f, 5f)]
    [TestCase(3f, 3f, 0f)]
    public void AJumpIsOneHopAboveBothEnds(float from, float to, float height)
    {
        m_target.LocalPosition = new Vector3(0f, from, 0f);
        m_tweens.Jump(m_target, new Vector3(6f, to, 0f), height, 1f);
        float top = from;
        int turns = 0;
        bool isRising = true;
        for (int i = 0; i < 60; i++)
        {
            float before = m_target.LocalPosition.Y;
            m_game.Step();
            top = MathF.Max(top, m_target.LocalPosition.Y);
            if (isRising == m_target.LocalPosition.Y < before) turns++;
            isRising = m_target.LocalPosition.Y >= before;
        }
        Assert.That(m_target.LocalPosition, Is.EqualTo(new Vector3(6f, to, 0f)));
        Assert.That(top, Is.EqualTo(MathF.Max(from, to) + height).Within(0.01f));
        Assert.That(turns, Is.LessThanOrEqualTo(1));
    }

    [Test]
    public void ItDiesWithItsTargetAndWhenItIsStopped()
    {
        string done = "";
        m_tweens.Move(m_target, Vector3.One, 0.1f).Then(() => done += "moved");
        m_tweens.Scale(m_target.Parent!, Vector2.Zero, 0.1f).Then(() => done += "shrunk");
        m_game.Step(2);
        m_tweens.Stop(m_target.Parent!);
        m_game.World.Destroy(m_target);
        m_game.Step(10);
        Assert.That(done, Is.Empty);
        Assert.That(m_target.Parent!.LocalScale.X, Is.InRange(0.1f, 0.9f));
    }

    // Worked out by hand at a quarter and at three quarters of the time.
    [TestCase(Ease.OutQuad, 0.4375f, 0.9375f)]
    [TestCase(Ease.OutQuart, 0.683594f, 0.996094f)]
    [TestCase(Ease.OutQuint, 0.762695f, 0.999023f)]
    [TestCase(Ease.InExpo, 0.005524f, 0.176777f)]
    [TestCase(Ease.OutExpo, 0.823223f, 0.994476f)]
    [TestCase(Ease.InBack, -0.064137f, 0.182590f)]
    [TestCase(Ease.OutBack, 0.817410f, 1.064137f)]
    [TestCase(Ease.InOutBack, -0.099682f, 1.099682f)]
    public void EasesRunAsTheirNamesSay(Ease ease, float quarter, float threeQuarters)
    {
        Assert.That((ease.At(0f), ease.At(1f)), Is.EqualTo((0f, 1f)));
        Assert.That(ease.At(0.25f), Is.EqualTo(quarter).Within(1e-5f));
        Assert.That(ease.At(0.75f), Is.EqualTo(threeQuarters).Within(1e-5f));
    }
}
