using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Enemies and the hero's blows, shots and blasts.</summary>
public class FightTests
{
    private HeadlessGame m_game = null!;

    private Player Hero => m_game.Find<Player>()!;
    private Enemy Foe => m_game.Find<Enemy>()!;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    /// <summary>The promise of the design's table, for a hero who has bought nothing, one and two levels.</summary>
    [TestCase("ShortcutVirus", 3, 2, 2)]
    [TestCase("Bug", 2, 2, 1)]
    [TestCase("Spyware", 4, 3, 3)]
    [TestCase("ClingySpyware", 6, 5, 4)]
    [TestCase("BigShortcutVirus", 18, 13, 10)]
    [TestCase("BigSpyware", 29, 21, 16)]
    [TestCase("Trojan", 5, 4, 3)]
    [TestCase("TrojanGunner", 4, 3, 2)]
    [TestCase("KeyLogger", 3, 2, 2)]
    [TestCase("Watchdog", 4, 3, 3)]
    [TestCase("SpaceHacker", 5, 3, 3)]
    [TestCase("TrojanTank", 9, 7, 6)]
    [TestCase("Warhorse", 24, 18, 14)]
    public void FallsAfterSoManyBlows(string kind, int first, int second, int third)
    {
        int[] blows = new int[3];
        for (int level = 0; level < 3; level++)
        {
            m_game = HeadlessGame.OpenRoom($"""<{kind} at="11,0"/>""", save =>
            {
                for (int i = 0; i < level; i++) save.IncreaseComboLevel((int)ComboEnum.COMBO_H_HE_F);
            });
            blows[level] = CountBlows();
            if (level < 2) m_game.Dispose();
        }
        Assert.That(blows, Is.EqualTo(new[] { first, second, third }));
    }

    /// <summary>Its runners reach further than the box that walks.</summary>
    [Test]
    public void ABlowThatIsSeenToLandLands()
    {
        m_game = HeadlessGame.OpenRoom("""<RockingHorse at="12.9,0"><EnemyOverrideSettings DONT_MOVE="true"/></RockingHorse>""");
        float before = Foe.m_skelHanlder.m_health.m_fCurrValue;
        m_game.Press(Key.Space);
        m_game.Step(20);
        Assert.That(Foe.m_skelHanlder.m_health.m_fCurrValue, Is.LessThan(before));
    }

    [TestCase("MachineGun", 6, 4)]
    [TestCase("Disc", 3, 2)]
    [TestCase("Pickaxe", 3, 2)]
    [TestCase("Rocket", 1, 1)]
    public void FallsAfterSoManyShots(string weapon, int plain, int power)
    {
        m_game = HeadlessGame.OpenRoom("""<ShortcutVirus at="14,0"><EnemyOverrideSettings DONT_MOVE="true"/></ShortcutVirus>""");
        Assert.That(CountShots(weapon, false), Is.EqualTo(plain));
        m_game.Dispose();
        m_game = HeadlessGame.OpenRoom("""<ShortcutVirus at="14,0"><EnemyOverrideSettings DONT_MOVE="true"/></ShortcutVirus>""");
        Assert.That(CountShots(weapon, true), Is.EqualTo(power));
    }

    [Test]
    public void TheHoleSwallowsAllButTheBigOnes()
    {
        m_game = HeadlessGame.OpenRoom("""<ShortcutVirus at="15,0"/><BigShortcutVirus at="13,0"/><ShortcutVirus name="Far" at="30,0"/>""");
        Shoot("MatrixBomb", false);
        m_game.Step(60 * 5);
        List<Enemy> left = [];
        m_game.World.FindAll(left);
        left.Sort((a, b) => a.Object.Position.X.CompareTo(b.Object.Position.X));
        Assert.That(string.Join(' ', left.ConvertAll(enemy => enemy.Object.Name)), Is.EqualTo("BigShortcutVirus Far"));
        Assert.That(left.Find(enemy => enemy.IsBigEnemy())!.m_skelHanlder.m_health.m_fCurrValue, Is.EqualTo(110f), "the big one is hurt by 60, once");
    }

    /// <summary>Its ring is still there when he has got over the hit.</summary>
    [TestCase("RocketBulletEx")]
    [TestCase("RangeBulletEx")]
    public void AnEnemysBlastHurtsTheHeroOnce(string name)
    {
        m_game = HeadlessGame.OpenRoom("");
        float before = Hero.m_skelHanlder.m_health.m_fCurrValue;
        DamageExplosion blast = Level.I!.m_shootHandler.ExplosionAt(Hero.Object.Position, name)!;
        blast.m_damage = 3;
        m_game.StepUntil(() => !blast.Object.IsActive);
        Assert.That(Hero.m_skelHanlder.m_health.m_fCurrValue, Is.EqualTo(before - 3f));
    }

    /// <summary>Whoever stands in the ring is hurt, once. Whoever stands beside it is not.</summary>
    [TestCase("RocketBulletEx", 2.5f)]
    [TestCase("PlayerSkillEx", 3f)]
    [TestCase("PlayerEscapeEx", 2f)]
    [TestCase("RangeBulletEx", 3f)]
    public void ABlastReachesAsFarAsItsRing(string blast, float reach)
    {
        m_game = HeadlessGame.OpenRoom($"""
            <BigShortcutVirus name="In" at="{20f + reach - 0.05f},0"><EnemyOverrideSettings DONT_MOVE="true"/></BigShortcutVirus>
            <BigShortcutVirus name="Out" at="{20f - reach - 0.05f},0"><EnemyOverrideSettings DONT_MOVE="true"/></BigShortcutVirus>
            """);
        DamageExplosion started = Level.I!.m_shootHandler.ExplosionAt(new Vector3(20f, 0f, 0f), blast)!;
        started.SetPlayerOwned(true);
        started.m_damage = 7;
        float widest = 0f;
        m_game.StepUntil(() =>
        {
            if (started.m_ring is { } ring && ring.IsActived()) widest = MathF.Max(widest, ring.m_ringSprite!.Sprite!.Size.X * ring.Object.Scale.X / 2f);
            return !started.Object.IsActive;
        });
        Assert.Multiple(() =>
        {
            Assert.That(Health("In"), Is.EqualTo(163f));
            Assert.That(Health("Out"), Is.EqualTo(170f));
            if (started.m_ring is not null) Assert.That(widest, Is.EqualTo(reach).Within(0.1f), "what one sees");
        });
    }

    /// <summary>It bursts far over his feet, where a blast begins to count.</summary>
    [Test]
    public void ARocketOnHisHeadHurts()
    {
        m_game = HeadlessGame.OpenRoom("""<ShortcutVirus at="38,0"><EnemyOverrideSettings DONT_MOVE="true"/></ShortcutVirus>""");
        float before = Hero.m_skelHanlder.m_health.m_fCurrValue;
        Level.I!.m_shootHandler.Shot(Hero.Object.Position + new Vector3(0f, 4f, 0f), -Vector2.UnitY, m_game.World.Content.Record<GunDesc>("WormGun")!, false);
        m_game.Step(60);
        Assert.That(Hero.m_skelHanlder.m_health.m_fCurrValue, Is.EqualTo(before - 10f));
    }

    /// <summary>Its cap stops every bullet and most blows from the front; from behind there is none.</summary>
    [Test]
    public void TheShySpywareIsOnlyHurtFromBehind()
    {
        m_game = HeadlessGame.OpenRoom("""<ShySpyware at="14,0"><EnemyOverrideSettings DONT_MOVE="true"/></ShySpyware>""");
        Foe.UpdateDir();
        for (int i = 0; i < 10; i++)
        {
            Shoot("MachineGun", false);
            m_game.Step(20);
        }
        Assert.That(Foe.m_skelHanlder.m_health.m_fCurrValue, Is.EqualTo(54f));

        m_game.StepUntil(() => Foe.m_skelHanlder.GetState() == EnemySkel.State.Idle);
        Foe.ChangeDir(Entity.FaceDir.Right);
        Hero.Object.Position = Foe.Object.Position - new Vector3(1f, 0f, 0f);
        m_game.Press(Key.Space);
        m_game.StepUntil(() => Foe.m_skelHanlder.m_health.m_fCurrValue < 54f, limit: 1f);
    }

    [Test]
    public void ABugThatWasHitFliesOn()
    {
        m_game = HeadlessGame.OpenRoom("""<Bug at="14,3"/>""");
        Foe.TakeDamage(5, Vector3.UnitX, false, false);
        m_game.Step(60);
        Vector3 place = Foe.Object.Position;
        m_game.StepUntil(() => Vector3.Distance(place, Foe.Object.Position) > 1f, limit: 5f);
        m_game.StepUntil(() => Hero.m_skelHanlder.m_health.m_fCurrValue < 100f, limit: 10f);
    }

    private float Health(string name) => m_game.World.Find(name)!.Get<Enemy>()!.m_skelHanlder.m_health.m_fCurrValue;

    private void Shoot(string weapon, bool power)
    {
        GunDesc gun = GameCfg.I!.GetGunByName(weapon + "Bullet")!;
        Level.I!.m_shootHandler.Shot(Hero.m_centerPos.Position, Entity.FaceDir.Right, gun, power);
    }

    private int CountShots(string weapon, bool power)
    {
        for (int shots = 1; ; shots++)
        {
            Enemy foe = Foe;
            float before = foe.m_skelHanlder.m_health.m_fCurrValue;
            foe.Object.Position = Hero.Object.Position + new Vector3(4f, 0f, 0f);
            Shoot(weapon, power);
            m_game.StepUntil(() => foe.IsDeath() || foe.m_skelHanlder.m_health.m_fCurrValue < before, limit: 2f);
            if (foe.IsDeath()) return shots;
            m_game.Step(30);
        }
    }

    /// <summary>Strikes as fast as the hero can. The enemy is always put back before him, and never strikes itself.</summary>
    private int CountBlows()
    {
        Enemy foe = Foe;
        int blows = 0;
        float health = foe.m_skelHanlder.m_health.m_fCurrValue;
        m_game.StepUntil(() =>
        {
            Hero.m_skelHanlder.m_health.Reset(1f);
            foe.Object.Position = Hero.Object.Position + new Vector3(1.1f, foe.IsEnemyFly() ? 1f : 0f, 0f);
            if (foe.m_skelHanlder.m_health.m_fCurrValue < health) blows++;
            health = foe.m_skelHanlder.m_health.m_fCurrValue;
            if (foe.IsDeath()) return true;
            m_game.Press(Key.Space);
            return false;
        }, limit: 30f);
        return blows;
    }
}
