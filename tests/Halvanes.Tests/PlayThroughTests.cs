using System.Linq;
using System.Xml.Linq;

namespace Halvanes.Tests;

/// <summary>A bot plays the game as it is, with keys and buttons. Where it gets stuck, a player does.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase), Parallelizable(ParallelScope.All)]
public sealed class PlayThroughTests
{
    /// <summary>All on the way.</summary>
    private static IEnumerable<string> Levels =>
        Directory.EnumerateFiles(Path.Combine(Snapshot.PROJECT, "content", "levels"), "?-?.xml").Select(file => Path.GetFileNameWithoutExtension(file)!).Order();

    private HeadlessGame m_game = null!;
    private Bot m_bot = null!;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    /// <summary>Another run, with other chances, and what one has bought on the maps before.</summary>
    [TestCaseSource(nameof(Levels))]
    public void ALevelCanBeWon(string level)
    {
        int map = level[0] - '1';
        m_game = HeadlessGame.OpenLevel(level, store =>
        {
            if (map > 0) Purchases.Make(store, map - 1, false);
        }, seed: 2);
        m_bot = new Bot(m_game);
        float seconds = 0f;
        Play(() =>
        {
            seconds = Level.I?.GetTimer() ?? seconds;
            return Level.I is null || IsWon();
        });
        Assert.That(seconds, Is.LessThan(3f * LevelFile.Read(level).Par), "nobody gets lost");
    }

    /// <summary>The first lesson and the first level, without any key.</summary>
    [TestCase("0-0")]
    [TestCase("1-1")]
    public void TwoThumbsAreEnough(string level)
    {
        m_game = HeadlessGame.OpenLevel(level, seed: 2);
        m_game.HasOnlyThumbs = true;
        m_bot = new Bot(m_game);
        Play(() => Level.I is null || Level.I.IsFinshed());
        Assert.That(Player.I?.IsDeath(), Is.Not.True);
    }

    /// <summary>Each alone. Who sees the last four has bought what one has after four maps; they ask for more than the bot can: it gets hearts.</summary>
    [Test]
    public void ARoomOfTheArenaCanBeWon([Range(0, 9)] int room)
    {
        XElement arena = XElement.Load(Path.Combine(Snapshot.PROJECT, "content", "levels", "Arena.xml"));
        XElement only = arena.Elements("Segment").ElementAt(room);
        if (only.Element("Out") is null) only.Add(new XElement("Out"));
        arena.ReplaceNodes(only);
        m_game = HeadlessGame.OpenLevel(arena.ToString(), store =>
        {
            store.AddCoins(10000, true);
            if (room > 5) Purchases.Make(store, 3, false);
        });
        m_bot = new Bot(m_game);
        int beaten = 0;
        Play(() =>
        {
            if (room > 5 && Player.I is { } hero && !hero.IsDeath() && hero.m_skelHanlder.m_health.m_fCurrValue < 30f) hero.AddHealth(70f);
            beaten = Level.I?.m_stats.m_amountEnemiesKill ?? beaten;
            return Level.I?.IsFinshed() != false;
        });
        Assert.That(beaten, Is.EqualTo(5 + room));
    }

    /// <summary>He runs into a pit behind the check point. Another life costs coins; without any he starts over.</summary>
    [TestCase(0u)]
    [TestCase(100u)]
    public void AFallIsNotTheEnd(uint coins)
    {
        m_game = HeadlessGame.Open("Stage001Scene", store =>
        {
            store.GetPlayerData().m_choiceCharacter = false;
            store.SetLevelFinised(new LevelInfo(0, 0, 0));
            store.AddCoins(coins, true);
        });
        m_bot = new Bot(m_game);
        Play(() => Player.I?.Object.Position.X > 118f);
        m_bot.Release();
        m_game.StepUntil(() =>
        {
            if (Player.I!.Object.Position.Y < 1f) m_game.Release(Key.Right);    // thorns throw him back to the road, and in he goes again
            else if (Player.I.IsRealOnGround()) m_game.Hold(Key.Right);
            return Player.I.IsDeath();
        }, limit: 60f);
        m_game.Release(Key.Right);
        Play(IsWon);
    }

    /// <summary>Up a branch, into the room over the road, past its guardian; and out again to the end. It is his third fall there: now it is certain.</summary>
    [Test]
    public void EachDiamondCanBeFound([Range(1, 6)] int map)
    {
        m_game = HeadlessGame.OpenLevel($"{map}-3", store =>
        {
            Purchases.Make(store, map - 1, half: true);
            store.AddCoins(5000, false);    // for other lives
            store.GetLevelOrCreateNew(new LevelInfo(0, map - 1, 2)).m_finishedSecretCount = 2;
        });
        m_bot = new Bot(m_game);
        Vault vault = new(m_game, m_bot, $"{map}-3");
        Play(() => vault.IsNear);
        vault.Visit();
        Play(() => UserStorageHandler.Instance.GetDiamondCount() == 1);
        Play(IsWon);
    }

    private static bool IsWon() => Level.I?.m_uiWinPage?.IsEnabled() == true;

    private void Play(Func<bool> goal) => new Patience(m_game).Play(m_bot.Step, goal);
}
