using System.Numerics;

namespace Halvanes.Tests;

/// <summary>The numbers that every level is built on.</summary>
public class MovementTests : TrainingGround
{
    private const float WALL = 58.5f;

    [Test]
    public void RunsSixUnitsASecondFromTheVeryNextStep()
    {
        float start = X;
        Game.Hold(Key.Right);
        Game.Step();
        Assert.That(X, Is.GreaterThan(start));
        Game.Step(59);
        Game.Release(Key.Right);
        Assert.That(X - start, Is.EqualTo(6f).Within(0.01f));
        Game.Step();
        float end = X;
        Game.Step(5);
        Assert.That(X, Is.EqualTo(end), "he stands at once");
    }

    [Test]
    public void AJumpIsAlwaysAsHighAndAsFar()
    {
        PutAt(11f);
        Game.Hold(Key.Right);
        Game.Press(Key.Up);
        (float height, float way) = Watch();
        Assert.That(height, Is.EqualTo(3.83f).Within(0.02f));
        Assert.That(way, Is.EqualTo(4.7f).Within(0.15f));
    }

    /// <summary>Both keys, however close: he flies on, and no blow holds him in the air.</summary>
    [TestCase(Key.Space, Key.Up, 0)]
    [TestCase(Key.Space, Key.Up, 2)]
    [TestCase(Key.Up, Key.Space, 0)]
    public void ABlowNeverStopsAJump(Key first, Key second, int steps)
    {
        PutAt(11f);
        Game.Press(Key.Space);
        Game.StepUntil(() => !Skel.m_skel.IsAnimationRunning || !Skel.IsGroundAttacking());
        Game.Hold(Key.Right);
        Game.Hold(first);
        Game.Step(steps);
        Game.Hold(second);
        Game.StepUntil(() => !Hero.IsOnGround(), limit: 1f);
        Assert.That(Skel.IsGroundAttacking(), Is.False);
        float start = X;
        Game.Step(15);
        Assert.That(X - start, Is.GreaterThan(1.3f));
    }

    /// <summary>Past an edge there is only the kick, for those who have bought it.</summary>
    [TestCase(true, PlayerSkel.State.HighKickAttack)]
    [TestCase(false, PlayerSkel.State.Run)]
    public void PastAnEdgeNobodyJumps(bool bought, PlayerSkel.State answer)
    {
        Hero.m_fullSkill = bought;
        Hero.Object.Position = new Vector3(40f, 3.2f, 0f);    // on a shelf
        Game.StepUntil(Stands);
        Game.Press(Key.Up);
        Game.Step(10);
        Game.StepUntil(Stands);
        Game.Hold(Key.Right);
        Game.StepUntil(() => !Hero.IsOnGround());
        Game.Press(Key.Up);
        Assert.That(Skel.GetState(), Is.EqualTo(answer));
    }

    [TestCase(5, 4.9f, 0f, TestName = "AnEarlyHighKickIsHigher")]
    [TestCase(23, 0f, 6.1f, TestName = "ALateHighKickIsFarther")]
    public void HighKicks(int steps, float high, float far)
    {
        PutAt(11f);
        Game.Hold(Key.Right);
        Game.Press(Key.Up);
        Game.Step(steps);
        Game.Press(Key.Up);
        Assert.That(Skel.GetState(), Is.EqualTo(PlayerSkel.State.HighKickAttack));
        (float height, float way) = Watch();
        if (high > 0f) Assert.That(height, Is.EqualTo(high).Within(0.2f));
        if (far > 0f) Assert.That(way + steps * 0.1f, Is.EqualTo(far).Within(0.2f));
    }

    [Test]
    public void ADashIsShortFastAndUnhurt()
    {
        PutAt(25.5f);
        for (int tap = 0; tap < 3; tap++) Game.Press(Key.Right);    // the first time in a life it takes three
        float start = X;
        Game.Press(Key.Space);
        Assert.That(Skel.IsRangeAttacking());
        Assert.That(Hero.TakeDamage(10, Vector3.UnitX, PlayerSkel.DamageType.Normal, false, true), Is.False);
        float seconds = Game.StepUntil(() => !Skel.IsRangeAttacking());
        Assert.That(X - start, Is.InRange(4f, 4.6f));
        Assert.That(seconds, Is.LessThan(0.3f));
    }

    [Test]
    public void ADiveGoesTwoAheadForThreeDown()
    {
        PutAt(11f);
        Game.Press(Key.Up);
        Game.StepUntil(() => Hero.Vel.Y <= 0f);
        float height = Y, start = X;
        Game.Press(Key.Space);
        Assert.That(Skel.IsAirAttacking());
        float seconds = Game.StepUntil(Hero.IsRealOnGround);
        Assert.That((X - start) / height, Is.EqualTo(2f / 3f).Within(0.1f));
        Assert.That(height / seconds, Is.GreaterThan(20f));
    }

    /// <summary>Also when he lands just beside it.</summary>
    [TestCase(0f)]
    [TestCase(1.3f)]
    public void ASpringThrowsHimToALedgeFiveUnitsUp(float beside)
    {
        Hero.Object.Position = new Vector3(29.5f + beside, 2f, 0f);
        float top = 0f;
        Game.StepUntil(() => (top = MathF.Max(top, Y)) > 3f && Hero.Vel.Y < 0f);
        Assert.That(top, Is.EqualTo(0.86f + 5.5f).Within(0.2f));
    }

    /// <summary>At the top of a throw no note hides him, and nothing waits there unseen.</summary>
    [Test]
    public void WhomASpringThrowsStaysBelowTheNotes()
    {
        const float NOTE = 1.3f;    // units
        Hero.Object.Position = new Vector3(29.5f, 2f, 0f);
        Game.StepUntil(() => Y > 5f);
        float free = float.PositiveInfinity;
        for (int i = 0; i < 30; i++)
        {
            free = MathF.Min(free, CameraFollow.I!.m_topMarker.GetPos().Y - Hero.Object.Get<BoxCollider>()!.Bounds.Max.Y);
            Game.Step();
        }
        Assert.That(free, Is.GreaterThan(NOTE));
    }

    [Test]
    public void AWallStopsHim()
    {
        PutAt(54f);
        Game.Hold(Key.Right);
        Game.Step(60);
        Assert.That(X, Is.EqualTo(WALL - 0.4f).Within(0.02f));
    }

    [Test]
    public void ThePictureRestsInAJumpAndGoesWithHimAsHeRuns()
    {
        PutAt(25f);
        Game.Step(60);
        Vector3 before = CameraFollow.I!.Object.Position;
        Game.Press(Key.Up);
        Game.Step(20);
        Assert.That(Y, Is.GreaterThan(3f));
        Assert.That(Vector3.Distance(CameraFollow.I.Object.Position, before), Is.LessThan(0.01f));
        Game.StepUntil(Stands);
        Game.Hold(Key.Right);
        Game.Step(60);
        Assert.That(CameraFollow.I.Object.Position.X - X, Is.EqualTo(-0.5f).Within(0.01f), "half a unit behind, no more");
    }

    /// <summary>On a keyboard one key is often still down when the next is pressed.</summary>
    [Test]
    public void TheLastKeyPressedLeadsAndTheOtherTakesOver()
    {
        PutAt(10f);
        Game.Hold(Key.Right);
        Game.Step(10);
        Game.Hold(Key.Left);
        Assert.That(WayOfTenSteps(), Is.Negative);
        Game.Release(Key.Left);
        Assert.That(WayOfTenSteps(), Is.Positive);

        float WayOfTenSteps()
        {
            Game.Step(10);    // he turns
            float from = X;
            Game.Step(10);
            return X - from;
        }
    }

    [Test]
    public void AThumbThatSlidesTurnsHim()
    {
        Vector2 PlaceOf(string button)
        {
            Vector3 place = Game.World.Find(button)!.Position;
            return new Vector2(place.X, place.Y) * Game.World.Screen.Size / Game.World.Screen.CanvasSize;
        }

        const int THUMB = 1;
        Game.StepUntil(() => Game.Shows("PauseButton"));
        Game.Point(PlaceOf("MoveRightButton"), true, THUMB);
        Game.Step(30);
        Assert.That(Hero.Vel.X, Is.EqualTo(6f));
        Game.Point(PlaceOf("MoveLeftButton"), true, THUMB);
        Game.Step(2);
        Assert.That(Hero.Vel.X, Is.EqualTo(-6f));
        Game.Point(PlaceOf("MoveLeftButton"), false, THUMB);
        Game.Step(2);
        Assert.That(Hero.Vel.X, Is.Zero);
    }
}
