namespace Halvanes.Tests;

public sealed class SingleTests
{
    private sealed class Boss : Singleton<Boss>;

    private sealed class Clerk : SingletonK<Clerk>
    {
        public int Prepared { get; private set; }

        protected override void Initialize() => Prepared++;
    }

    private sealed class Guest : TSingleton<Guest>;

    [Test]
    public void TheFirstStaysTheOnlyOne()
    {
        using HeadlessGame game = new();
        Boss boss = Boss.Instance;
        Assert.That(boss.Object.Name, Is.EqualTo("Boss(Singleton)"));
        SceneObject spare = game.World.Create("spare");
        spare.Add<Boss>();
        Assert.That(spare.Exists(), Is.False);
        Assert.That(Boss.Instance, Is.SameAs(boss));
        game.Step();

        game.World.Destroy(boss.Object);
        game.Step();
        Assert.That(Boss.Instance.Exists(), Is.False, "nobody comes back while the game ends");
        Assert.That(game.Find<Boss>().Exists(), Is.False);
    }

    [Test]
    public void OneThatIsPlacedIsTakenOverAndPreparedOnce()
    {
        using HeadlessGame game = new();
        Clerk placed = game.World.Create("placed").Add<Clerk>();
        Assert.That(Clerk.Instance, Is.SameAs(placed));
        Assert.That(Clerk.Instance.Prepared, Is.EqualTo(1));
    }

    [Test]
    public void AGuestIsNeverMadeAndMayComeAgain()
    {
        using HeadlessGame game = new();
        Assert.That(Guest.Instance.Exists(), Is.False);
        Guest first = game.World.Create("first").Add<Guest>();
        Assert.That(Guest.Instance, Is.SameAs(first));
        game.World.Destroy(first.Object);
        game.Step();
        Assert.That(Guest.Instance.Exists(), Is.False);
        Assert.That(game.World.Create("second").Add<Guest>(), Is.SameAs(Guest.Instance));
    }
}
