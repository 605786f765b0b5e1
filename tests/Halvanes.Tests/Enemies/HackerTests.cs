namespace Halvanes.Tests;

/// <summary>The Black Hats: nothing hurts them, so what counts is that they come, that one can live with them, and that they leave.</summary>
public class HackerTests
{
    /// <summary>From the first to the exit, on the run: at most the two folders on the road bite.</summary>
    [Test]
    public void WhoeverRunsGetsAwayFromAllFour()
    {
        using HeadlessGame game = HeadlessGame.Open("BlackHatScene");
        KnowThem();
        game.StepUntil(() => game.Find<Player>() is { } hero && hero.IsRealOnGround());
        Player hero = game.Find<Player>()!;
        List<string> came = [];
        game.Hold(Key.Right);
        game.StepUntil(() =>
        {
            foreach (Enemy enemy in Level.I!.m_activeList)
                if (enemy is BlackHatHackerEnemy && enemy.Object.IsActive && !came.Contains(enemy.Object.Name)) came.Add(enemy.Object.Name);
            return Level.I.m_activeList.Count == 0;
        }, limit: 60f);
        Assert.Multiple(() =>
        {
            Assert.That(string.Join(' ', came), Is.EqualTo("BlackHat BlackHatLens BlackHatPistol BlackHatBoxes"));
            Assert.That(hero.m_skelHanlder.m_health.GetPercentage(), Is.GreaterThan(0.7f));
        });
    }

    [Test]
    public void WhoeverStandsStillIsHit()
    {
        using HeadlessGame game = HeadlessGame.OpenRoom("""<BlackHat at="14,0"/><ShortcutVirus at="36,0"><EnemyOverrideSettings DONT_MOVE="true"/></ShortcutVirus>""");
        KnowThem();
        Player hero = game.Find<Player>()!;
        game.StepUntil(() => hero.m_skelHanlder.m_health.m_fCurrValue < 100f, limit: 6f);
        game.StepUntil(() => game.Find<BlackHatHackerEnemy>() is null, limit: 12f);
    }

    /// <summary>He drives him along, but not into a wall, and a jump leads on.</summary>
    [Test]
    public void WhoeverTheLensCatchesPaysAndGetsAway()
    {
        using HeadlessGame game = HeadlessGame.OpenRoom("""
            <Object name="B" at="12,0"/><Object name="E" at="34,0"/><BlackHatLens at="8,1" beginMarker="B" endMarker="E"/><Block at="20,2" size="4,2" offset="2,-1"/>
            <ShortcutVirus at="38,0"><EnemyOverrideSettings DONT_MOVE="true"/></ShortcutVirus>
            """);
        KnowThem();
        Player hero = game.Find<Player>()!;
        game.Hold(Key.Right);
        game.StepUntil(() => hero.Object.Position.X > 12.5f);
        game.Release(Key.Right);
        game.StepUntil(() => hero.m_skelHanlder.m_health.m_fCurrValue < 100f, limit: 3f);
        game.Step(60);
        Assert.That(hero.Object.Position.X, Is.InRange(15f, 20f));
        game.Hold(Key.Right);
        game.Press(Key.Up);
        game.StepUntil(() => hero.Object.Position.X > 24.5f, limit: 3f);
    }

    /// <summary>Else the level waits while he is introduced.</summary>
    private static void KnowThem()
    {
        foreach (EnemyCfg kind in World.Current.Content.Records<EnemyCfg>()) UserStorageHandler.Instance.GetPlayerData().m_tutsShown.Add(kind.TUT_NAME);
    }
}
