namespace Halvanes.Tests;

/// <summary>Each attack hits who stands still, and can be answered with keys.</summary>
public class AttackTests
{
    [TestCase(Boss.OrderState.LAZER_ATTACK, 8f, "jump@36", 150)]
    [TestCase(Boss.OrderState.LAZER_ATTACK, 2f, "in@14", 150)]
    [TestCase(Boss.OrderState.BULLET_ATTACK, 8f, "over shots 2.2", 180)]
    [TestCase(Boss.OrderState.BULLET_ATTACK, 4f, "in@24", 150)]
    [TestCase(Boss.OrderState.BOOMERANG_ATTACK, 8f, "jump@40", 180)]
    [TestCase(Boss.OrderState.TRANSFORM_ATTACK, 8f, "jump@80", 130)]
    [TestCase(Boss.OrderState.FOOT_ATTACK, 2f, "out@24", 90)]
    [TestCase(Boss.OrderState.FOOT_ATTACK, 1.5f, "jump@24", 90)]    // he lands behind the wave
    public void TheWardenCanBeAnswered(Boss.OrderState attack, float distance, string answer, int steps) =>
        Answer("Ethereum", "1-8", game => ((Boss)game.Boss()).Attack(attack), distance, answer, steps);

    [TestCase(XRBoss.OrderState.NORMAL_ATTACK, 4f, "in@24", 132)]
    [TestCase(XRBoss.OrderState.NORMAL_ATTACK, 2.8f, "jump@28", 132)]    // the fist comes home below him
    [TestCase(XRBoss.OrderState.NORMAL_ATTACK, 8f, "out@24", 132)]
    [TestCase(XRBoss.OrderState.SHOOT_ATTACK, 6f, "in@24", 170)]
    [TestCase(XRBoss.OrderState.LAZER_ATTACK, 4f, "in@24", 148)]
    [TestCase(XRBoss.OrderState.LAZER_ATTACK, 9f, "jump@60", 148)]
    [TestCase(XRBoss.OrderState.FOOT_ATK, 1.8f, "jump@46", 84)]
    [TestCase(XRBoss.OrderState.ROCKET_ATTACK, 8f, "jump@40", 118)]
    [TestCase(XRBoss.OrderState.TRANSFORM_ATTACK, 6f, "over disk 7", 384)]
    [TestCase(XRBoss.OrderState.SHOOT_EYE, 6f, "in@24", 130)]
    [TestCase(XRBoss.OrderState.LAZER, 4f, "in@24", 152)]
    [TestCase(XRBoss.OrderState.LAZER, 9f, "jump@66", 152)]
    [TestCase(XRBoss.OrderState.SHOOT_SHOULDER, 6f, "in@24", 170)]
    [TestCase(XRBoss.OrderState.ROCKET, 8f, "jump@40", 118)]
    [TestCase(XRBoss.OrderState.TRANSFORM, 6f, "over disk 7", 400)]
    [TestCase(XRBoss.OrderState.FINAL_FOOT_ATK, 1.8f, "jump@34", 72)]
    public void TheDriverCanBeAnswered(XRBoss.OrderState attack, float distance, string answer, int steps) =>
        Answer("XR", "2-8", game => ((XRBoss)game.Boss()).Attack(attack), distance, answer, steps);

    [TestCase(DogeBoss.OrderState.Bite, 2.6f, "out@24", 152)]
    [TestCase(DogeBoss.OrderState.Bite, 5f, "jump@42", 152)]
    [TestCase(DogeBoss.OrderState.BiteClose, 2.4f, "out@30", 122)]
    [TestCase(DogeBoss.OrderState.Shoot, 2.6f, "jump@32 jump@88 jump@144", 212)]
    [TestCase(DogeBoss.OrderState.Shoot, 8f, "jump@56 jump@112 jump@168", 212)]
    [TestCase(DogeBoss.OrderState.Shoot2, 6f, "out@50", 170)]
    [TestCase(DogeBoss.OrderState.Shoot3, 2.6f, "jump@30", 140)]
    [TestCase(DogeBoss.OrderState.Shoot3, 8f, "jump@58", 140)]
    [TestCase(DogeBoss.OrderState.ShootFire, 2.6f, "out@24 out@94", 176)]
    [TestCase(DogeBoss.OrderState.ShootFire, 6f, "out@48 out@118", 176)]
    public void TheGuardCanBeAnswered(DogeBoss.OrderState attack, float distance, string answer, int steps) =>
        Answer("Doge", "3-8", game => ((DogeBoss)game.Boss()).Attack(attack), distance, answer, steps);

    [TestCase(StellarBoss.OrderState.Attack, 3f, "jump@36", 104)]
    [TestCase(StellarBoss.OrderState.Attack2, 7f, "jump@128", 240)]
    [TestCase(StellarBoss.OrderState.Attack2, 4f, "out@24 jump@130", 240)]
    [TestCase(StellarBoss.OrderState.Attack3, 4f, "out@24 jump@135", 240)]
    [TestCase(StellarBoss.OrderState.Attack3, 12f, "jump@152", 240)]
    [TestCase(StellarBoss.OrderState.Attack4, 1.6f, "jump@36", 108)]
    [TestCase(StellarBoss.OrderState.Attack4, 3f, "out@24", 108)]
    [TestCase(StellarBoss.OrderState.Attack5, 6f, "jump@42", 128)]
    [TestCase(StellarBoss.OrderState.Shoot, 3f, "jump@36", 160)]
    [TestCase(StellarBoss.OrderState.Shoot, 8f, "jump@56", 160)]
    [TestCase(StellarBoss.OrderState.Shoot2, 5f, "out@40", 124)]
    [TestCase(StellarBoss.OrderState.Skill, 5f, "in@24", 190)]
    [TestCase(StellarBoss.OrderState.Skill2, 5f, "jump@56 jump@116", 220)]
    [TestCase(StellarBoss.OrderState.Skill2, 8f, "jump@78 jump@138", 220)]
    [TestCase(StellarBoss.OrderState.Skill2, 14f, "jump@122 jump@182", 256)]    // it runs to the end of the arena
    public void TheOperatorCanBeAnswered(StellarBoss.OrderState attack, float distance, string answer, int steps) =>
        Answer("Stellar", "4-8", game => ((StellarBoss)game.Boss()).Attack(attack), distance, answer, steps);

    [TestCase(CatcoinBoss.OrderState.Attack1, 2f, "in@32", 112)]
    [TestCase(CatcoinBoss.OrderState.Attack1, 4f, "in@52", 112)]
    [TestCase(CatcoinBoss.OrderState.Attack2, 2.6f, "in@28", 110)]
    [TestCase(CatcoinBoss.OrderState.Attack2, 8f, "jump@54", 120)]
    [TestCase(CatcoinBoss.OrderState.Attack3, 1f, "jump@32", 120)]
    [TestCase(CatcoinBoss.OrderState.Attack3, 4f, "jump@32", 120)]
    [TestCase(CatcoinBoss.OrderState.Attack3, 12f, "jump@32", 120)]    // its gust runs to the end of the arena
    [TestCase(CatcoinBoss.OrderState.RunAttack, 5f, "jump@56", 100)]
    [TestCase(CatcoinBoss.OrderState.RunAttack, 8f, "jump@68", 100)]
    public void TheCaretakerCanBeAnswered(CatcoinBoss.OrderState attack, float distance, string answer, int steps) =>
        Answer("Catcoin", "5-8", game => ((CatcoinBoss)game.Boss()).Attack(attack), distance, answer, steps);

    [TestCase(ASHBoss.OrderState.Attack_1, 1f, "jump@32", 126)]
    [TestCase(ASHBoss.OrderState.Attack_1, 3f, "out@28", 126)]
    [TestCase(ASHBoss.OrderState.Attack_2, 1.5f, "in@36", 126)]
    [TestCase(ASHBoss.OrderState.Attack_2, 3f, "out@28", 126)]
    [TestCase(ASHBoss.OrderState.Attack_Hold_1, 1f, "jump@32", 150)]
    [TestCase(ASHBoss.OrderState.Attack_Hold_1, 3f, "out@32", 150)]
    [TestCase(ASHBoss.OrderState.Attack_Hold_2, 2f, "in@36", 190)]
    [TestCase(ASHBoss.OrderState.Attack_Hold_2, 3f, "out@32", 190)]
    [TestCase(ASHBoss.OrderState.Shoot, 5f, "over shots 2", 240)]
    [TestCase(ASHBoss.OrderState.Shoot, 10f, "over shots 2", 270)]
    [TestCase(ASHBoss.OrderState.Walk, 5f, "in@24 jump@30", 110)]
    [TestCase(ASHBoss.OrderState.Walk, 8f, "in@36 jump@60", 170)]
    public void TheStokerCanBeAnswered(ASHBoss.OrderState attack, float distance, string answer, int steps) =>
        Answer("ASH", "6-8", game => ((ASHBoss)game.Boss()).Attack(attack), distance, answer, steps);

    [TestCase(FinalBoss.OrderState.HandAtkL1, 3.8f, "in@24", 120)]
    [TestCase(FinalBoss.OrderState.HandAtkL1, 3.8f, "in@32", 120)]
    [TestCase(FinalBoss.OrderState.HandAtkL2, 6.6f, "in@24", 120)]
    [TestCase(FinalBoss.OrderState.HandAtkL2, 6.6f, "out@32", 120)]
    [TestCase(FinalBoss.OrderState.HandAtkL3, 9.4f, "in@32", 140)]
    [TestCase(FinalBoss.OrderState.HandAtkCenter, 0.1f, "out@32", 124)]
    [TestCase(FinalBoss.OrderState.HandAtkCenter, 2f, "jump@52", 124)]
    [TestCase(FinalBoss.OrderState.BiteAtk, 0.1f, "out@32", 130)]
    [TestCase(FinalBoss.OrderState.WindAtk, 5f, "out@30 in@100", 200)]
    [TestCase(FinalBoss.OrderState.FireAtk, 2f, "in@32", 296)]
    [TestCase(FinalBoss.OrderState.FireAtk, 6f, "jump@130", 296)]
    [TestCase(FinalBoss.OrderState.FireAtk, 10f, "jump@134", 296)]
    [TestCase(FinalBoss.OrderState.FireEruption, 5f, "out@24", 220)]
    [TestCase(FinalBoss.OrderState.FireEruption, 1f, "in@24+18", 220)]
    [TestCase(FinalBoss.OrderState.Shot1, 1.5f, "out@24 jump@160", 240)]
    [TestCase(FinalBoss.OrderState.Shot1, 6f, "over shots 2", 240)]
    [TestCase(FinalBoss.OrderState.Shot2, 6f, "over shots 2.2", 540)]
    public void NullcoinCanBeAnswered(FinalBoss.OrderState attack, float distance, string answer, int steps) =>
        Answer("Nullcoin", "7-1", game => ((FinalBoss)game.Boss()).Attack(attack), distance, answer, steps);

    /// <summary>He has seen the warning, and was a little slow.</summary>
    [Test]
    public void WhoJumpsTooLateIsHitOnce()
    {
        using HeadlessGame warden = Arena.Fight("Ethereum", "1-8");
        Boss boss = (Boss)warden.Boss();
        Assert.That(Arena.Try(warden, () => boss.Attack(Boss.OrderState.LAZER_ATTACK), 8f, "jump@58", 150), Is.EqualTo(boss.m_bossCfg.m_lazerAtkDamage));
        using HeadlessGame guard = Arena.Fight("Doge", "3-8");
        DogeBoss dog = (DogeBoss)guard.Boss();
        Assert.That(Arena.Try(guard, () => dog.Attack(DogeBoss.OrderState.Bite), 5f, "jump@70", 152), Is.EqualTo(dog.m_bossCfg.m_biteFar));
    }

    /// <summary>ASH walks over him. He doesn't push him along, to hit him with each step.</summary>
    [Test]
    public void WhoStandsInAMarchIsHitTwice()
    {
        using HeadlessGame game = Arena.Fight("ASH", "6-8");
        ASHBoss boss = (ASHBoss)game.Boss();
        Assert.That(Arena.Try(game, () => boss.Attack(ASHBoss.OrderState.Walk), 5f, "", 300), Is.InRange(1f, 2f * boss.m_bossCfg.m_walkDamage));
    }

    private static void Answer(string boss, string level, Action<HeadlessGame> begin, float distance, string answer, int steps)
    {
        using HeadlessGame game = Arena.Fight(boss, level);
        Assert.That(Arena.Try(game, () => begin(game), distance, "", steps), Is.GreaterThan(0f), "it hits who does nothing");
        Assert.That(Arena.Try(game, () => begin(game), distance, answer, steps), Is.Zero, answer);
    }
}
