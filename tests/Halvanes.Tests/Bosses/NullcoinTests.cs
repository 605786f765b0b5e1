namespace Halvanes.Tests;

public class NullcoinTests
{
    [Test]
    public void EachAttackEndsInARest()
    {
        using HeadlessGame game = Arena.Fight("Nullcoin", "7-1");
        FinalBoss boss = (FinalBoss)game.Boss();
        foreach (FinalBoss.OrderState attack in Enum.GetValues<FinalBoss.OrderState>())
        {
            if (attack is FinalBoss.OrderState.Intro or FinalBoss.OrderState.Idle or FinalBoss.OrderState.Death or FinalBoss.OrderState.Fly) continue;
            boss.Attack(attack);
            Player.I!.m_skelHanlder.m_health.Init(0f, 100f, 100f);
            game.StepUntil(() => boss.CurrentState == FinalBoss.OrderState.Idle, 12f);
        }
    }

    /// <summary>He falls, says his last word, and the story ends: nobody has to look for a way home.</summary>
    [Test]
    public void HisEndIsTheStorysEnd()
    {
        using HeadlessGame game = Arena.Fight("Nullcoin", "7-1");
        BossEntity boss = game.Boss();
        Assert.That(MusicManager.Instance.m_sCurrentMusic, Does.EndWith("MusicBossBlackHatPhase4"));
        int coins = UserStorageHandler.Instance.GetCoins();
        boss.TakeDamage(boss.m_bossHealth);
        Arena.Read(game, () => boss.m_isFinishDeathAnim);
        Assert.That(game.Find<FallingReward>(), Is.Null, "his coin was blank");
        game.StepUntil(() => UserStorageHandler.Instance.GetCoins() == coins + 60, 3f);    // those of his shower come to the hero
        Arena.Read(game, () => game.World.Scenes.Active == nameof(SceneEnum.EndScene));
        Assert.That(UserStorageHandler.Instance.IsLevelFinished(new LevelInfo(0, 6, 0)), Is.True);
        game.StepUntil(() => game.Sees("END_0"), 12f);
    }

    /// <summary>All diamonds are there, so nothing else is saved after the last blow.</summary>
    [Test]
    public void HisBestResultStays()
    {
        using HeadlessGame game = Arena.Fight("Nullcoin", "7-1", static store =>
        {
            for (int map = 0; map < 7; map++) store.SetDiamondOwned(map);
        });
        Level.I!.m_stats.m_amountEnemiesKill = 12;
        BossEntity boss = game.Boss();
        boss.TakeDamage(boss.m_bossHealth);
        Arena.Read(game, () => game.World.Scenes.Active == nameof(SceneEnum.EndScene));
        int best = UserStorageHandler.Instance.GetLevel(new LevelInfo(0, 6, 0))!.m_bestEnemiesKill;
        game.Reopen(nameof(SceneEnum.HomeScene));
        Assert.That((best >= 12, UserStorageHandler.Instance.GetLevel(new LevelInfo(0, 6, 0))!.m_bestEnemiesKill), Is.EqualTo((true, best)));
    }

    /// <summary>Beaten on his way up: whoever falls off a floor then, still sees the ending.</summary>
    [Test]
    public void NobodyBurnsAfterHisEnd()
    {
        using HeadlessGame game = Arena.Fight("Nullcoin", "7-1");
        FinalBoss boss = (FinalBoss)game.Boss();
        Player hero = Player.I!;
        boss.Attack(FinalBoss.OrderState.ChangePlf);
        game.StepUntil(() => boss.CurrentState == FinalBoss.OrderState.Idle, 12f);
        boss.Attack(FinalBoss.OrderState.Fly);
        Bot bot = new(game);
        for (int i = 0; i < 480; i++)
        {
            hero.m_skelHanlder.m_health.Init(0f, 100f, 100f);
            bot.Step();
        }
        bot.Release();
        hero.m_skelHanlder.m_health.Init(0f, 100f, 1f);
        boss.TakeDamage(boss.m_bossHealth);
        game.Hold(Key.Left);
        Arena.Read(game, static () => Player.I?.IsDeath() == true || World.Current.Scenes.Active == nameof(SceneEnum.EndScene));
        Assert.That(game.World.Scenes.Active, Is.EqualTo(nameof(SceneEnum.EndScene)));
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

    /// <summary>On his way up he spits single coins at where one stands: whoever runs on below him isn't there any more.</summary>
    [Test]
    public void WhoRunsOnIsNotShotFromAbove()
    {
        Assert.That(Fly(false), Is.GreaterThan(0f), "it hits who does nothing");
        Assert.That(Fly(true), Is.Zero);

        static float Fly(bool runs)
        {
            using HeadlessGame game = Arena.Fight("Nullcoin", "7-1");
            FinalBoss boss = (FinalBoss)game.Boss();
            Player hero = Player.I!;
            boss.Attack(FinalBoss.OrderState.ChangePlf);
            game.StepUntil(() => boss.CurrentState == FinalBoss.OrderState.Idle, 12f);
            boss.Attack(FinalBoss.OrderState.Fly);
            hero.Object.Position = hero.Object.Position with { X = boss.Object.Position.X - 6f };
            hero.m_skelHanlder.m_health.Init(0f, 100f, 100f);
            game.StepUntil(() => boss.m_skelHanlder.m_skel.GetSkel().Current!.Clip == "FlyShot", 4f);
            game.Step(24);
            if (runs) game.Hold(Key.Right);
            List<Bullet> shots = Level.I!.m_shootHandler.m_activedList;
            game.StepUntil(() => shots.Count > 0, 1f);
            game.Step(60);
            return 100f - hero.m_skelHanlder.m_health.m_fCurrValue;
        }
    }
}
