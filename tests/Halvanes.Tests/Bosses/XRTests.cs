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
}
