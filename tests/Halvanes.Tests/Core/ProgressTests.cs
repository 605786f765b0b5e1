namespace Halvanes.Tests;

public sealed class ProgressTests
{
    private static UserStorageHandler Store => UserStorageHandler.Instance;

    /// <param name="furthest">Map and level reached, "!" when it is won, "*" when its map is finished.</param>
    [TestCase("", "0-0", "0-1 1-0")]
    [TestCase("1-3", "0-7 1-0 1-3", "1-4 2-0")]
    [TestCase("1-3!", "0-7 1-3 1-4", "1-5 2-0")]
    [TestCase("1-7!*", "1-7 2-0", "2-1 3-0")]
    public void TheNextLevelOpensWhenOneIsWon(string furthest, string open, string locked)
    {
        using HeadlessGame game = new();
        if (furthest.Length > 0)
        {
            LevelInfo reached = Level(furthest[..3]);
            Store.GetLevelOrCreateNew(reached).m_finishedCount = furthest.Contains('!') ? 1 : 0;
            Store.GetMap(reached, true)!.m_finised = furthest.Contains('*');
        }
        foreach (string level in open.Split(' ')) Assert.That(Store.IsLevelUnlock(Level(level)), Is.True, level);
        foreach (string level in locked.Split(' ')) Assert.That(Store.IsLevelUnlock(Level(level)), Is.False, level);
    }

    [Test]
    public void AMapIsFinishedOnceItsLastLevelIsKnown()
    {
        using HeadlessGame game = new();
        Store.SetLevelCheckPoint(Level("0-5"), 2);
        Store.SetLevelFinised(Level("0-5"));
        Assert.That(Store.GetLastMap()!.m_finised, Is.False);
        Assert.That(Store.CheckExistCheckPoint(), Is.False, "a won level needs no check point");
        Assert.That(Store.GetLastLevelID(true), Is.EqualTo(5));

        Store.GetLevelOrCreateNew(Level("0-7"));
        Assert.That(Store.GetLastLevelID(true), Is.EqualTo(6));
        Store.SetLevelFinised(Level("0-5"));
        Assert.That(Store.GetLastMap()!.m_finised, Is.True);
    }

    [Test]
    public void RecordsStayInOrderWhateverIsPlayedFirst()
    {
        using HeadlessGame game = new();
        foreach (string level in "1-3 0-5 1-1 1-2".Split(' ')) Store.GetLevelOrCreateNew(Level(level));
        Store.GetLevelOrCreateNew(new LevelInfo());
        Assert.That(Store.GetPlayerData().m_stages.ConvertAll(stage => stage.m_id), Is.EqualTo([-1, 0]));
        Assert.That(Store.GetLastMap()!.m_infos.ConvertAll(level => level.m_id), Is.EqualTo([1, 2, 3]));
        Assert.That(Store.GetMap(Level("5-0"), false), Is.Null);
    }

    [Test]
    public void ACheckPointBelongsToOneLevel()
    {
        using HeadlessGame game = new();
        Store.GetLevelOrCreateNew(Level("0-2"));
        Store.GetLevelOrCreateNew(Level("0-3"));
        Store.SetLevelCheckPoint(Level("0-3"), 4);
        Assert.That(Store.GetCheckPoint(Level("0-2")), Is.EqualTo(-1));
        Assert.That(Store.GetCheckPoint(Level("0-3")), Is.EqualTo(4));
        Assert.That(Store.GetCheckPoint(Level("0-4")), Is.EqualTo(-1), "never started");
        Assert.That(Store.CheckExistCheckPoint(), Is.False, "and that clears it");
    }

    [Test]
    public void ThePurseNeverRunsOver()
    {
        using HeadlessGame game = new();
        Store.AddCoins(30, true);
        Store.RemoveCoins(50, true);
        Assert.That(Store.GetCoins(), Is.Zero);
        Store.AddCoins(uint.MaxValue, true);
        Store.AddCoins(100, true);
        Assert.That(Store.GetPlayerData().m_uCoins, Is.EqualTo(uint.MaxValue));
        Assert.That(Store.GetCoins(), Is.EqualTo(int.MaxValue));
    }

    private static LevelInfo Level(string name) => new(0, name[0] - '0', name[2] - '0');
}
