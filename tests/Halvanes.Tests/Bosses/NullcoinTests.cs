namespace Halvanes.Tests;

public class NullcoinTests
{
    [Test]
    public void EachAttackEndsInARestAndHisDeathEndsTheLevel()
    {
        using HeadlessGame game = Arena.Fight("Nullcoin", "7-1");
        FinalBoss boss = (FinalBoss)game.Boss();
        for (FinalBoss.OrderState attack = FinalBoss.OrderState.WindAtk; attack <= FinalBoss.OrderState.Shot2; attack++)
        {
            boss.Attack(attack);
            Player.I!.m_skelHanlder.m_health.Init(0f, 100f, 100f);
            game.StepUntil(() => boss.CurrentState == FinalBoss.OrderState.Idle, 12f);
        }
        boss.TakeDamage(boss.m_bossHealth);
        Arena.Read(game, () => boss.m_isFinishDeathAnim);
        game.Hold(Key.Right);
        game.StepUntil(() => Level.I!.IsFinshed(), 20f);
    }

    [TestCase(true)]
    [TestCase(false)]
    public void WhoIsBittenComesFree(bool dies)
    {
        using HeadlessGame game = Arena.Fight("Nullcoin", "7-1");
        FinalBoss boss = (FinalBoss)game.Boss();
        Player hero = Player.I!;
        hero.Object.Position = boss.Object.Position;
        boss.Attack(FinalBoss.OrderState.BiteAtk);
        game.StepUntil(() => hero.m_skelHanlder.IsDamageHoldState(), 3f);
        game.Step(60);
        Assert.That(hero.m_skelHanlder.IsDamageHoldState(), Is.True, "he chews");
        if (dies) boss.TakeDamage(boss.m_bossHealth);
        Bot bot = new(game);
        for (int i = 0; i < 300 && hero.m_skelHanlder.IsInHoldState(); i++)
            if (dies) game.Step(); else bot.Step();
        Assert.That(hero.m_skelHanlder.IsInHoldState(), Is.False);
        Assert.That(hero.IsDeath(), Is.False);
    }
}
