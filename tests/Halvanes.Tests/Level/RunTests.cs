namespace Halvanes.Tests;

/// <summary>The smallest level that has all: three segments, each with an enemy, a check point, a way out.</summary>
public class RunTests
{
    private const string SMALLEST = """
        <Object>
          <LevelPlatform stageIndex="0" mapIndex="0" levelIndex="0" maxEnemy="3" rootPlatforms="A B C"/>
          <Object name="A">
            <RootPlatform normalTiled="Ground"/>
            <Ground limitLeft="0" limitRight="30" size="30,4" offset="15,-2"/>
            <Marker at="0.5,0" point="Begin"/> <Marker at="6,0" point="PlayerPosition"/> <Marker at="29,0" point="End"/>
            <ShortcutVirus at="18,0"/>
          </Object>
          <Object name="B">
            <RootPlatform normalTiled="Ground"/>
            <Ground at="30,0" limitLeft="30" limitRight="60" size="30,4" offset="15,-2"/>
            <Post at="34,0"/> <Marker at="36,0" point="PlayerPosition"/> <Marker at="59,0" point="End"/>
            <ShortcutVirus at="50,0"/>
          </Object>
          <Object name="C">
            <RootPlatform normalTiled="Ground"/>
            <Ground at="60,0" limitLeft="60" limitRight="90" size="30,4" offset="15,-2"/>
            <Marker at="80,0" point="Outro"/> <Marker at="89,0" point="End"/>
            <ShortcutVirus at="72,0"/>
          </Object>
        </Object>
        """;

    private HeadlessGame m_game = null!;
    private Level m_level = null!;

    private Player Hero => m_level.m_player;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    [Test]
    public void PlaysFromTheGateToTheWin()
    {
        Open();
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround());
        Assert.That(Hero.Object.Position.X, Is.EqualTo(6f).Within(0.1f), "the gate lets him out where he starts");
        WalkAndFight(() => m_level.IsFinshed());
        m_game.StepUntil(() => !Hero.Object.IsActive);
        Assert.Multiple(() =>
        {
            Assert.That(m_level.m_stats.m_amountEnemiesKill, Is.EqualTo(3));
            Assert.That(Hero.IsDeath(), Is.False);
            Assert.That(UserStorageHandler.Instance.GetLevelOrCreateNew(new LevelInfo(0, 0, 0)).m_finishedCount, Is.EqualTo(1));
        });
    }

    private void Open()
    {
        m_game = HeadlessGame.OpenLevel(SMALLEST);
        m_level = m_game.Find<Level>()!;
    }

    /// <summary>To the right, and a blow for whoever stands in the way.</summary>
    private void WalkAndFight(Func<bool> goal)
    {
        int step = 0;
        m_game.StepUntil(() =>
        {
            bool near = m_level.m_activeList.Exists(enemy => enemy.Object.Position.X - Hero.Object.Position.X is > -0.5f and < 1.6f);
            if (near) m_game.Release(Key.Right);
            else m_game.Hold(Key.Right);
            if (near && step++ % 12 == 0) m_game.Hold(Key.Space);
            else m_game.Release(Key.Space);
            return goal();
        }, 60f);
        m_game.Release(Key.Right);
    }
}
