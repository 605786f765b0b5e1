using System.Linq;
using System.Xml.Linq;

namespace Halvanes.Tests;

/// <summary>A bot plays the game as it is, with keys and buttons. Where it gets stuck, a player does.</summary>
public sealed class PlayThroughTests
{
    private const int LOOK = 20;              // steps between two looks at what is painted
    private const int BATCHES = 100;
    private const float AREA = 4.7f;          // screens of painted pixels: three, and what a boss, a storm, a banner or the walls of a hall add for a moment
    private const float LONGEST = 1500f;      // seconds of a whole run
    private const float PATIENCE = 12f;       // seconds without anything new

    /// <summary>All on the way.</summary>
    private static IEnumerable<string> Levels =>
        Directory.EnumerateFiles(Path.Combine(Snapshot.PROJECT, "content", "levels"), "?-?.xml").Select(file => Path.GetFileNameWithoutExtension(file)!).Order();

    private HeadlessGame m_game = null!;
    private Bot m_bot = null!;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    [Test]
    public void FromTheFirstStartToTheWin()
    {
        m_game = new HeadlessGame();
        m_bot = new Bot(m_game);
        m_game.World.Scenes.Load("LoadingScene");
        Play(() => m_game.Find<UISelectCharacterPage>()?.IsEnabled() == true);
        m_game.Click("GirlNode");
        Play(() => m_game.World.Scenes.Active == "HomeScene");
        m_game.Click("PlayButtonStory");
        Play(() => IsWon() && LoadDataForLevel.m_levelSelected.m_levelID == 2);
        int coins = UserStorageHandler.Instance.GetCoins();

        m_game.Reopen("LoadingScene");
        m_game.StepUntil(() => m_game.World.Scenes.Active == "HomeScene");
        UserStorageHandler store = UserStorageHandler.Instance;
        Assert.That((store.IsLevelUnlock(new LevelInfo(0, 0, 3)), store.GetCoins(), store.GetPlayerData().m_currCharacter), Is.EqualTo((true, coins, 1)));
    }

    /// <summary>Another run, with other chances.</summary>
    [TestCaseSource(nameof(Levels))]
    public void ALevelCanBeWon(string level)
    {
        m_game = HeadlessGame.OpenLevel(level, seed: 2);
        m_bot = new Bot(m_game);
        float seconds = 0f;
        Play(() =>
        {
            seconds = Level.I?.GetTimer() ?? seconds;
            return Level.I is null || IsWon();
        });
        Assert.That(seconds, Is.LessThan(3f * LevelFile.Read(level).Par), "nobody gets lost");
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
        m_game.Hold(Key.Right);
        m_game.StepUntil(() => Player.I!.Object.Position.Y < 1f);
        m_game.Release(Key.Right);
        m_game.StepUntil(() => Player.I!.IsDeath(), limit: 60f);
        Play(IsWon);
    }

    /// <summary>Up a branch, into the room over the road, past its guardian; and out again to the end.</summary>
    [Test]
    public void TheFirstDiamondCanBeFound()
    {
        m_game = HeadlessGame.OpenLevel("1-3");
        m_bot = new Bot(m_game) { FightsAll = true };
        LevelFile.Thing door = LevelFile.Read("1-3").Things.Find(thing => thing.Kind == "SecretDoor")!;
        Play(() => Player.I!.Object.Position.X > door.At.X - 3.5f && Player.I.IsRealOnGround());
        Walk(door.At.X - 2.7f);
        m_game.Press(Key.Up);
        m_game.Step(60);
        Walk(door.At.X - 3.4f);
        m_game.Press(Key.Up);
        m_game.Step(14);
        Walk(door.At.X - 0.5f);
        Play(() => UserStorageHandler.Instance.GetDiamondCount() == 1);
        Play(() => TutorialManager.Instance.IsShowing());
        Play(() => !TutorialManager.Instance.IsShowing());
        Walk(door.At.X - 2f);
        Play(IsWon);
    }

    private void Walk(float x)
    {
        m_bot.Release();
        bool right = Player.I!.Object.Position.X < x;
        m_game.Hold(right ? Key.Right : Key.Left);
        m_game.StepUntil(() => Player.I!.Object.Position.X < x != right);
        m_bot.Release();
        m_game.Step(20);
    }

    private static bool IsWon() => Level.I?.m_uiWinPage?.IsEnabled() == true;

    private void Play(Func<bool> goal)
    {
        string last = "";
        int since = 0;
        for (int steps = 0; !goal(); steps++)
        {
            m_bot.Step();
            if (steps % LOOK != 0) continue;
            if (Level.I is { m_paused: false } level && level.m_hud.IsEnabled()) CheckCost();
            string news = News();
            if (news != last) (last, since) = (news, steps);
            if (steps > LONGEST * 60f) Assert.Fail($"{news}: no end after {LONGEST} seconds. {Keep()} shows it.");
            if (steps - since > PATIENCE * 60f) Assert.Fail($"{news}: nothing new for {PATIENCE} seconds, {Left()} left. {Keep()} shows it.");
        }
    }

    private static string Left() =>
        Level.I is { m_activeList: { Count: > 0 } foes } ? string.Join(", ", foes.ConvertAll(foe => $"{foe.Object.Name} at {foe.Object.Position.X:0.0},{foe.Object.Position.Y:0.0}")) : "nobody";

    private void CheckCost()
    {
        (int batches, float area) = (m_game.List.BatchCount, m_game.List.FindArea());
        if (batches > BATCHES || area > AREA) Assert.Fail($"{News()}: {batches} batches and {area:0.00} screens to paint. {Keep()} shows them.");
    }

    /// <summary>Changes with all that a player would call going on.</summary>
    private string News()
    {
        string scene = m_game.World.Scenes.Active;
        if (Level.I is not { } level) return scene;
        return $"{scene}, {LoadDataForLevel.m_levelSelected.GetTitle()}, {level.m_player.Object.Position.X:0} from the start, {level.m_stats.m_amountEnemiesKill} enemies down, {level.m_activeList.Sum(static foe => foe.m_skelHanlder.m_health.m_fCurrValue):0} to go{(m_game.Find<BossEntity>() is { m_isStartIntro: true } boss ? $", the boss at {boss.m_health.m_fCurrValue:0}" : "")}";
    }

    private string Keep()
    {
        string file = Path.Combine("artifacts", "pictures", $"bot-{Level.I?.m_LevelPlatform.Object.Name}.png");
        Directory.CreateDirectory(Path.Combine(Snapshot.PROJECT, "artifacts", "pictures"));
        m_game.Picture().Save(Path.Combine(Snapshot.PROJECT, file));
        return file;
    }
}
