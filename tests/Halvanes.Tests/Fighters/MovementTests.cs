namespace Halvanes.Tests;

/// <summary>The numbers that every level is built on.</summary>
public class MovementTests
{
    private HeadlessGame m_game = null!;
    private Player m_hero = null!;

    [SetUp]
    public void SetUp()
    {
        m_game = HeadlessGame.Open("TrainingScene");
        m_hero = m_game.Find<Player>()!;
        m_game.StepUntil(() => m_hero.IsRealOnGround() && m_hero.m_skelHanlder.IsState(PlayerSkel.State.Idle));
    }

    [TearDown]
    public void TearDown() => m_game.Dispose();

    [Test]
    public void RunsSixUnitsASecondFromTheVeryNextStep()
    {
        float start = m_hero.Object.Position.X;
        m_game.Hold(Key.Right);
        m_game.Step();
        Assert.That(m_hero.Object.Position.X, Is.GreaterThan(start));
        m_game.Step(59);
        m_game.Release(Key.Right);
        Assert.That(m_hero.Object.Position.X - start, Is.EqualTo(6f).Within(0.01f));
        m_game.Step();
        float end = m_hero.Object.Position.X;
        m_game.Step(5);
        Assert.That(m_hero.Object.Position.X, Is.EqualTo(end), "he stands at once");
    }

    [Test]
    public void AJumpIsAlwaysAsHighAndAsFar()
    {
        float top = 0f, start = m_hero.Object.Position.X;
        m_game.Hold(Key.Right);
        m_game.Press(Key.Up);
        float time = m_game.StepUntil(() =>
        {
            top = MathF.Max(top, m_hero.Object.Position.Y);
            return m_hero.Object.Position.Y > 0.5f == false && top > 1f && m_hero.IsRealOnGround();
        });
        Assert.Multiple(() =>
        {
            Assert.That(top, Is.EqualTo(3.83f).Within(0.02f));
            Assert.That(time, Is.EqualTo(0.78f).Within(0.02f));
            Assert.That(m_hero.Object.Position.X - start, Is.EqualTo(4.7f).Within(0.15f));
        });
    }

    [Test]
    public void AWallStopsHim()
    {
        m_game.Hold(Key.Right);
        m_game.Step(60 * 6);
        Assert.That(m_hero.Object.Position.X, Is.EqualTo(29f - 0.4f).Within(0.02f));
    }
}
