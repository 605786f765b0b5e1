namespace Halvanes.Tests;

/// <summary>Whatever is pressed, the game goes on, there is a way home, and nothing is left behind.</summary>
[Long]
public sealed class ChildTests
{
    private const int VISIT = 60;                   // seconds until it is called home
    private const long MORE_MEMORY = 24 << 20;      // bytes that the second half may add: levels that were open stay ready
    private const int STILL_THERE = 2;              // levels that are remembered until the next one

    /// <summary>For a few minutes; for an hour with: ./test --filter "Name~AChild" --test-parameter minutes=60</summary>
    /// <param name="isRich">It sits down at the game of somebody who has come far.</param>
    [TestCase(1, false)]
    [TestCase(2, true)]
    public void AChildBreaksNothing(int seed, bool isRich)
    {
        using HeadlessGame game = new(seed: seed);
        if (isRich) ComeFar();
        game.World.Scenes.Load("LoadingScene");
        Child child = new(game, seed);
        int visits = TestContext.Parameters.Get("minutes", 5) * 60 / VISIT;
        Heap? halfway = null;
        List<WeakReference> levels = [];
        for (int visit = 0; visit < visits; visit++)
        {
            child.Play(VISIT);
            if (Level.I is { } level) levels.Add(new WeakReference(level));
            string place = $"{game.World.Scenes.Active}: {string.Join(", ", UIHandler.I?.ActivedMenus.ConvertAll(page => page.Object.Name) ?? [])}";
            Assert.That(child.GoHome(), Is.True, $"There is no way home from {place}.");
            if (visit == visits / 2) halfway = new Heap(game.World);
        }
        Heap end = new(game.World);
        Assert.That(end.Size, Is.LessThan(halfway!.Size + MORE_MEMORY), end.GrownSince(halfway));
        GC.Collect();
        Assert.That(levels.FindAll(level => level.IsAlive), Has.Count.LessThanOrEqualTo(STILL_THERE), $"of {levels.Count} levels");
    }

    private static void ComeFar()
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        store.GetPlayerData().m_tutFinished = true;
        for (int level = 0; level < 3; level++) store.SetLevelFinised(new LevelInfo(0, 0, level));
        store.AddCoins(100000, true);
    }
}
