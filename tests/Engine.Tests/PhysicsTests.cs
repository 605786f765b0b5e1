using System.Numerics;

namespace Halvanes.Tests;

public sealed class PhysicsTests
{
    private const int ALL = -1;

    private HeadlessGame m_game = null!;

    private Physics Physics => m_game.World.Physics;

    [SetUp]
    public void OpenGame() => m_game = new HeadlessGame();

    [TearDown]
    public void CloseGame() => m_game.Dispose();

    // One box from 4 to 6 and from 0 to 2.
    [TestCase(0f, 1f, 1f, 0f, 10f, 4f)]
    [TestCase(10f, 1f, -3f, 0f, 10f, 4f)]               // the direction's length does not matter
    [TestCase(5f, 9f, 0f, -1f, 7f, 7f)]                 // its end touches
    [TestCase(5f, 9f, 0f, -1f, 6.9f, null)]
    [TestCase(0f, 2f, 1f, 0f, float.PositiveInfinity, 4f)]    // along the upper edge
    [TestCase(0f, 2.01f, 1f, 0f, 10f, null)]
    [TestCase(5f, 1f, 1f, 0f, 10f, 0f)]                 // begins inside
    [TestCase(5f, 1f, 0f, 0f, 0f, 0f)]                  // a point
    [TestCase(7f, 1f, 1f, 0f, 10f, null)]               // behind it
    [TestCase(2f, -2f, 1f, 1f, 10f, 2.828427f)]
    public void ARayReportsHowFarItCame(float x, float y, float right, float up, float length, float? distance)
    {
        BoxCollider box = Add("box", 5f, 1f, 2f, 2f);
        bool isHit = Physics.Ray(new Vector2(x, y), new Vector2(right, up), length, ALL, out RayHit hit);
        Assert.That(isHit ? hit.Distance : (float?)null, Is.EqualTo(distance).Within(1e-5f));
        if (isHit) Assert.That(hit.Box, Is.SameAs(box));
    }

    [Test]
    public void TheNearestIsHitAndOfEqualOnesTheOlder()
    {
        Add("far", 9f, 0f, 2f, 2f);
        BoxCollider older = Add("older", 5f, 1f, 2f, 2f);
        BoxCollider younger = Add("younger", 5f, -1f, 2f, 2f);
        Assert.That(Hit(Vector2.Zero, Vector2.UnitX), Is.SameAs(older));
        older.Object.Position += new Vector3(0.1f, 0f, 0f);
        Assert.That(Hit(Vector2.Zero, Vector2.UnitX), Is.SameAs(younger));
        Assert.That(Hit(Vector2.Zero, Vector2.UnitX, younger), Is.SameAs(older));
    }

    [Test]
    public void OnlyWhatIsActiveAndOnItsLayerIsHitAndPlacesAreLive()
    {
        SceneObject parent = m_game.World.Create("parent");
        BoxCollider box = Add("box", 0f, 0f, 1f, 1f, parent);
        Assert.That(Seen(), Is.EqualTo("box"));

        box.Enabled = false;
        Assert.That(Seen(), Is.Empty);
        box.Enabled = true;
        parent.SetActive(false);
        Assert.That(Seen(), Is.Empty);
        parent.Position = new Vector3(50f, 0f, 0f);
        Assert.That(box.Bounds, Is.EqualTo(new Bounds(new Vector2(49.5f, -0.5f), new Vector2(50.5f, 0.5f))));
        parent.SetActive(true);
        Assert.That(Seen(), Is.Empty);
        parent.Position = default;
        Assert.That(Seen(), Is.EqualTo("box"));
        box.Offset = new Vector2(8f, 0f);
        Assert.That(Seen(), Is.Empty);
        box.Size = new Vector2(20f, 1f);
        Assert.That(Seen(), Is.EqualTo("box"));
        box.Object.Layer = 3;
        Assert.That(Seen(1 << 3), Is.EqualTo("box"));
        Assert.That(Seen(1 << 2), Is.Empty);

        m_game.World.Destroy(parent);
        parent.Position = new Vector3(0f, 0.1f, 0f);    // in its last step it may still move
        Assert.That(Seen(), Is.Empty);
    }

    [Test]
    public void ATurnedBoxIsHitTurned()
    {
        BoxCollider box = Add("box", 0f, 0f, 2f, 2f);
        box.Object.Angle = 45f;
        Assert.That(box.Bounds.Max.X, Is.EqualTo(1.41421f).Within(1e-4f));
        Assert.That(Physics.Ray(new Vector2(-5f, 0.5f), Vector2.UnitX, 10f, ALL, out RayHit hit), Is.True);
        Assert.That(hit.Distance, Is.EqualTo(5f - 1.41421f + 0.5f).Within(1e-4f));
        Assert.That(Seen(ALL, new Bounds(new Vector2(0.9f), new Vector2(1.2f))), Is.Empty);    // in a corner of its bounds
        Assert.That(Seen(ALL, new Bounds(new Vector2(0.6f), new Vector2(1.2f))), Is.EqualTo("box"));
    }

    [Test]
    public void WhereverManyBoxesGoTheGridFindsWhatALookAtAllOfThemFinds()
    {
        Dice dice = new(7);
        List<BoxCollider> boxes = [];
        for (int i = 0; i < 300; i++) boxes.Add(Add($"{i}", 0f, 0f, dice.Float(0.2f, i % 20 == 0 ? 90f : 3f), dice.Float(0.2f, 3f)));
        List<BoxCollider> found = [];
        for (int round = 0; round < 200; round++)
        {
            for (int i = 0; i < 30; i++)
            {
                SceneObject moved = boxes[dice.Int(0, boxes.Count)].Object;
                moved.Position = new Vector3(dice.Float(-60f, 60f), dice.Float(-9f, 9f), 0f) * (dice.Int(0, 20) == 0 ? 100f : 1f);
                if (dice.Int(0, 4) == 0) moved.SetActive(!moved.IsOn);
            }
            Bounds area = Bounds.Around(new Vector2(dice.Float(-60f, 60f), dice.Float(-9f, 9f)), new Vector2(dice.Float(0f, 30f), 2f));
            found.Clear();
            Physics.Touching(area, ALL, found);
            Assert.That(found, Is.EqualTo(boxes.FindAll(box => box.Object.IsActive && box.Bounds.Touches(area))));
        }
    }

    [Test]
    public void AnAnswerHoldsWhileOthersAsk()
    {
        BoxCollider wall = Add("wall", 3f, 0f, 1f, 1f);
        for (int i = 0; i < 100; i++) Add("crowd", 100f, 0f, 1f, 1f);
        Nearby mine = Physics.Near(Bounds.Around(Vector2.Zero, new Vector2(8f)), ALL);
        for (int i = 0; i < 5; i++) Physics.Near(Bounds.Around(new Vector2(100f, 0f), Vector2.One), ALL);
        Assert.That(mine.Ray(Vector2.Zero, Vector2.UnitX, 4f, out RayHit hit) ? hit.Box : null, Is.SameAs(wall));
    }

    private BoxCollider Add(string name, float x, float y, float width, float height, SceneObject? parent = null)
    {
        BoxCollider box = m_game.World.Create(name, parent).Add<BoxCollider>();
        box.Object.Position = new Vector3(x, y, 0f);
        box.Size = new Vector2(width, height);
        return box;
    }

    private BoxCollider? Hit(Vector2 from, Vector2 direction, BoxCollider? except = null) =>
        Physics.Ray(from, direction, 100f, ALL, out RayHit hit, except) ? hit.Box : null;

    /// <summary>Names of what touches the area; of what is around the middle, when none is given.</summary>
    private string Seen(int layers = ALL, Bounds? area = null)
    {
        List<BoxCollider> found = [];
        Physics.Touching(area ?? Bounds.Around(Vector2.Zero, Vector2.One), layers, found);
        return string.Join(" ", found.ConvertAll(box => box.Object.Name));
    }
}
