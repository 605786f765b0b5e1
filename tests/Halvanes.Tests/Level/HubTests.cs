using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Who hits whom, and what a run is worth.</summary>
public class HubTests
{
    private HeadlessGame m_game = null!;
    private Level m_level = null!;

    private Player Hero => m_level.m_player;
    private float Health => Hero.m_skelHanlder.m_health.m_fCurrValue;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    /// <summary>Every gun that a box can hold reaches somebody four units ahead, and its box ends as fast.</summary>
    [TestCase(PlayerManager.Weapon.MachineGun)]
    [TestCase(PlayerManager.Weapon.Rocket)]
    [TestCase(PlayerManager.Weapon.Disc)]
    [TestCase(PlayerManager.Weapon.Pickaxe)]
    [TestCase(PlayerManager.Weapon.MatrixBomb)]
    public void HisGunsHit(PlayerManager.Weapon weapon)
    {
        Open("<ShortcutVirus at=\"10.5,0\"><EnemyOverrideSettings DONT_MOVE=\"true\"/></ShortcutVirus>");
        m_level.ActiveWeapon(weapon, true);
        for (int shots = 0; shots < 40 && m_level.m_stats.m_amountEnemiesKill == 0; shots++)
        {
            m_game.Press(Key.Down);
            m_game.Step(20);
        }
        Assert.That(m_level.m_stats.m_amountEnemiesKill, Is.EqualTo(1));
        Assert.That(Health, Is.EqualTo(100f), "his own shots don't hurt him");
    }

    /// <summary>A press for a move that he hasn't bought is answered, once and not in a fight.</summary>
    [Test]
    public void AMissingKickIsExplainedOnce()
    {
        Open("<ShortcutVirus at=\"35,0\"/>");
        Enemy foe = m_level.m_activeList[0];
        Hero.AddEnemyTrace(foe);
        Assert.That(Kick(), Is.False);
        Hero.RemoveEnemyTrace(foe);
        Assert.That((Kick(), Kick()), Is.EqualTo((true, false)));

        bool Kick()
        {
            m_game.Press(Key.Up);
            m_game.Step(10);
            m_game.Press(Key.Up);
            m_game.Step(10);
            bool told = m_game.Sees("NO_KICK_YET");
            m_game.Step(200);
            return told;
        }
    }

    /// <summary>Else its gate would wait for it for ever.</summary>
    [Test]
    public void WhomAPressGetsWhileTheHeroLiesThereIsCounted()
    {
        Open("<ShortcutVirus at=\"20,0\"/><ShortcutVirus at=\"35,0\"/>");
        Enemy foe = m_level.m_activeList[0];
        Hero.TakeDamage(1000, Vector3.UnitX, PlayerSkel.DamageType.Normal, false, true);
        m_game.StepUntil(m_level.IsFinshed);
        m_game.Step(60);
        foe.TakeTrapDamage(false);
        m_game.Step(300);
        Assert.That((foe.Exists(), m_level.m_activeList.Count, m_level.m_stats.m_amountEnemiesKill), Is.EqualTo((false, 1, 1)));
    }

    /// <summary>However far from the edge it begins: at full speed one step is longer than his foot.</summary>
    [Test]
    public void NoBlowCarriesHimOffABranch()
    {
        Open("""<Branch at="20,3" size="8,0.5" offset="0,-0.25"/><ShortcutVirus at="35,0"/>""");
        Hero.m_fullSkill = true;
        for (float way = 0.3f; way < 4f; way += 0.2f)
        {
            Hero.Object.Position = new Vector3(24f - way, 3f, 0f);
            m_game.Step(2);
            Hero.m_skelHanlder.SetRangeAttack();
            m_game.Press(Key.Space);
            Assert.That(Hero.m_skelHanlder.IsPushAttack);
            m_game.Step(40);
            Assert.That(Hero.Object.Position.Y, Is.EqualTo(3f).Within(0.1f), $"{way} from the edge");
        }
    }

    /// <summary>They rise over a step that he could walk up, and end at a wall.</summary>
    [TestCase(PlayerManager.Weapon.MachineGun, 1.2f, true)]
    [TestCase(PlayerManager.Weapon.Rocket, 1f, true)]
    [TestCase(PlayerManager.Weapon.Disc, 0.9f, true)]
    [TestCase(PlayerManager.Weapon.MachineGun, 2f, false)]
    public void HisShotsPassOverLowSteps(PlayerManager.Weapon weapon, float height, bool passes)
    {
        Open(FormattableString.Invariant($"""<Block at="8,{height}" size="1,{height}" offset="0.5,{-height / 2f}"/><BigShortcutVirus at="11,0"><EnemyOverrideSettings DONT_MOVE="true"/></BigShortcutVirus>"""));
        m_level.ActiveWeapon(weapon, true);
        m_game.Press(Key.Down);
        m_game.Step(60);
        Assert.That(m_level.m_activeList[0].m_skelHanlder.m_health.GetPercentage(), passes ? Is.LessThan(1f) : Is.EqualTo(1f));
    }

    /// <summary>Coins that fall where nobody can fetch them come by themselves. All others wait.</summary>
    [TestCase("", 0.5f, 0)]
    [TestCase("""<Thorns at="18,0" size="10,0.5" offset="5,0.25"/>""", 0.5f, 9)]
    [TestCase("""<Ferry at="20,2" localWaypoints="0,0 6,0" waitTime="20"/>""", 2.5f, 9)]
    [TestCase("""<Block at="18,6" size="10,6" offset="5,-3"/>""", 0.5f, 9)]
    public void NoCoinIsLost(string place, float height, int coins)
    {
        Open(place + "<ShortcutVirus at=\"35,0\"/>");
        m_game.Step(150);    // the ferry waits at its other end
        for (int i = 0; i < 3; i++) m_level.AddPickup(Pickup.TYPE.GoldCoin, new Vector3(27f, height, 0f))!.CalVelocity(0f, 0f);
        m_game.Step(240);
        Assert.That(m_level.m_stats.GetCoins(), Is.EqualTo(coins));
    }

    /// <summary>The first guardian always leaves the diamond. It counts at once, and the run goes on.</summary>
    [Test]
    public void TheFirstGuardianLeavesADiamond()
    {
        Open("<ShortcutVirus at=\"30,0\"/><BigShortcutVirus at=\"9,0\"><EnemyOverrideSettings SECRET_AREA=\"true\" DONT_NEED_TO_KILL=\"true\" DONT_MOVE=\"true\"/></BigShortcutVirus>");
        m_level.m_activeList.Find(enemy => enemy.IsBigEnemy())!.TakeDamage(1000, Vector3.UnitX, true, false);
        m_game.StepUntil(() => UserStorageHandler.Instance.GetDiamondCount() == 1);
        m_game.Step(120);
        Assert.That((m_level.IsFinshed(), m_game.Find<DiamondPickup>().Exists()), Is.EqualTo((false, true)));
    }

    /// <summary>For the third one chance decides. A vault never opens empty: then it says that the key was wrong.</summary>
    [Test]
    public void AVaultKeepsItsDiamondUntilItsTime()
    {
        Open("<ShortcutVirus at=\"30,0\"/><Vault at=\"14,0\"/><BigShortcutVirus at=\"9,0\"><EnemyOverrideSettings SECRET_AREA=\"true\" DONT_NEED_TO_KILL=\"true\" DONT_MOVE=\"true\"/></BigShortcutVirus>");
        for (int map = 4; map < 6; map++) UserStorageHandler.Instance.SetDiamondOwned(map);
        m_level.m_activeList.Find(enemy => enemy.IsBigEnemy())!.TakeDamage(1000, Vector3.UnitX, true, false);
        m_game.StepUntil(() => m_game.Sees("VAULT_WRONG_KEY"));
        Assert.That(UserStorageHandler.Instance.GetDiamondCount(), Is.EqualTo(2));
    }

    /// <summary>The way home is open, but whoever guards a secret can still be beaten, and pays.</summary>
    [Test]
    public void AGuardFightsToTheEnd()
    {
        Open("<ShortcutVirus at=\"30,0\"/><ShortcutVirus at=\"8,0\"><EnemyOverrideSettings SECRET_AREA=\"true\" DONT_NEED_TO_KILL=\"true\"/></ShortcutVirus><Marker at=\"36,0\" point=\"Outro\"/>");
        m_level.m_activeList.Find(enemy => !enemy.IsDontNeedToKill())!.TakeDamage(1000, Vector3.UnitX, true, false);
        m_game.StepUntil(() => m_level.m_gateServer.IsOpened());
        int before = m_level.m_activeListItem.Count;
        for (int blows = 0; blows < 60 && m_level.m_activeList.Count > 0; blows++)
        {
            m_game.Press(Key.Space);
            m_game.Step(8);
        }
        Assert.That((m_level.m_activeList.Count, m_level.m_activeListItem.Count > before), Is.EqualTo((0, true)));
    }

    /// <summary>The last gate waits for those who are still to come.</summary>
    [Test]
    public void AFightHasAllItsWaves()
    {
        Open("""
            <Marker at="8,0" point="FightWave"><FightWaveHandler waves="One Two"/></Marker>
            <Object name="One"><EnemyWave/><ShortcutVirus at="14,0"><EnemyOverrideSettings ENEMY_WAVE="true"/><EnemyStart/></ShortcutVirus></Object>
            <Object name="Two"><EnemyWave/><ShortcutVirus at="16,0"><EnemyOverrideSettings ENEMY_WAVE="true"/><EnemyStart/></ShortcutVirus></Object>
            """);
        Assert.That(m_level.m_activeList, Is.Empty, "they wait");
        m_game.Hold(Key.Right);
        for (int wave = 1; wave <= 2; wave++)
        {
            m_game.StepUntil(() => m_level.m_activeList.Count == 1);
            m_game.Release(Key.Right);
            Assert.That(m_level.m_stats.m_amountEnemiesKill, Is.EqualTo(wave - 1));
            m_level.m_activeList[0].TakeDamage(1000, Vector3.UnitX, true, false);
            m_game.Step(5);
        }
        m_game.StepUntil(() => m_level.IsFinshed());    // nobody is left and there is no way home: the gate comes to him
        m_game.StepUntil(() => !Hero.Object.IsActive);
    }

    /// <summary>Nobody can fail the lesson, whatever kills him.</summary>
    [Test]
    public void TheLessonIsNeverLost()
    {
        Open("<ShortcutVirus at=\"30,0\"/>", "stageIndex=\"-1\" mapIndex=\"-1\" levelIndex=\"-1\"");
        Hero.TakeDamage(1000, Vector3.UnitX, PlayerSkel.DamageType.Normal, false, true);
        m_game.StepUntil(() => Hero.IsDeath());
        m_game.StepUntil(() => !Hero.IsDeath() && !m_level.IsFinshed(), 15f);
        Assert.That(m_level.GetReviveCount(), Is.Zero);
    }

    /// <summary>All are beaten, the banner says so, and he closes the window instead of walking to the gate.</summary>
    [Test]
    public void WhoHasWonMayLeaveBeforeTheGate()
    {
        m_game = HeadlessGame.OpenLevel("1-1");
        Level.I!.Outro();
        m_game.Reopen(nameof(SceneEnum.HomeScene));
        Assert.That(UserStorageHandler.Instance.IsLevelFinished(new LevelInfo(0, 0, 0)), Is.True);
    }

    private void Open(string things, string level = "")
    {
        m_game = HeadlessGame.OpenRoom(things, hero: "6,0", level: level);
        m_level = m_game.Find<Level>()!;
        m_game.StepUntil(() => Hero.Object.IsActive && Hero.IsRealOnGround() && Hero.m_skelHanlder.IsState(PlayerSkel.State.Idle));
    }
}
