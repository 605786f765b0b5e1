using System.Numerics;

namespace Halvanes.Tests;

/// <summary>How bodies meet floors and shelves.</summary>
public class MoverTests
{
    private HeadlessGame m_game = null!;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    [TestCase(0.1f, 0f, TestName = "NearGroundIsReached")]
    [TestCase(0.17f, 0.16f, TestName = "FartherGroundIsNot")]
    public void Falls(float height, float after)
    {
        Controller2D body = Open(height, "Ground", "");
        body.Move(new Vector2(0f, -0.01f), false);
        Assert.That(body.Object.Position.Y, Is.EqualTo(after).Within(0.001f));
        Assert.That(body.collisions.below, Is.EqualTo(after == 0f));
    }

    [Test]
    public void AShelfCarriesWhoComesFromAbove()
    {
        Controller2D body = Open(-1f, "Through", "Through");
        for (int step = 0; step < 20; step++) body.Move(new Vector2(0f, 0.1f), false);
        Assert.That(body.Object.Position.Y, Is.EqualTo(1f).Within(0.001f), "one jumps up through it");
        for (int step = 0; step < 20; step++) body.Move(new Vector2(0f, -0.1f), false);
        Assert.That(body.Object.Position.Y, Is.EqualTo(0f).Within(0.001f));
        body.Move(new Vector2(0f, -0.1f), -0.9f * Vector2.UnitY, false);
        Assert.That(body.collisions.below);
        for (int step = 0; step < 20; step++) body.Move(new Vector2(0f, -0.1f), -Vector2.UnitY, false);
        Assert.That(body.Object.Position.Y, Is.EqualTo(-2f).Within(0.001f), "whoever asks for it drops through");
    }

    /// <summary>Though each ray of the platform meets the other one first.</summary>
    [Test]
    public void TwoInOnePlaceAreBothCarried()
    {
        m_game = HeadlessGame.OpenObjects("""
            <Object>
              <Object name="Floor" layer="Ground" at="0,-0.25"><BoxCollider size="4,0.5"/><PlatformController passengerMask="Player Enemy"/></Object>
              <Object layer="Enemy"><BoxCollider size="3,2" offset="0,1"/><Controller2D collisionMask="Ground"/></Object>
              <Object layer="Player"><BoxCollider size="1,2" offset="0,1"/><Controller2D collisionMask="Ground"/></Object>
            </Object>
            """);
        List<Controller2D> bodies = [];
        m_game.World.FindAll(bodies);
        for (int step = 0; step < 10; step++) m_game.Find<PlatformController>()!.MoveAll(new Vector3(0f, 0.1f, 0f));
        Assert.That(bodies.ConvertAll(static body => MathF.Round(body.Object.Position.Y, 2)), Is.EqualTo([1f, 1f]));
    }

    /// <summary>A body of 1 x 2 whose feet are so high above the top of a floor.</summary>
    private Controller2D Open(float height, string layer, string tag)
    {
        m_game = HeadlessGame.OpenObjects(FormattableString.Invariant($"""
            <Object>
              <Object layer="{layer}" tag="{tag}" at="0,-0.25"><BoxCollider size="10,0.5"/></Object>
              <Object at="0,{height}"><BoxCollider size="1,2" offset="0,1"/><Controller2D collisionMask="Ground Through"/></Object>
            </Object>
            """));
        return m_game.Find<Controller2D>()!;
    }
}
