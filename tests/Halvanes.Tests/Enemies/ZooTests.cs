using System.Linq;

namespace Halvanes.Tests;

/// <summary>The place to look at enemies.</summary>
public class ZooTests
{
    private static readonly string[] OTHERS = ["Foe", "HealthBar", "ShieldBlock", "Dummy", "SteelDummy", "BlackHatBoxes"];    // parts, two for blows, and one who needs his road: 7-1 has it
    private static readonly string[] GENTLE = ["Adware", "BlackHatLens"];    // it sells; he only burns on the way between his markers

    private static IEnumerable<string> Kinds =>
        Directory.EnumerateFiles(Path.Combine(Snapshot.PROJECT, "content", "objects", "enemies")).Select(file => Path.GetFileNameWithoutExtension(file)!).Except(OTHERS).Order();

    /// <summary>Whoever just stands there is hurt. And nobody lives for ever.</summary>
    [TestCaseSource(nameof(Kinds))]
    public void EveryKindIsADangerAndFalls(string kind)
    {
        using HeadlessGame game = HeadlessGame.OpenRoom($"""<{kind} at="16,0"/>""");
        foreach (EnemyCfg known in World.Current.Content.Records<EnemyCfg>()) UserStorageHandler.Instance.GetPlayerData().m_tutsShown.Add(known.TUT_NAME);    // nobody stops the fight to introduce them
        Level level = Level.I!;
        if (GENTLE.Contains(kind)) game.Step(600);
        else game.StepUntil(() => level.m_player.m_skelHanlder.m_health.m_fCurrValue < 100f, limit: 30f);
        game.StepUntil(() =>
        {
            level.m_activeList.ForEach(static foe => foe.DieByTrap());
            return level.m_activeList.Count == 0;
        }, limit: 20f);
        Assert.That(level.m_stats.m_amountEnemiesKill, Is.Positive);
    }

    [Test]
    public void ItsButtonOpensTheNextRoom()
    {
        using HeadlessGame game = HeadlessGame.Open("ZooScene");
        game.StepUntil(() => game.Find<Player>() is { } hero && hero.IsRealOnGround());
        Assert.That(game.Find<Enemy>()!.Desc.Name, Is.EqualTo("ShortcutVirus"));
        game.Click("Next");
        game.StepUntil(() => game.Find<Enemy>()?.Desc.Name == "BigShortcutVirus");
    }
}
