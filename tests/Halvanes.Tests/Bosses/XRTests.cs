namespace Halvanes.Tests;

public class XRTests
{
    /// <summary>On his wheels what he shoots breaks on the floor. Standing, he shoots through it, and the next shot of the same pool breaks again.</summary>
    [Test]
    public void StandingHeShootsThroughFloors()
    {
        using HeadlessGame game = Arena.Fight("XR", "2-8");
        XRBoss boss = (XRBoss)game.Boss();
        Assert.That(Lowest(XRBoss.OrderState.SHOOT_SHOULDER), Is.LessThan(-1f));
        Assert.That(Lowest(XRBoss.OrderState.SHOOT_ATTACK), Is.GreaterThan(-0.1f));

        float Lowest(XRBoss.OrderState attack)
        {
            game.StepUntil(static () => Level.I!.m_shootHandler.m_activedList.Count == 0, 8f);
            boss.Attack(attack);
            float lowest = 0f;
            for (int i = 0; i < 170; i++)
            {
                game.Step();
                foreach (Bullet shot in Level.I!.m_shootHandler.m_activedList) lowest = MathF.Min(lowest, shot.Object.Position.Y - boss.Object.Position.Y);
            }
            return lowest;
        }
    }

    [Test]
    public void ABlowInVainRings()
    {
        using HeadlessGame game = Arena.Fight("XR", "2-8");
        XRBoss boss = (XRBoss)game.Boss();
        Player hero = Player.I!;
        boss.Attack(XRBoss.OrderState.LAZER);    // nothing hurts him now
        hero.Object.Position = hero.Object.Position with { X = boss.Object.Position.X - 2.2f };
        game.Heard("event:/gameplay/Enemy/DamageBlock");
        game.Press(Key.Space);
        game.StepUntil(() => game.Heard("event:/gameplay/Enemy/DamageBlock"), 0.4f);
        Assert.That(boss.m_health.GetPercentage(), Is.EqualTo(1f));
    }
}
