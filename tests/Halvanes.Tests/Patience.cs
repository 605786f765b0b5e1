using System.Linq;

namespace Halvanes.Tests;

/// <summary>Watches somebody play. Where he gets stuck, or the game too dear to paint, the test fails and leaves a picture.</summary>
/// <param name="looks">Also at what a picture costs. Not over days: notices come over everything.</param>
internal sealed class Patience(HeadlessGame game, bool looks = true)
{
    private const int LOOK = 20;              // steps between two looks at what is painted
    private const int BATCHES = 100;
    private const float AREA = 3f;            // screens of painted pixels, on average
    private const float PEAK = 4.4f;          // what a boss, a storm or a banner add for a moment
    private const float LONGEST = 1500f;      // seconds of a whole run
    private const float NEWS = 20f;           // seconds without anything new: a lift, then a ferry

    private float m_area;
    private int m_looks;

    /// <param name="step">One step of the player.</param>
    public void Play(Action step, Func<bool> goal, float longest = LONGEST)
    {
        string last = "";
        int since = 0;
        for (int steps = 0; !goal(); steps++)
        {
            step();
            if (steps % LOOK != 0) continue;
            if (looks && Level.I is { m_paused: false } level && level.m_hud.IsEnabled()) CheckCost();
            string news = News();
            if (news != last) (last, since) = (news, steps);
            if (steps > longest * 60f) Assert.Fail($"{news}: no end after {longest} seconds. {Keep()} shows it.");
            if (steps - since > NEWS * 60f) Assert.Fail($"{news}: nothing new for {NEWS} seconds, {Left()} left{Stop()}. {Keep()} shows it.");
        }
        if (m_area > AREA * m_looks) Assert.Fail($"{News()}: {m_area / m_looks:0.00} screens to paint on average.");
    }

    private static string Left() =>
        Level.I is { m_activeList: { Count: > 0 } foes } ? string.Join(", ", foes.ConvertAll(foe => $"{foe.Object.Name} at {foe.Object.Position.X:0.0},{foe.Object.Position.Y:0.0}")) : "nobody";

    /// <summary>What keeps the level waiting.</summary>
    private static string Stop() =>
        Level.I is { m_paused: true } || TutorialManager.Instance.IsShowing() || UIHandler.I?.ActivedMenus.Count > 0
            ? $" behind {string.Join(", ", UIHandler.I?.ActivedMenus.ConvertAll(static page => page.GetType().Name) ?? [])}" : "";

    private void CheckCost()
    {
        (int batches, float area) = (game.List.BatchCount, game.List.FindArea());
        m_area += area;
        m_looks++;
        if (batches > BATCHES || area > PEAK) Assert.Fail($"{News()}: {batches} batches and {area:0.00} screens to paint. {Keep()} shows them.");
    }

    /// <summary>Changes with all that a player would call going on.</summary>
    private string News()
    {
        string scene = game.World.Scenes.Active;
        if (Level.I is not { } level) return $"{scene}, {UIHandler.I?.ActivedMenus.FirstOrDefault()?.GetType().Name}, {UserStorageHandler.Instance.GetCoins()} coins";
        return $"{scene}, {LoadDataForLevel.m_levelSelected.GetTitle()}, {level.m_player.Object.Position.X:0} from the start, {level.m_stats.m_amountEnemiesKill} enemies down, {level.m_activeList.Sum(static foe => foe.m_skelHanlder.m_health.m_fCurrValue):0} to go{(game.Find<BossEntity>() is { m_isStartIntro: true } boss ? $", the boss at {boss.m_health.m_fCurrValue:0}" : "")}";
    }

    /// <summary>Leaves a picture.</summary>
    public string Keep()
    {
        string file = Path.Combine("artifacts", "pictures", $"bot-{Level.I?.m_LevelPlatform.Object.Name}.png");
        Directory.CreateDirectory(Path.Combine(Snapshot.PROJECT, "artifacts", "pictures"));
        game.Picture().Save(Path.Combine(Snapshot.PROJECT, file));
        return file;
    }
}
