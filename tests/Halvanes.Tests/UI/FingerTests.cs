using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Two thumbs and no key.</summary>
public sealed class FingerTests : TrainingGround
{
    private const int LEFT = 1, RIGHT = 2;    // thumbs

    [SetUp]
    public void WaitForTheButtons() => Game.StepUntil(() => Game.Shows("PauseButton"));

    /// <summary>Left goes before right. Whichever is still down counts.</summary>
    [Test]
    public void OfTwoFingersTheOneThatIsDownCounts()
    {
        Put(RIGHT, "MoveRightButton");
        Assert.That(Way(), Is.Positive);
        Put(LEFT, "MoveLeftButton");
        Assert.That(Way(), Is.Negative);
        Lift(LEFT, "MoveLeftButton");
        Assert.That(Way(), Is.Positive);
        Put(LEFT, "MoveRightButton");
        Lift(RIGHT, "MoveRightButton");
        Assert.That(Way(), Is.Positive, "two on the same button");
        Lift(LEFT, "MoveRightButton");
        Assert.That(Way(), Is.Zero);
    }

    private int Way()
    {
        Game.Step(10);    // he turns
        return MathF.Sign(Hero.Vel.X);
    }

    private void Put(int finger, string button) => Point(finger, button, true);
    private void Lift(int finger, string button) => Point(finger, button, false);

    private void Point(int finger, string button, bool down)
    {
        Game.Point(PlaceOf(button), down, finger);
        Game.Step(2);
    }

    private Vector2 PlaceOf(string name)
    {
        Vector3 place = Game.World.Find(name)!.Position;
        return new Vector2(place.X, place.Y) * Game.World.Screen.Size / Game.World.Screen.CanvasSize;
    }
}
