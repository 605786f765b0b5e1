using System.Numerics;

namespace Halvanes.Tests;

/// <summary>What a keeper does at which health: his moods, just before and just behind the border.</summary>
public class MoodTests
{
    [TestCase(0.51f, Boss.OrderState.LAZER_ATTACK, Boss.OrderState.BULLET_ATTACK, Boss.OrderState.TRANSFORM_ATTACK)]
    [TestCase(0.49f, Boss.OrderState.LAZER_ATTACK, Boss.OrderState.BOOMERANG_ATTACK)]
    public void TheWardenChooses(float health, params Boss.OrderState[] wanted) =>
        Choose("Ethereum", "1-8", Boss.OrderState.CHASE, health, 7f, wanted);

    [TestCase("XRMid", "2-4", 0.68f, XRBoss.OrderState.SHOOT_ATTACK, XRBoss.OrderState.LAZER_ATTACK)]
    [TestCase("XRMid", "2-4", 0.65f, XRBoss.OrderState.TRANSFORM_ATTACK, XRBoss.OrderState.NORMAL_ATTACK, XRBoss.OrderState.SHOOT_ATTACK)]
    [TestCase("XRMid", "2-4", 0.32f, XRBoss.OrderState.NORMAL_ATTACK, XRBoss.OrderState.LAZER_ATTACK, XRBoss.OrderState.ROCKET_ATTACK)]
    [TestCase("XR", "2-8", 0.76f, XRBoss.OrderState.SHOOT_ATTACK, XRBoss.OrderState.LAZER_ATTACK)]
    [TestCase("XR", "2-8", 0.74f, XRBoss.OrderState.TRANSFORM_ATTACK, XRBoss.OrderState.NORMAL_ATTACK, XRBoss.OrderState.SHOOT_ATTACK)]
    [TestCase("XR", "2-8", 0.51f, XRBoss.OrderState.TRANSFORM_ATTACK, XRBoss.OrderState.NORMAL_ATTACK, XRBoss.OrderState.SHOOT_ATTACK)]
    [TestCase("XR", "2-8", 0.49f, XRBoss.OrderState.ANGRY)]
    public void TheDriverChooses(string name, string level, float health, params XRBoss.OrderState[] wanted) =>
        Choose(name, level, XRBoss.OrderState.IDLE, health, 6f, wanted);

    [TestCase(0.26f, XRBoss.OrderState.ROCKET, XRBoss.OrderState.LAZER, XRBoss.OrderState.SHOOT_SHOULDER, XRBoss.OrderState.SHOOT_EYE)]
    [TestCase(0.24f, XRBoss.OrderState.SHOOT_EYE, XRBoss.OrderState.TRANSFORM, XRBoss.OrderState.SHOOT_SHOULDER)]
    public void TheDriverOnHisFeetChooses(float health, params XRBoss.OrderState[] wanted) =>
        Choose("XR", "2-8", XRBoss.OrderState.FINAL_IDLE, health, 6f, wanted);

    [TestCase("DogeMid", "3-4", 0.51f, DogeBoss.OrderState.Bite, DogeBoss.OrderState.Shoot, DogeBoss.OrderState.Shoot3)]
    [TestCase("DogeMid", "3-4", 0.49f, DogeBoss.OrderState.Bite, DogeBoss.OrderState.Shoot2, DogeBoss.OrderState.ShootFire)]
    [TestCase("Doge", "3-8", 0.51f, DogeBoss.OrderState.Bite, DogeBoss.OrderState.Shoot, DogeBoss.OrderState.Shoot3)]
    [TestCase("Doge", "3-8", 0.49f, DogeBoss.OrderState.Bite, DogeBoss.OrderState.ShootFire, DogeBoss.OrderState.Shoot2)]
    public void TheGuardChooses(string name, string level, float health, params DogeBoss.OrderState[] wanted) =>
        Choose(name, level, DogeBoss.OrderState.Idle, health, 6f, wanted);

    /// <summary>His legs are for whoever stands before them: all else would fly over him.</summary>
    [TestCase(0.76f, 1.6f, StellarBoss.OrderState.Attack, StellarBoss.OrderState.Shoot, StellarBoss.OrderState.Attack4)]
    [TestCase(0.76f, 3f, StellarBoss.OrderState.Shoot, StellarBoss.OrderState.Attack5)]
    [TestCase(0.74f, 6f, StellarBoss.OrderState.Skill2, StellarBoss.OrderState.Shoot, StellarBoss.OrderState.Attack2)]
    [TestCase(0.24f, 3f, StellarBoss.OrderState.Skill, StellarBoss.OrderState.Attack2, StellarBoss.OrderState.Attack3)]
    public void TheOperatorChooses(float health, float distance, params StellarBoss.OrderState[] wanted) =>
        Choose("Stellar", "4-8", StellarBoss.OrderState.Idle, health, distance, wanted);

    [TestCase(0.71f, FinalBoss.OrderState.HandAtkL2, FinalBoss.OrderState.WindAtk, FinalBoss.OrderState.Shot1, FinalBoss.OrderState.Summon, FinalBoss.OrderState.Damaged)]
    [TestCase(0.69f, FinalBoss.OrderState.ChangePlf, FinalBoss.OrderState.HandAtkL2, FinalBoss.OrderState.Summon, FinalBoss.OrderState.Shot1, FinalBoss.OrderState.Damaged)]
    [TestCase(0.59f, FinalBoss.OrderState.ChangePlf, FinalBoss.OrderState.FireAtk, FinalBoss.OrderState.HandAtkL2, FinalBoss.OrderState.Summon, FinalBoss.OrderState.Shot1, FinalBoss.OrderState.Damaged)]
    public void NullcoinChooses(float health, params FinalBoss.OrderState[] wanted) =>
        Choose("Nullcoin", "7-1", FinalBoss.OrderState.Idle, health, 6.6f, wanted);

    /// <summary>Seconds between two attacks.</summary>
    [TestCase(0.71f, 0.75f)]
    [TestCase(0.69f, 1f)]
    [TestCase(0.36f, 1f)]
    [TestCase(0.34f, 0.5f)]
    public void TheCaretakerRests(float health, float seconds) => Rest("Catcoin", "5-8", CatcoinBoss.OrderState.Attack1, CatcoinBoss.OrderState.Idle, health, seconds);

    [TestCase(0.81f, 1.5f)]
    [TestCase(0.79f, 1f)]
    [TestCase(0.41f, 1f)]
    [TestCase(0.39f, 0.75f)]
    public void TheOperatorRests(float health, float seconds) => Rest("Stellar", "4-8", StellarBoss.OrderState.Shoot, StellarBoss.OrderState.Idle, health, seconds);

    /// <summary>All that follows his rest, while the hero stands that far to his left.</summary>
    private static void Choose<TOrder>(string name, string level, TOrder rest, float health, float distance, TOrder[] wanted) where TOrder : struct, Enum
    {
        using HeadlessGame game = Arena.Fight(name, level);
        Keeper<TOrder> boss = Hurt<TOrder>(game, health);
        Vector3 place = boss.Object.Position;
        HashSet<TOrder> chosen = [];
        for (int i = 0; i < 24; i++)
        {
            boss.Object.Position = place;
            Player.I!.Object.Position = Player.I.Object.Position with { X = place.X - distance };
            boss.Attack(rest);    // before it strikes
            game.StepUntil(() => !boss.m_stateController.Is(rest));
            chosen.Add(boss.CurrentState!.Value);
        }
        Assert.That(chosen, Is.EquivalentTo(wanted));
    }

    private static void Rest<TOrder>(string name, string level, TOrder attack, TOrder rest, float health, float seconds) where TOrder : struct, Enum
    {
        using HeadlessGame game = Arena.Fight(name, level);
        Keeper<TOrder> boss = Hurt<TOrder>(game, health);
        boss.Attack(attack);
        boss.Attack(rest);
        Assert.That(game.StepUntil(() => !boss.m_stateController.Is(rest)), Is.EqualTo(seconds).Within(0.05f));
    }

    private static Keeper<TOrder> Hurt<TOrder>(HeadlessGame game, float health) where TOrder : struct, Enum
    {
        Keeper<TOrder> boss = (Keeper<TOrder>)game.Boss();
        boss.m_health.Minus(boss.m_bossHealth * (1f - health));
        return boss;
    }
}
