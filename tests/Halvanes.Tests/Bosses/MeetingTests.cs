using System.Linq;

namespace Halvanes.Tests;

/// <summary>From the first word to the way home.</summary>
public class MeetingTests
{
    [TestCase("EthereumMid", "1-4", 60)]
    [TestCase("Ethereum", "1-8", 200)]
    [TestCase("XRMid", "2-4", 90)]
    [TestCase("XR", "2-8", 200)]
    [TestCase("DogeMid", "3-4", 120)]
    [TestCase("Doge", "3-8", 200)]
    [TestCase("StellarMid", "4-4", 150)]
    [TestCase("Stellar", "4-8", 200)]
    [TestCase("CatcoinMid", "5-4", 180)]
    [TestCase("Catcoin", "5-8", 200)]
    [TestCase("ASH", "6-8", 200)]
    public void TheFightIsMetWonPaidAndOver(string name, string level, int reward)
    {
        using HeadlessGame game = Arena.Open(name, level);
        BossEntity boss = game.Boss();
        IVictim victim = boss;
        Assert.That(victim.CanBeHit(Hit.Kind.Shot, true), Is.False, "nobody is killed before he has shown himself");
        game.Hold(Key.Right);
        game.StepUntil(() => Level.I!.IsMeetBoss());
        Assert.That(victim.CanBeHit(Hit.Kind.Shot, true), Is.False, "nor while he speaks");
        float place = Player.I!.Object.Position.X;
        game.Step(60);
        Assert.That(Player.I!.Object.Position.X, Is.EqualTo(place).Within(0.5f), "the hero listens");
        Player.I.ActiveWeapon(PlayerManager.Weapon.MachineGun, true);
        Assert.That(Player.I.CanShoot(), Is.False, "and wastes no shot");
        game.Release(Key.Right);
        Arena.Read(game, () => !Level.I!.IsMeetBoss());
        game.StepUntil(() => victim.CanBeHit(Hit.Kind.Shot, true));
        game.StepUntil(() => game.Shows("Health"));
        Assert.That(Player.I.CanShoot(), Is.True);

        uint coins = UserStorageHandler.Instance.GetPlayerData().m_uCoins;
        int found = Level.I!.m_stats.GetCoins();
        boss.TakeDamage(boss.m_bossHealth + 50);
        Assert.That(boss.IsDead(), Is.True);
        Assert.That(boss.TakeDamage(10), Is.True, "he stays dead");
        Arena.Read(game, () => boss.m_isFinishDeathAnim);
        game.StepUntil(() => game.Find<FallingReward>() is { IsGround: true }, 20f);
        float chest = game.Find<FallingReward>()!.Object.Position.X;
        game.StepUntil(() =>
        {
            float way = chest - Player.I!.Object.Position.X;
            if (way > 0.2f) game.Hold(Key.Right); else game.Release(Key.Right);
            if (way < -0.2f) game.Hold(Key.Left); else game.Release(Key.Left);
            return UserStorageHandler.Instance.GetPlayerData().m_uCoins >= coins + reward;
        }, 20f);
        game.Release(Key.Left);
        game.Hold(Key.Right);
        game.StepUntil(() => Level.I!.IsFinshed(), 20f);
        Assert.That(Level.I!.m_stats.GetCoins() - found, Is.EqualTo(UserStorageHandler.Instance.GetCoins() - coins), "the results tell of all");
    }

    [Test]
    public void TheWardenIsSeenBeforeHeFires()
    {
        using HeadlessGame game = Arena.Fight("Ethereum", "1-8");
        float health = Player.I!.m_skelHanlder.m_health.m_fCurrValue;
        game.Step(100);
        Assert.That(Player.I.m_skelHanlder.m_health.m_fCurrValue, Is.EqualTo(health));
    }

    /// <summary>It comes down to the hero's left or right, but never where he can't go.</summary>
    [TestCase(Key.Left, 1)]
    [TestCase(Key.Left, 4)]
    [TestCase(Key.Right, 1)]
    [TestCase(Key.Right, 2)]
    public void HisChestLandsWithinReach(Key end, int seed)
    {
        using HeadlessGame game = Arena.Fight("EthereumMid", "1-4", seed: seed);
        BossEntity boss = game.Boss();
        Player.I!.m_skelHanlder.m_health.Init(0f, 10000f, 10000f);
        game.Hold(end);
        game.Step(240);
        game.Release(end);
        boss.TakeDamage(boss.m_bossHealth);
        Arena.Read(game, () => boss.m_isFinishDeathAnim);
        float left = Level.I!.m_LevelPlatform.m_rootPlatforms[^1].Left;
        Assert.That(game.Find<Coffer>()!.Object.Position.X - left, Is.InRange(1f, 26f));
    }

    /// <summary>For whoever builds one: any boss, and the player's own progress stays as it is.</summary>
    [Test]
    public void ABossCanBeChosenAndTried()
    {
        using HeadlessGame game = HeadlessGame.Open("BossScene", store => store.AddCoins(77, true));
        game.Click("EthereumMid");
        game.StepUntil(static () => Player.I is { } hero && hero.IsRealOnGround(), 20f);
        Assert.That(game.Boss().m_isMidBoss, Is.True);
        Assert.That(UserStorageHandler.Instance.IsComboUnlock((int)ComboEnum.COMBO_HIGH_KICK), Is.True, "bought by then");
        UserStorageHandler.Instance.AddCoins(1000, true);
        game.Reopen(nameof(SceneEnum.HomeScene));
        Assert.That(UserStorageHandler.Instance.GetCoins(), Is.EqualTo(77));
    }

    /// <summary>He dies in the fight. Both fight on after a revive, to the end.</summary>
    [TestCaseSource(typeof(Keepers), nameof(Keepers.ALL))]
    public void TheHeroComesBackIntoTheFight(string name, string level)
    {
        using HeadlessGame game = Arena.Fight(name, level, static store => store.AddCoins(5000, true));
        BossEntity boss = game.Boss();
        Player hero = Player.I!;
        EntityStat health = hero.m_skelHanlder.m_health;
        boss.TakeDamage(100);
        health.Init(0f, health.m_fMaxValue, 1f);
        game.StepUntil(hero.IsDeath, 60f);    // by one of his attacks
        Assert.That(((IVictim)boss).CanBeHit(Hit.Kind.Shot, true), Is.False, "a last shot beats nobody: he would speak while the player is asked whether to go on");
        game.StepUntil(() => Level.I!.IsFinshed());
        game.StepUntil(() => Level.I!.m_reviveUI!.IsEnabled(), 20f);
        Level.I!.Revive(true, false);
        game.StepUntil(() => !hero.IsDeath(), 20f);
        Assert.That(boss.IsDead(), Is.False);
        float left = health.m_fCurrValue;
        game.StepUntil(() => health.m_fCurrValue < left, 60f);    // he goes on
        boss.TakeDamage(boss.m_bossHealth);
        Arena.Read(game, () => boss.m_isFinishDeathAnim);
    }

    /// <summary>Nobody tells the game that the power goes: what is on the disk by then is all that is left.</summary>
    [Test]
    public void AVictoryOutlivesThePower()
    {
        using HeadlessGame game = Arena.Fight("Ethereum", "1-8");
        BossEntity boss = game.Boss();
        boss.TakeDamage(boss.m_bossHealth + 50);
        game.Step();
        using HeadlessGame next = new(dataFolder: game.DataFolder);
        Assert.That(UserStorageHandler.Instance.IsLevelFinished(new LevelInfo(0, 0, 7)), Is.True);
    }

    /// <summary>Whoever has lost presses on: past the page, the story and the map, straight back to the keeper's level.</summary>
    [Test]
    public void NothingHoldsUpWhoeverTriesAgain()
    {
        using HeadlessGame game = Arena.Fight("EthereumMid", "1-4", static store =>
        {
            MapTests.Win(store, [.. Enumerable.Range(0, 3).Select(static level => new LevelInfo(0, 0, level))]);
            MapHandler.NEW_UNLOCK = false;
            LoadDataForLevel.m_levelSelected = new LevelInfo(0, 0, 3);
            store.SaveCheckPoint(0, 0, 3, 1);
        });
        Player.I!.TakeDamage(1000, System.Numerics.Vector3.UnitX, PlayerSkel.DamageType.Normal, false, true);
        Level lost = Level.I!;
        int steps = 0;
        game.StepUntil(() =>
        {
            game.Release(Key.Escape);
            game.Release(Key.Enter);
            if (++steps % 12 == 0) game.Hold(UIHandler.I!.IsMenuEnabled(typeof(UIRevivePage)) ? Key.Escape : Key.Enter);
            return Level.I is { } level && level != lost && level.m_player.Object.IsActive && level.m_player.IsRealOnGround();
        }, 10f);
        Assert.That(Level.I!.m_LevelPlatform.m_info.m_levelID, Is.EqualTo(3));
    }

    /// <summary>It counts at the gate. Who falls on the way there has lost, also if he closes the game then.</summary>
    [Test]
    public void WhoFallsBeforeTheGateHasNotWon()
    {
        LevelInfo level = new(0, 0, 7);
        using HeadlessGame game = Arena.Fight("Ethereum", "1-8");
        BossEntity boss = game.Boss();
        boss.TakeDamage(boss.m_bossHealth + 50);
        game.Step();
        Assert.That(UserStorageHandler.Instance.IsLevelFinished(level), Is.False);
        Player.I!.TakeDamage(1000, default, PlayerSkel.DamageType.Normal, false, true);
        game.StepUntil(static () => Level.I!.IsFinshed());
        game.Step(2);
        game.Reopen(nameof(SceneEnum.HomeScene));
        Assert.That(UserStorageHandler.Instance.IsLevelFinished(level), Is.False);
    }

    /// <summary>He has beaten the last one, and the ending is still owed to him.</summary>
    [Test]
    public void TheEndingWaitsForWhoeverMissedIt()
    {
        using HeadlessGame game = Arena.Fight("Nullcoin", "7-1");
        BossEntity boss = game.Boss();
        boss.TakeDamage(boss.m_bossHealth + 50);
        game.Step(60);
        game.Reopen(nameof(SceneEnum.HomeScene));
        HomeManager.I!.m_homeUI.OnButtonClicked(game.World.Find("PlayButtonStory")!.Get<Button>()!);
        game.StepUntil(() => game.World.Scenes.Active == nameof(SceneEnum.EndScene));
        Assert.That(UserStorageHandler.Instance.IsDiamondOwned(6), Is.True);
    }

    /// <summary>It is late, he has done it, and he closes the window while the keeper still speaks.</summary>
    [TestCase("Ethereum", "1-8", true)]
    [TestCase("Nullcoin", "7-1", true)]
    [TestCase("EthereumMid", "1-4", false)]
    public void AVictoryOutlivesTheWindow(string name, string level, bool isKeeper)
    {
        using HeadlessGame game = Arena.Fight(name, level);
        BossEntity boss = game.Boss();
        boss.TakeDamage(boss.m_bossHealth + 50);
        game.Step(60);
        game.Reopen(nameof(SceneEnum.HomeScene));
        Assert.That(UserStorageHandler.Instance.IsLevelFinished(new LevelInfo(0, level[0] - '1', level[2] - '1')), Is.EqualTo(isKeeper));
    }
}
