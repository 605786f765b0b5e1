using System.Linq;
using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Where the road stops, and for whom.</summary>
public class GateTests
{
    private const string LEVEL = """
        <Level stageIndex="0" mapIndex="0" levelIndex="0">
          <Segment><Run n="14"/> <Meet who="ShortcutVirus"/> <Run n="4"/></Segment>
          <Segment gate="true"><Loft n="5" who="ShortcutVirus"/> <Duel who="ShortcutVirus ShortcutVirus"/> <Run n="6"/></Segment>
          <Segment><Run n="8"/> <Meet who="ShortcutVirus"/> <Run n="20"/></Segment>
          <Segment><Run n="20"/> <Out/></Segment>
        </Level>
        """;

    /// <summary>Who has run past two reaches the bars. They go up with the last fight before them, and home opens when he comes near.</summary>
    [Test]
    public void AGateWaitsForTheLastFightBeforeIt()
    {
        using HeadlessGame game = HeadlessGame.OpenLevel(LEVEL);
        Level level = game.Find<Level>()!;
        Player hero = level.m_player;
        game.StepUntil(() => hero.Object.IsActive && hero.IsRealOnGround());
        float gate = level.m_LevelPlatform.m_endMarker!.m_marker!.Object.Position.X;
        hero.Object.Position = new Vector3(gate + 5f, 0f, 0f);
        game.Step(60);
        Assert.That(hero.Object.Position.X, Is.LessThan(gate), "the road is closed");

        Enemy[] needed = [.. level.m_activeList.Where(static foe => !foe.IsDontNeedToKill())];
        Assert.That(needed, Has.Length.EqualTo(2));
        game.StepUntil(static () => MusicManager.Instance.FightVolume > 0f);
        foreach (Enemy foe in needed) foe.TakeDamage(1000, Vector3.UnitX, true, false);
        game.StepUntil(() => level.m_LevelPlatform.m_endMarker!.m_marker!.Object.Position.X > gate);
        Assert.That(level.m_gateServer.IsOpened(), Is.False, "home is still far");
        game.StepUntil(static () => MusicManager.Instance.FightVolume == 0f);

        hero.Object.Position = new Vector3(level.m_LevelPlatform.m_rootPlatforms[^1].Left + 2f, 0f, 0f);
        game.StepUntil(level.m_gateServer.IsOpened);
    }

    /// <summary>He runs on while the gate home still opens: nothing is locked behind it, and he stands in it.</summary>
    [Test]
    public void WhoRunsOnGetsHome()
    {
        using HeadlessGame game = HeadlessGame.OpenLevel("""<Level stageIndex="0" mapIndex="0" levelIndex="0"><Segment><Run n="30"/></Segment><Segment><Run n="8"/><Out/></Segment></Level>""");
        Level level = game.Find<Level>()!;
        game.StepUntil(() => level.m_player.Object.IsActive && level.m_player.IsRealOnGround());
        game.Hold(Key.Right);
        game.StepUntil(level.IsFinshed, 15f);
    }

    /// <summary>As their files are written: a fight in waves closes the road, a duel alone doesn't.</summary>
    [TestCase("<Duel who=\"Bug Bug\"/>", false)]
    [TestCase("<Wave who=\"Bug\"/>", false)]
    [TestCase("<Wave who=\"Bug / Bug\"/>", true)]
    [TestCase("<Wave who=\"Bug / Bug\"><Beam n=\"2\"/></Wave>", true)]
    public void FightsInWavesCloseTheRoad(string fight, bool closes)
    {
        LevelFile level = LevelFile.Of($"<Level><Segment><Run n=\"12\"/>{fight}</Segment><Segment><Run n=\"24\"/><Out/></Segment></Level>");
        Assert.That(level.Markers("End").Count(), Is.EqualTo(closes ? 2 : 1));
        Assert.That(level.Enemies.All(static foe => foe.MayStay), Is.EqualTo(!closes));
    }
}
