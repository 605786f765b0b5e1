namespace Halvanes.Tests;

public class AshTests
{
    /// <summary>By his death in any moment of it, by striking, by the hero's own death, and by itself.</summary>
    [TestCase(ASHBoss.OrderState.Attack_Hold_1, "he falls")]
    [TestCase(ASHBoss.OrderState.Attack_Hold_1, "strikes")]
    [TestCase(ASHBoss.OrderState.Attack_Hold_1, "dies")]
    [TestCase(ASHBoss.OrderState.Attack_Hold_2, "he falls")]
    [TestCase(ASHBoss.OrderState.Attack_Hold_2, "dies")]
    [TestCase(ASHBoss.OrderState.Attack_Hold_2, "waits")]
    public void WhoIsHeldComesFree(ASHBoss.OrderState attack, string end)
    {
        using HeadlessGame game = Arena.Fight("ASH", "6-8");
        ASHBoss boss = (ASHBoss)game.Boss();
        Player hero = Player.I!;
        hero.Object.Position = hero.Object.Position with { X = boss.Object.Position.X - 2f };
        boss.Attack(attack);
        game.StepUntil(() => boss.IsHolding);
        game.Step(40);
        Assert.That(hero.Object.Position.Y, Is.GreaterThan(boss.Object.Position.Y + 0.1f), "he hangs in the hand");

        if (end == "he falls") boss.TakeDamage(boss.m_bossHealth);
        if (end == "dies") hero.m_skelHanlder.m_health.Init(0f, 100f, 1f);
        int steps = 0;
        game.StepUntil(() =>
        {
            if (end == "strikes" && ++steps % 8 < 4) game.Hold(Key.Space);
            else game.Release(Key.Space);
            return !boss.IsHolding;
        }, end == "he falls" ? 0.1f : 3f);
        Assert.That(CameraFollow.I!.IsActive, Is.True);
        Assert.That(hero.IsDeath(), Is.EqualTo(end == "dies"));
        if (hero.IsDeath())
        {
            game.Step(30);
            Assert.That(hero.m_skelHanlder.GetState(), Is.EqualTo(PlayerSkel.State.Dead), "he doesn't stand up");
            return;
        }
        if (end == "he falls") Arena.Read(game, () => boss.m_isFinishDeathAnim);
        float place = hero.Object.Position.X;
        game.Hold(Key.Left);
        game.StepUntil(() => hero.Object.Position.X < place - 1f, 3f);
        game.StepUntil(hero.IsRealOnGround, 1f);
    }

    /// <summary>He lets his arms hang before him.</summary>
    [Test]
    public void ABlowAgainstHisHandHurtsHim()
    {
        using HeadlessGame game = Arena.Fight("ASH", "6-8");
        ASHBoss boss = (ASHBoss)game.Boss();
        Player hero = Player.I!;
        game.StepUntil(() => boss.CurrentState == ASHBoss.OrderState.Idle);
        hero.Object.Position = hero.Object.Position with { X = boss.Object.Position.X - 3.3f };
        game.Press(Key.Right);
        float health = boss.m_health.m_fCurrValue;
        game.Press(Key.Space);
        game.StepUntil(() => boss.m_health.m_fCurrValue < health, 0.4f);
    }

    [Test]
    public void NobodySpeaksAndHeClimbsAway()
    {
        using HeadlessGame game = Arena.Open("ASHMid", "6-4");
        ASHBoss boss = (ASHBoss)game.Boss();
        game.Hold(Key.Right);
        game.StepUntil(static () => Level.I!.IsMeetBoss());
        game.Release(Key.Right);
        game.StepUntil(() => boss.CurrentState == ASHBoss.OrderState.Idle, 6f);
        boss.TakeDamage(boss.m_bossHealth);
        game.StepUntil(() => boss.m_isFinishDeathAnim, 10f);
        Assert.That(CameraFollow.I!.IsOutSideScreen(boss.m_skelHanlder.m_skel.GetSkel().FindBone("bootL")!.Position, -CameraFollow.I.m_screenExpand), Is.True);
        game.Hold(Key.Right);
        game.StepUntil(() => Level.I!.IsFinshed(), 20f);
    }

    /// <summary>He coughs three times. Whoever stands still pays for each.</summary>
    [Test]
    public void EachOfHisEmbersHits()
    {
        using HeadlessGame game = Arena.Fight("ASH", "6-8");
        ASHBoss boss = (ASHBoss)game.Boss();
        Assert.That(Arena.Try(game, () => boss.Attack(ASHBoss.OrderState.Shoot), 6f, "", 240), Is.EqualTo(3 * boss.m_bossCfg.m_shootDamage));
    }

    /// <summary>Two or three at a time, only when he is tired, and each that falls tires him more.</summary>
    [Test]
    public void HisGuestsCostHim()
    {
        using HeadlessGame game = Arena.Fight("ASH", "6-8");
        ASHBoss boss = (ASHBoss)game.Boss();
        Assert.That(boss.HpLostPerEnemy, Is.Positive);
        Assert.That(boss.IsCanSummon(), Is.False);
        boss.TakeDamage(boss.m_bossHealth / 2);
        Assert.That(boss.IsCanSummon(), Is.False, "half is not below half");
        boss.TakeDamage(1);
        Assert.That(boss.IsCanSummon(), Is.True);

        boss.Attack(ASHBoss.OrderState.Summon);
        game.StepUntil(() => boss.CurrentState == ASHBoss.OrderState.Idle, 8f);
        int guests = boss.GetOnScreenSummonEnemyCount();
        Assert.That(guests, Is.InRange(2, 3));
        float health = boss.m_health.m_fCurrValue;
        foreach (Enemy guest in Level.I!.m_activeList.ToArray()) guest.TakeDamage(1000, System.Numerics.Vector3.UnitX, false, false);
        game.Step(2);
        Assert.That(boss.m_health.m_fCurrValue, Is.EqualTo(health - boss.HpLostPerEnemy * guests));
    }

    /// <summary>Everything has its turn before anything comes again, and guests come once he is tired.</summary>
    [TestCase(0.9f, 2f, ASHBoss.OrderState.Attack_1, ASHBoss.OrderState.Attack_2, ASHBoss.OrderState.Attack_Hold_1, ASHBoss.OrderState.Attack_Hold_2)]
    [TestCase(0.9f, 9f, ASHBoss.OrderState.Shoot, ASHBoss.OrderState.Walk)]
    [TestCase(0.45f, 9f, ASHBoss.OrderState.Shoot, ASHBoss.OrderState.Walk, ASHBoss.OrderState.Summon)]
    public void EverythingHasItsTurn(float share, float distance, params ASHBoss.OrderState[] attacks)
    {
        using HeadlessGame game = Arena.Fight("ASH", "6-8");
        ASHBoss boss = (ASHBoss)game.Boss();
        Player hero = Player.I!;
        game.StepUntil(() => boss.CurrentState == ASHBoss.OrderState.Idle);
        HashSet<ASHBoss.OrderState> seen = [];
        boss.m_health.Init(0f, boss.m_bossHealth, boss.m_bossHealth * share);
        for (int i = 0; i < attacks.Length; i++)
        {
            hero.m_skelHanlder.m_health.Init(0f, 10000f, 10000f);
            boss.Attack(ASHBoss.OrderState.Idle);
            game.StepUntil(() =>
            {
                hero.Object.Position = hero.Object.Position with { X = boss.Object.Position.X - distance };
                return boss.CurrentState != ASHBoss.OrderState.Idle;
            });
            seen.Add(boss.CurrentState!.Value);
        }
        Assert.That(seen, Is.EquivalentTo(attacks));
    }

    [TestCase(ASHBoss.OrderState.Shoot, 70)]
    [TestCase(ASHBoss.OrderState.Summon, 130)]
    public void NothingOfHisAttackOutlivesHim(ASHBoss.OrderState attack, int steps)
    {
        using HeadlessGame game = Arena.Fight("ASH", "6-8");
        ASHBoss boss = (ASHBoss)game.Boss();
        boss.Attack(attack);
        game.Step(steps);
        static int Left() => Level.I!.m_activeList.Count + Level.I.m_shootHandler.m_activedList.Count;
        Assert.That(Left(), Is.Positive, "it is under way");
        boss.TakeDamage(boss.m_bossHealth);
        game.Step(120);
        Assert.That(Left(), Is.Zero);
    }
}
