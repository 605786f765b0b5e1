using static Halvanes.StellarBoss;

namespace Halvanes.Tests;

public class StellarTests
{
    [TestCase(OrderState.Attack3, 140)]
    [TestCase(OrderState.Attack5, 60)]
    [TestCase(OrderState.Shoot, 52)]
    [TestCase(OrderState.Shoot2, 58)]
    [TestCase(OrderState.Skill, 70)]
    [TestCase(OrderState.Skill2, 70)]
    public void NothingOfHisAttackOutlivesHim(OrderState attack, int steps)
    {
        using HeadlessGame game = Arena.Fight("Stellar", "4-8");
        StellarBoss boss = (StellarBoss)game.Boss();
        boss.Attack(attack);
        game.Step(steps);
        ShootHandler shots = Level.I!.m_shootHandler;
        Puppet look = boss.m_skelHanlder.m_skel.GetSkel();
        int Left() => shots.m_activedList.Count + shots.m_activedDMExList.Count + (look.FindSlot("bullet")!.Part == "none" ? 0 : 1);
        Assert.That(Left(), Is.Positive, "it is under way");
        boss.TakeDamage(boss.m_bossHealth);
        game.Step(2);
        Assert.That(Left(), Is.Zero);
    }

    [Test]
    public void NobodyGetsBehindHim()
    {
        using HeadlessGame game = Arena.Fight("Stellar", "4-8");
        game.Hold(Key.Right);
        for (int i = 0; i < 240; i++)
        {
            if (i % 60 == 0) game.Hold(Key.Up);
            else if (i % 60 == 14) game.Release(Key.Up);
            game.Step();
            Assert.That(Player.I!.Object.Position.X, Is.LessThan(game.Boss().Object.Position.X));
        }
    }
}
