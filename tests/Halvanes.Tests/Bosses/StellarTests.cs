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

    /// <summary>By his health, and his legs for whoever stands before them: all else would fly over him.</summary>
    [TestCase(0.76f, 1.6f, OrderState.Attack, OrderState.Shoot, OrderState.Attack4)]
    [TestCase(0.76f, 3f, OrderState.Shoot, OrderState.Attack5)]
    [TestCase(0.74f, 6f, OrderState.Skill2, OrderState.Shoot, OrderState.Attack2)]
    [TestCase(0.24f, 3f, OrderState.Skill, OrderState.Attack2, OrderState.Attack3)]
    public void HeChoosesWhatReaches(float health, float distance, params OrderState[] wanted)
    {
        using HeadlessGame game = Arena.Fight("Stellar", "4-8");
        StellarBoss boss = (StellarBoss)game.Boss();
        boss.m_health.Minus(boss.m_bossHealth * (1f - health));
        HashSet<OrderState> chosen = [];
        for (int i = 0; i < 24; i++)
        {
            Player.I!.Object.Position = Player.I.Object.Position with { X = boss.Object.Position.X - distance };
            game.StepUntil(() => boss.CurrentState != OrderState.Idle);
            chosen.Add(boss.CurrentState!.Value);
            boss.Attack(OrderState.Idle);    // before it strikes
        }
        Assert.That(chosen, Is.EquivalentTo(wanted));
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
