using System.Numerics;

namespace Halvanes.Tests;

/// <summary>A bot plays the game as it is, with keys and buttons. Where it gets stuck, a player does.</summary>
public sealed class PlayThroughTests
{
    private const int LOOK = 20;              // steps between two looks at what is shown
    private const int BATCHES = 100;
    private const float AREA = 3f;            // screens of painted pixels
    private const float PATIENCE = 12f;       // seconds without anything new

    private HeadlessGame m_game = null!;
    private Bot m_bot = null!;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    [TestCase("0-0")]
    [TestCase("1-1")]
    [TestCase("1-2")]
    [TestCase("1-3")]
    public void ALevelCanBeWon(string level)
    {
        m_game = HeadlessGame.OpenLevel(level);
        m_bot = new Bot(m_game);
        Play(() => Level.I is null || Level.I.m_uiWinPage?.IsEnabled() == true);
    }

    [Test]
    public void FromTheFirstStartToTheWin()
    {
        m_game = new HeadlessGame();
        m_bot = new Bot(m_game);
        m_game.World.Scenes.Load("LoadingScene");
        PlayUntilScene("IntroScene");
        Click("GirlNode");
        PlayUntilScene("HomeScene");
        Click("PlayButtonStory");
        Play(() => Level.I is { m_uiWinPage: { } page, m_LevelPlatform.m_info.m_levelID: 2 } && page.IsEnabled());
    }

    /// <summary>As soon as it is there.</summary>
    private void Click(string name)
    {
        Play(() => m_game.Shows(name));
        m_game.Picture().Save($"/tmp/bot/click-{m_pictures++:000}-{name}.png");
        m_game.Click(name);
    }

    private void PlayUntilScene(string scene) => Play(() => m_game.World.Scenes.Active == scene);

    private int m_pictures;
    private void Play(Func<bool> goal)
    {
        string last = "";
        int since = 0;
        for (int steps = 0; steps % LOOK != 0 || !goal(); steps++)
        {
            m_bot.Step();
            if (steps % LOOK != 0) continue;
            DrawList list = m_game.List;
            if (list.BatchCount > BATCHES || list.FindArea() > AREA) if (steps % 100 == 0) Log($"{Place()}: {list.BatchCount} batches, {list.FindArea():0.00} screens");
            if (steps % 300 == 0) m_game.Picture().Save($"/tmp/bot/{TestContext.CurrentContext.Test.Name.Replace('"', '_')}-{m_pictures++:000}.png");
            string news = News();
            if (news != last) (last, since) = (news, steps);
            if (steps - since < PATIENCE * 60f) continue;
            m_game.Picture().Save($"/tmp/bot/stuck-{TestContext.CurrentContext.Test.Name.Replace('"', '_')}.png");
            Log($"lesson {TutorialManager.Instance.m_currButton} {TutorialManager.Instance.m_currButton.Exists()} showing {TutorialManager.Instance.IsShowing()} paused {Level.I?.m_paused} hud {Level.I?.m_hud.IsEnabled()} finished {Level.I?.IsFinshed()} keys {m_game.World.Input.IsDown(Key.Right)} foes {Level.I?.m_activeList.Count}");
            Assert.Fail($"{Place()}: nothing new for {PATIENCE} seconds.");
        }
        Log($"{Place()}: reached");
    }

    private string Place() => $"{m_game.World.Scenes.Active} {LoadDataForLevel.m_levelSelected.GetTitle()} {Player.I?.Object.Position.X:0.0}";

    private string News()
    {
        string scene = m_game.World.Scenes.Active;
        if (Level.I is not { } level) return scene;
        return $"{scene} {MathF.Round(level.m_player.Object.Position.X / 4f)} {level.m_stats.m_amountEnemiesKill} {TutorialManager.Instance.IsShowing()}";
    }

    private static void Log(string line) => File.AppendAllText("/tmp/bot/log", line + "\n");
}
