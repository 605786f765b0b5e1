namespace Halvanes.Tests;

public class DogeTests
{
    [TestCase(DogeBoss.OrderState.ShootFire, 70)]
    [TestCase(DogeBoss.OrderState.Shoot2, 70)]
    [TestCase(DogeBoss.OrderState.MakeEnemy, 84)]
    public void NothingOfHisAttackOutlivesHim(DogeBoss.OrderState attack, int steps)
    {
        using HeadlessGame game = Arena.Fight("Doge", "3-8");
        DogeBoss boss = (DogeBoss)game.Boss();
        int ownLoops = SoundManager.m_dic.Count;    // the place sounds too
        boss.Attack(attack);
        game.Step(steps);
        Level level = Level.I!;
        int Left() => level.m_activeList.Count + level.m_shootHandler.m_activedList.Count + SoundManager.m_dic.Count - ownLoops + (boss.m_fireEffect.IsAnyParticlePlaying() ? 1 : 0);
        Assert.That(Left(), Is.Positive, "it is under way");
        boss.TakeDamage(boss.m_bossHealth);
        game.Step(120);
        Assert.That(Left(), Is.Zero);
    }

    [Test]
    public void ABlowDoesNotCarryTheHeroThroughHim()
    {
        using HeadlessGame game = Arena.Fight("Doge", "3-8", static store => Purchases.Make(store, 2, false));
        DogeBoss boss = (DogeBoss)game.Boss();
        Player hero = Player.I!;
        hero.Object.Position = hero.Object.Position with { X = boss.Object.Position.X - 2.3f };
        boss.Attack(DogeBoss.OrderState.MakeEnemy);    // nothing comes out before step 78
        float health = hero.m_skelHanlder.m_health.m_fCurrValue;
        for (int i = 0; i < 76; i++)
        {
            if (i % 8 == 0) game.Hold(Key.Space); else game.Release(Key.Space);
            game.Step();
            Assert.That(hero.Object.Position.X, Is.LessThan(boss.Object.Position.X));
        }
        Assert.That(boss.m_health.GetPercentage(), Is.LessThan(1f));
        Assert.That(hero.m_skelHanlder.m_health.m_fCurrValue, Is.EqualTo(health));
    }

    /// <summary>Whoever stands between him and a wall has no other.</summary>
    [Test]
    public void ADashIsAWayOut()
    {
        using HeadlessGame game = Arena.Fight("Doge", "3-8", static store => Purchases.Make(store, 2, false));
        DogeBoss boss = (DogeBoss)game.Boss();
        Player hero = Player.I!;
        hero.Object.Position = hero.Object.Position with { X = boss.Object.Position.X - 3f };
        boss.Attack(DogeBoss.OrderState.MakeEnemy);
        game.Press(Key.Right);
        game.Step(3);
        game.Hold(Key.Right);
        game.Press(Key.Space);
        game.Release(Key.Right);
        game.StepUntil(hero.m_skelHanlder.IsRangeAttacking, 0.2f);
        game.StepUntil(() => hero.Object.Position.X > boss.Object.Position.X + 1f, 0.5f);
        Assert.That(boss.m_health.GetPercentage(), Is.LessThan(1f));
    }
}
