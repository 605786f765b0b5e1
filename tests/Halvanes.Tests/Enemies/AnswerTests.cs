using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Each kind has an answer that a player can find: who gives it stays whole, who doesn't is hurt.</summary>
public class AnswerTests
{
    private const string SHELF = """<Branch at="14,3" size="5,0.5" offset="0,-0.25"/>""";

    private HeadlessGame m_game = null!;

    private Player Hero => m_game.Find<Player>()!;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    [TestCase("Trojan", "StepBack")]
    [TestCase("SpinningTrojan", "StepBack")]
    [TestCase("Warhorse", "StepBack")]
    [TestCase("HammerWorm", "StepBack")]
    [TestCase("ShieldTrojan", "StepBack")]
    [TestCase("FilingCabinet", "StepBack")]
    [TestCase("MacroVirus", "StepBack")]
    [TestCase("CableDrum", "StepBack")]
    [TestCase("CrownedWorm", "StepBack")]
    [TestCase("BigSpyware", "StepBack")]
    [TestCase("ClingySpyware", "StepBack")]
    [TestCase("ShySpyware", "JumpOver")]
    [TestCase("TrojanGunner", "StepUp")]
    [TestCase("TrojanRam", "StepUp")]
    [TestCase("KeyLogger", "JumpShots")]
    [TestCase("TrojanTank", "JumpShots")]
    [TestCase("PlugWorm", "JumpWhenItRises")]
    [TestCase("Watchdog", "RunUnder")]
    [TestCase("LooseRocket", "RunUnder")]
    [TestCase("SpaceHacker", "StepBack")]
    [TestCase("RocketWorm", "RunUnder")]
    [TestCase("RockingHorse", "JumpShots")]
    public void TheAnswerKeepsHimWhole(string kind, string answer)
    {
        float still = Loss(kind, "");
        m_game.Dispose();
        float clever = Loss(kind, answer);
        Assert.That(still, Is.Positive);
        Assert.That(clever, Is.LessThanOrEqualTo(still * 0.5f));
    }

    /// <summary>From most who walk a branch is safe. Not from these.</summary>
    [TestCase("Trojan", true)]
    [TestCase("ClingySpyware", false)]
    [TestCase("BigSpyware", false)]
    public void SomeFollowOnToBranches(string kind, bool safe) => Assert.That(Loss(kind, "StepUp"), safe ? Is.Zero : Is.Positive);

    /// <summary>He hovers too high for a fist, not for a high kick.</summary>
    [TestCase(Key.Up, true)]
    [TestCase(Key.Space, false)]
    public void ASpaceHackerAsksForAHighKick(Key key, bool reaches)
    {
        m_game = HeadlessGame.OpenRoom("""<SpaceHacker at="26,4"/>""", hero: "20,0");
        Enemy foe = m_game.Find<Enemy>()!;
        Hero.m_fullSkill = true;
        m_game.StepUntil(() => MathF.Abs(foe.Object.Position.X - Hero.Object.Position.X) < 2.6f && foe.Object.Position.Y < 4f);
        m_game.Hold(Key.Right);
        m_game.Press(key);
        m_game.Step(12);
        m_game.Press(key);
        m_game.Step(20);
        Assert.That(foe.m_skelHanlder.IsDamageState(), Is.EqualTo(reaches));
    }

    /// <summary>Whoever waits behind it is found.</summary>
    [Test]
    public void ALooseRocketGetsOverALowWall()
    {
        m_game = HeadlessGame.OpenRoom("""<Block at="24,1" size="1,1" offset="0.5,-0.5"/><LooseRocket at="27,0.2"/>""", hero: "20,0");
        Enemy foe = m_game.Find<Enemy>()!;
        m_game.StepUntil(() => foe.Object.Position.X < 24f, 15f);
    }

    /// <summary>Its shield is before it: shots and blows from there cost it nothing.</summary>
    [TestCase("ShieldTrojan")]
    [TestCase("TrojanRam")]
    [TestCase("FilingCabinet")]
    public void AShieldHasABack(string kind)
    {
        m_game = HeadlessGame.OpenRoom($"""<{kind} at="14,0"><EnemyOverrideSettings DONT_MOVE="true"/></{kind}>""");
        Enemy foe = m_game.Find<Enemy>()!;
        float whole = foe.m_skelHanlder.m_health.m_fCurrValue;
        foe.ChangeDir(Entity.FaceDir.Left);
        for (int i = 0; i < 5; i++)
        {
            Level.I!.m_shootHandler.Shot(Hero.m_centerPos.Position, Entity.FaceDir.Right, GameCfg.I!.GetGunByName("DiscBullet")!, false);
            m_game.Step(20);
        }
        Assert.That(foe.m_skelHanlder.m_health.m_fCurrValue, Is.EqualTo(whole));

        m_game.Step(60);
        foe.ChangeDir(Entity.FaceDir.Right);
        Hero.Object.Position = foe.Object.Position - new Vector3(1f, 0f, 0f);
        m_game.Press(Key.Space);
        m_game.StepUntil(() => foe.m_skelHanlder.m_health.m_fCurrValue < whole, limit: 1f);
    }

    /// <summary>Each stopped blow pushes him. Outside he would be beaten by nobody, and the diamond lost.</summary>
    [Test]
    public void NobodyDrivesAGuardianOutOfHisRoom()
    {
        m_game = HeadlessGame.OpenRoom("""<Branch at="22,3" size="8,0.5" offset="0,-0.25"/><FilingCabinet at="19.5,3"/>""", hero: "21,3");
        Enemy foe = m_game.Find<Enemy>()!;
        Bot bot = new(m_game) { FightsAll = true };
        float farthest = foe.Object.Position.X;
        for (int step = 0; step < 300; step++)
        {
            Hero.AddHealth(1f);
            bot.Step();
            farthest = MathF.Min(farthest, foe.Object.Position.X);
            Assert.That(foe.Object.Position.Y, Is.GreaterThan(2.9f), $"step {step}");
        }
        Assert.That(farthest, Is.LessThan(19f), "he was pushed");
    }

    /// <summary>A dash can't be hurt, and it passes everybody else: it must not be the answer to all.</summary>
    [TestCase("BigShortcutVirus")]
    [TestCase("BigSpyware")]
    public void NobodyBeatsAGuardianByDashingAlone(string kind)
    {
        m_game = HeadlessGame.OpenRoom($"""<{kind} at="26,0"/>""", hero: "20,0");
        Enemy foe = m_game.Find<Enemy>()!;
        Hero.m_fullSkill = true;
        for (int dash = 0; dash < 60 && !foe.IsDeath() && !Hero.IsDeath(); dash++)
        {
            Key way = foe.Object.Position.X > Hero.Object.Position.X ? Key.Right : Key.Left;
            for (int tap = 0; tap < 3; tap++) m_game.Press(way);
            m_game.Press(Key.Space);
            m_game.Step(20);
        }
        Assert.That(Hero.m_skelHanlder.m_health.m_fCurrValue, Is.LessThan(80f));
    }

    /// <summary>Three quick hits, and it rolls itself up. With a pause after the second it never does.</summary>
    [TestCase(10, true)]
    [TestCase(70, false)]
    public void AMacroVirusHidesFromQuickHits(int pause, bool hides)
    {
        m_game = HeadlessGame.OpenRoom("""<CableDrum at="30,0"><EnemyOverrideSettings DONT_MOVE="true"/></CableDrum>""");
        VirusMacroEnemy foe = m_game.Find<VirusMacroEnemy>()!;
        for (int i = 0; i < 3; i++)
        {
            Assert.That(foe.TakeDamage(5, Vector3.UnitX, false, false), Is.True);
            m_game.Step(pause);
        }
        Assert.That(foe.IsDefending(), Is.EqualTo(hides));
        Assert.That(foe.TakeDamage(5, Vector3.UnitX, false, false), Is.Not.EqualTo(hides));
        if (hides) m_game.StepUntil(() => !foe.IsDefending(), limit: 5f);
    }

    [TestCase("MacroVirus", 0.9f)]
    [TestCase("CableDrum", 1.2f)]
    public void ItsShellHurtsWhoeverTouchesIt(string kind, float distance)
    {
        m_game = HeadlessGame.OpenRoom($"""<{kind} at="30,0"><EnemyOverrideSettings DONT_MOVE="true"/></{kind}>""");
        VirusMacroEnemy foe = m_game.Find<VirusMacroEnemy>()!;
        for (int i = 0; i < 3; i++)
        {
            foe.TakeDamage(5, Vector3.UnitX, false, false);
            m_game.Step(10);
        }
        m_game.Step(30);
        Hero.Object.Position = foe.Object.Position - new Vector3(distance, 0f, 0f);
        m_game.StepUntil(() => Hero.m_skelHanlder.m_health.m_fCurrValue < 100f, limit: 1.5f);
        Assert.That(foe.IsDefending(), Is.True);
    }

    /// <summary>Worm and dog hold on until he has torn himself loose.</summary>
    [TestCase("PlugWorm")]
    [TestCase("Watchdog")]
    public void WhoeverIsHeldTearsHimselfLoose(string kind)
    {
        m_game = HeadlessGame.OpenRoom($"""<{kind} at="15,0"/>""");
        m_game.StepUntil(() => Hero.m_skelHanlder.IsInHoldState(), limit: 6f);
        m_game.StepUntil(() =>
        {
            m_game.Press(Key.Space);
            m_game.Step(5);
            return !Hero.m_skelHanlder.IsInHoldState();
        }, limit: 4f);
        Assert.That(Hero.IsDeath(), Is.False);
    }

    /// <summary>Caught in the air, he has dropped on to a boat that sails on.</summary>
    [TestCase(4f, 0f)]
    [TestCase(0.5f, -3f)]
    public void WhoeverFallsOutOfADogsMouthIsFree(float aside, float above)
    {
        m_game = HeadlessGame.OpenRoom("""<Watchdog at="15,0"/>""");
        m_game.StepUntil(() => Hero.m_skelHanlder.IsInHoldState(), limit: 6f);
        Dog dog = m_game.Find<Dog>()!;
        dog.Object.Position = Hero.Object.Position - new Vector3(aside, above, 0f);
        m_game.StepUntil(() => !Hero.m_skelHanlder.IsInHoldState(), limit: 1f);
    }

    /// <summary>A leap takes both down, and it doesn't let go, whether he jumps or stands.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void WhoeverIsCaughtByALeapIsHeld(bool jumps)
    {
        m_game = HeadlessGame.OpenRoom("""<Watchdog at="18,0"/>""");
        int step = 0;
        m_game.StepUntil(() =>
        {
            if (jumps && step++ % 50 == 0) m_game.Hold(Key.Up);
            else m_game.Release(Key.Up);
            return Hero.m_skelHanlder.IsDamageHoldState() && Hero.IsRealOnGround() != jumps;
        }, limit: 20f);
        m_game.StepUntil(() => Hero.IsRealOnGround());
        m_game.Step(30);
        Assert.That(Hero.m_skelHanlder.IsDamageHoldState(), Is.True);
    }

    /// <summary>It hurts nobody, its advert leaves coins, and it counts once.</summary>
    [Test]
    public void AnAdvertIsWorthItsTime()
    {
        m_game = HeadlessGame.OpenRoom("""<Adware at="13,4"/><ShortcutVirus at="38,0"><EnemyOverrideSettings DONT_MOVE="true"/></ShortcutVirus>""");
        m_game.StepUntil(() => m_game.Find<ADWare>() is null, limit: 8f);
        m_game.StepUntil(() => Level.I!.m_activeListItem.Count > 5, limit: 3f);
        Assert.That((Level.I!.m_stats.GetEnemiesKilled(), Hero.m_skelHanlder.m_health.GetPercentage()), Is.EqualTo((1, 1f)));
    }

    [Test]
    public void AShotAdwareAlsoLeavesCoins()
    {
        m_game = HeadlessGame.OpenRoom("""<Adware at="15,1"/><ShortcutVirus at="38,0"><EnemyOverrideSettings DONT_MOVE="true"/></ShortcutVirus>""");
        Level.I!.m_shootHandler.Shot(Hero.m_centerPos.Position, Entity.FaceDir.Right, GameCfg.I!.GetGunByName("RocketBullet")!, false);
        m_game.StepUntil(() => m_game.Find<ADWare>() is null, limit: 1f);
        Assert.That(Level.I.m_activeListItem, Is.Not.Empty);
    }

    /// <summary>It sinks, and comes up behind him.</summary>
    [Test]
    public void TheCrownedWormComesFromBehind()
    {
        m_game = HeadlessGame.OpenRoom("""<CrownedWorm at="26,0"/>""", hero: "20,0");
        Enemy foe = m_game.Find<Enemy>()!;
        m_game.StepUntil(() =>
        {
            Hero.m_skelHanlder.m_health.Reset(1f);
            return foe.m_skelHanlder.IsState(EnemySkel.State.Outro);
        }, limit: 20f);
        Assert.That(foe.TakeDamage(10, Vector3.UnitX, false, false), Is.False);
        m_game.StepUntil(() => foe.m_skelHanlder.IsState(EnemySkel.State.Intro), limit: 4f);
        Assert.That((foe.Object.Position.X - Hero.Object.Position.X) * Hero.GetDirection(), Is.EqualTo(-2.6f).Within(0.3f));
    }

    /// <returns>Health lost in ten seconds.</returns>
    private float Loss(string kind, string answer)
    {
        bool flies = kind is "SpaceHacker" or "LooseRocket";
        m_game = HeadlessGame.OpenRoom($"""{SHELF}<{kind} at="26,{(flies ? 4 : 0)}"/>""", hero: "20,0");
        Player hero = Hero;
        Enemy foe = m_game.Find<Enemy>()!;
        float lost = 0f;
        for (int i = 0; i < 600; i++)
        {
            m_game.Release(Key.Left);
            m_game.Release(Key.Right);
            float way = foe.Exists() ? foe.Object.Position.X - hero.Object.Position.X : 100f;
            Key towards = way > 0f ? Key.Right : Key.Left, away = way > 0f ? Key.Left : Key.Right;
            bool strikes = foe.Exists() && foe.m_skelHanlder.IsInAttackState();
            switch (answer)
            {
                case "StepBack" when strikes && MathF.Abs(way) < 4.5f:
                    m_game.Hold(away);
                    break;
                case "StepUp" when hero.Object.Position is { X: > 14f } or { Y: < 1f }:
                    m_game.Hold(Key.Left);
                    if (hero.IsRealOnGround() && hero.Object.Position.X < 18.3f) m_game.Press(Key.Up);
                    break;
                case "JumpOver" when strikes && MathF.Abs(way) < 4.5f:
                    m_game.Press(Key.Up);
                    m_game.Hold(towards);
                    break;
                case "JumpShots" when IsShotNear(hero):
                    m_game.Press(Key.Up);
                    break;
                case "JumpWhenItRises" when foe.Exists() && foe.m_skelHanlder.IsState(EnemySkel.State.PreAttackSkill_03):
                    m_game.Press(Key.Up);
                    m_game.Hold(away);
                    break;
                case "RunUnder" when strikes || (foe.Exists() && !foe.IsOnGround()):
                    m_game.Hold(towards);
                    break;
            }
            m_game.Step();
            lost += 100f - hero.m_skelHanlder.m_health.m_fCurrValue;
            hero.m_skelHanlder.m_health.Reset(1f);
        }
        return lost;
    }

    private static bool IsShotNear(Player hero)
    {
        foreach (Bullet shot in Level.I!.m_shootHandler.m_activedList)
            if (Vector3.Distance(shot.Object.Position, hero.m_centerPos.Position) < 1.8f) return true;
        return false;
    }
}
