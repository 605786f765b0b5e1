namespace Halvanes.Tests;

public class CatcoinTests
{
    private static bool IsHeld(Player hero) => hero.m_skelHanlder.IsState(PlayerSkel.State.FollowingTarget);

    /// <summary>Whatever she does: it ends in a rest, on the ground and in one piece.</summary>
    [Test]
    public void EachAttackEndsInARest([Range((int)CatcoinBoss.OrderState.Attack1, (int)CatcoinBoss.OrderState.CloneAttack3)] int attack)
    {
        using HeadlessGame game = Arena.Fight("Catcoin", "5-8");
        CatcoinBoss boss = (CatcoinBoss)game.Boss();
        float floor = boss.Object.Position.Y;
        boss.Attack((CatcoinBoss.OrderState)attack);
        game.StepUntil(() => boss.CurrentState == CatcoinBoss.OrderState.Idle, 15f);
        Assert.That(boss.Object.Position.Y, Is.EqualTo(floor).Within(0.05f));
        Assert.That(IsWhole(boss));
    }

    /// <summary>Her clips ask for it.</summary>
    [TestCase(CatcoinBoss.OrderState.Attack1)]
    [TestCase(CatcoinBoss.OrderState.Attack2)]
    [TestCase(CatcoinBoss.OrderState.Attack3)]
    public void SheHissesBeforeSheStrikes(CatcoinBoss.OrderState attack)
    {
        using HeadlessGame game = Arena.Fight("Catcoin", "5-8");
        ((CatcoinBoss)game.Boss()).Attack(attack);
        game.StepUntil(() => game.Heard("event:/gameplay/BossCat/CatHiss00") || game.Heard("event:/gameplay/BossCat/CatHiss01"), 5f);    // some begin with a run
    }

    /// <summary>Also in the air, faded, or with the hero in her claws.</summary>
    [TestCase(CatcoinBoss.OrderState.AttackHold, 60)]
    [TestCase(CatcoinBoss.OrderState.CloneAttack, 70)]
    [TestCase(CatcoinBoss.OrderState.CloneAttack2, 150)]
    [TestCase(CatcoinBoss.OrderState.CloneAttack3, 180)]
    public void NothingHangsInTheAirWhenSheIsBeaten(CatcoinBoss.OrderState attack, int steps)
    {
        using HeadlessGame game = Arena.Fight("Catcoin", "5-8");
        CatcoinBoss boss = (CatcoinBoss)game.Boss();
        float floor = boss.Object.Position.Y;
        boss.Attack(attack);
        game.Step(steps);
        boss.TakeDamage(boss.m_bossHealth);
        game.Step(180);    // the first of them are slow
        Assert.That(boss.Object.Position.Y, Is.EqualTo(floor).Within(0.05f));
        Assert.That(IsWhole(boss));
    }

    [Test]
    public void APauseStopsAllFive()
    {
        using HeadlessGame game = Arena.Fight("Catcoin", "5-8");
        CatcoinBoss boss = (CatcoinBoss)game.Boss();
        boss.Attack(CatcoinBoss.OrderState.CloneAttack2);
        game.StepUntil(() => Array.Exists(boss.m_clones, copy => copy.Object.IsActive && copy.Object.Position.Y < boss.m_clonePos.Y), 8f);
        game.Press(Key.Escape);
        game.StepUntil(() => Level.I!.m_paused);
        game.Step();
        System.Numerics.Vector3[] places = Array.ConvertAll(boss.m_clones, static copy => copy.Object.Position);
        game.Step(60);
        Assert.That(Array.ConvertAll(boss.m_clones, static copy => copy.Object.Position), Is.EqualTo(places));
        Level.I!.Resume();
        game.StepUntil(() => boss.CurrentState == CatcoinBoss.OrderState.Idle, 8f);
    }

    /// <summary>She carries him up and throws him down. If she is beaten meanwhile, she drops him.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void WhoIsCaughtComesFree(bool dies)
    {
        using HeadlessGame game = Arena.Fight("Catcoin", "5-8");
        CatcoinBoss boss = (CatcoinBoss)game.Boss();
        Player hero = Player.I!;
        (float health, float floor) = (hero.m_skelHanlder.m_health.m_fCurrValue, hero.Object.Position.Y);
        boss.Attack(CatcoinBoss.OrderState.AttackHold);
        game.StepUntil(() => IsHeld(hero), 8f);
        game.Step(40);
        Assert.That(hero.Object.Position.Y, Is.GreaterThan(floor + 1f), "she carries him up");
        if (dies) boss.TakeDamage(boss.m_bossHealth);
        else game.StepUntil(() => hero.m_skelHanlder.m_health.m_fCurrValue < health, 3f);
        game.Step(2);
        Assert.That(IsHeld(hero), Is.False);
        game.StepUntil(() => hero.IsRealOnGround() && !hero.IsDamaged(), 3f);
        if (dies) return;
        float place = hero.Object.Position.X;
        game.Hold(place > boss.m_clonePos.X ? Key.Left : Key.Right);
        game.Step(30);
        Assert.That(MathF.Abs(hero.Object.Position.X - place), Is.GreaterThan(1f), "he can run again");
    }

    /// <summary>Until the last one is down, wherever he runs.</summary>
    [TestCase(2f)]
    [TestCase(25f)]
    public void ThePictureHoldsAllFive(float place)
    {
        using HeadlessGame game = Arena.Fight("Catcoin", "5-8");
        CatcoinBoss boss = (CatcoinBoss)game.Boss();
        float left = Level.I!.m_LevelPlatform.m_rootPlatforms[^1].Left;
        boss.Attack(CatcoinBoss.OrderState.CloneAttack);
        game.StepUntil(() => boss.m_clones[3] is { Object.IsActive: true, IsGone: false }, 4f);
        for (int steps = 0; boss.CurrentState == CatcoinBoss.OrderState.CloneAttack; steps++)
        {
            Player.I!.m_skelHanlder.m_health.Init(0f, 1000f, 1000f);
            Player.I.Object.Position = Player.I.Object.Position with { X = left + place };
            game.Step();
            if (steps > 60) Assert.That(boss.m_skelHanlder.Object.Position.X, Is.InRange(CameraFollow.I!.m_leftMarker.GetPos().X + 1.5f, CameraFollow.I.m_rightMarker.GetPos().X - 1.5f));
        }
    }

    /// <summary>She fades in beside him: whoever runs then is out of reach when the claws close.</summary>
    [Test]
    public void WhoRunsWhenSheAppearsIsNotCaught()
    {
        using HeadlessGame game = Arena.Fight("Catcoin", "5-8");
        CatcoinBoss boss = (CatcoinBoss)game.Boss();
        Player hero = Player.I!;
        boss.Attack(CatcoinBoss.OrderState.AttackHold);
        game.StepUntil(() => boss.m_skelHanlder.m_skel.GetSkel().Current!.Clip == "Catch", 8f);
        game.Hold(boss.Object.Position.X > hero.Object.Position.X ? Key.Left : Key.Right);
        game.StepUntil(() => { Assert.That(IsHeld(hero), Is.False); return boss.CurrentState == CatcoinBoss.OrderState.Idle; }, 8f);
    }

    /// <summary>All five sit in the sky: who goes to a place between two of them is safe, also from the real one.</summary>
    [TestCase(CatcoinBoss.OrderState.CloneAttack)]
    [TestCase(CatcoinBoss.OrderState.CloneAttack2)]
    [TestCase(CatcoinBoss.OrderState.CloneAttack3)]
    public void WhoStandsBetweenTwoOfThemIsSafe(CatcoinBoss.OrderState attack)
    {
        using HeadlessGame game = Arena.Fight("Catcoin", "5-8");
        CatcoinBoss boss = (CatcoinBoss)game.Boss();
        Player hero = Player.I!;
        float Drop(bool walks)
        {
            hero.m_skelHanlder.m_health.Init(0f, 100f, 100f);
            hero.Object.Position = hero.Object.Position with { X = boss.m_clonePos.X - 0.4f };    // below the one in the middle
            boss.Attack(attack);
            game.StepUntil(() => boss.m_clones[3] is { Object.IsActive: true, IsGone: false }, 4f);
            game.Step(24);
            if (walks) game.Hold(Key.Right);
            game.StepUntil(() => !walks || hero.Object.Position.X > boss.m_clonePos.X + 1f);
            game.Release(Key.Right);
            game.StepUntil(() => boss.CurrentState == CatcoinBoss.OrderState.Idle, 8f);
            game.Step(15);    // the last blast
            return 100f - hero.m_skelHanlder.m_health.m_fCurrValue;
        }
        Assert.That(Drop(false), Is.GreaterThan(0f), "it hits who does nothing");
        Assert.That(Drop(true), Is.Zero);
    }

    /// <summary>The floor tells where all five land: each mark lies under its paws, and goes with them.</summary>
    [TestCase(CatcoinBoss.OrderState.CloneAttack)]
    [TestCase(CatcoinBoss.OrderState.CloneAttack2)]
    [TestCase(CatcoinBoss.OrderState.CloneAttack3)]
    public void TheFloorTellsWhereTheyLand(CatcoinBoss.OrderState attack)
    {
        using HeadlessGame game = Arena.Fight("Catcoin", "5-8");
        CatcoinBoss boss = (CatcoinBoss)game.Boss();
        Player hero = Player.I!;
        foreach (SceneObject mark in boss.m_marks)
        {
            boss.Attack(attack);
            game.StepUntil(() => mark.IsActive, 4f);
            hero.m_skelHanlder.m_health.Init(0f, 100f, 100f);
            hero.Object.Position = hero.Object.Position with { X = mark.Position.X };
            Assert.That(mark.Position.Y, Is.EqualTo(hero.Object.Position.Y).Within(0.1f));
            game.StepUntil(() => hero.m_skelHanlder.m_health.m_fCurrValue < 100f, 10f);
            game.StepUntil(() => boss.CurrentState == CatcoinBoss.OrderState.Idle, 10f);
            Assert.That(Array.TrueForAll(boss.m_marks, static other => !other.IsActive));
        }
    }

    /// <summary>Nobody hits one of five, nor who is just landing; then she rests.</summary>
    [Test]
    public void SheCanBeStruckWhenSheHasLanded()
    {
        using HeadlessGame game = Arena.Fight("Catcoin", "5-8");
        CatcoinBoss boss = (CatcoinBoss)game.Boss();
        boss.Attack(CatcoinBoss.OrderState.CloneAttack);
        game.StepUntil(() => { Assert.That(boss.IsAttacking(), Is.EqualTo(boss.CurrentState == CatcoinBoss.OrderState.CloneAttack)); return boss.CurrentState == CatcoinBoss.OrderState.Idle; }, 10f);
        Assert.That(game.StepUntil(() => boss.CurrentState != CatcoinBoss.OrderState.Idle), Is.EqualTo(0.75f).Within(0.05f));
    }

    /// <summary>One can see her, and nobody else who looks like her.</summary>
    private static bool IsWhole(CatcoinBoss boss) =>
        boss.m_skelHanlder.m_skel.GetSkel().Colour.A == 255 && boss.m_skelHanlder.Object.LocalPosition == default && Array.TrueForAll(boss.m_clones, static copy => !copy.Object.IsActive);
}
