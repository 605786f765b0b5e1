using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Striking, suffering, and coming back.</summary>
public class CombatTests : TrainingGround
{
    private const float BEFORE_DUMMY = 15.9f;

    private string Clip => Skel.m_skel.GetSkel().Current?.Clip ?? "";

    [Test]
    public void BlowsThatHitFollowEachOther()
    {
        Hero.m_fullSkill = false;
        PutAt(BEFORE_DUMMY);
        string seen = "";
        for (int step = 0; step < 150; step++)
        {
            if (step is 0 or 8 or 20 or 36) Game.Press(Key.Space);
            else Game.Step();
            if (Skel.IsGroundAttacking() && !seen.EndsWith(Clip, StringComparison.Ordinal)) seen += " " + Clip;
        }
        Assert.That(seen, Is.EqualTo(" AttackHand1 AttackHead1 AttackFoot1"), "and after the third he must settle");
    }

    [Test]
    public void TheThirdBlowStopsBothForAMoment()
    {
        Enemy dummy = Game.Find<Enemy>()!;
        Puppet[] both = [Skel.m_skel.GetSkel(), dummy.m_skelHanlder.m_skel.GetSkel()];
        PutAt(BEFORE_DUMMY);
        for (int blow = 0; blow < 3; blow++)
        {
            float health = dummy.m_skelHanlder.m_health.m_fCurrValue;
            Game.StepUntil(Hero.CanStrike);
            Game.Press(Key.Space);
            Game.StepUntil(() => dummy.m_skelHanlder.m_health.m_fCurrValue < health);
            Assert.That(Array.TrueForAll(both, one => one.Still), Is.EqualTo(blow == 2), Clip);
        }
        float[] Now() => Array.ConvertAll(both, one => one.Current!.Time);
        float[] hit = Now();
        Game.Step(3);
        Assert.That(Now(), Is.EqualTo(hit));
        Game.Step(2);
        Assert.That(Now(), Has.None.EqualTo(hit[0]).And.None.EqualTo(hit[1]));
    }

    [Test]
    public void ABlowIntoTheAirEndsTheRow()
    {
        PutAt(11f);
        Game.Press(Key.Space);
        Assert.That(Skel.IsGroundAttacking(), "the answer is there at once");
        Game.Press(Key.Space);
        Game.StepUntil(Stands, 0.4f);
        Game.Press(Key.Space);
        Assert.That(Clip, Is.EqualTo("AttackHand1"));
    }

    [Test]
    public void ASwingHitsOnce()
    {
        Enemy dummy = Game.Find<Enemy>()!;
        PutAt(BEFORE_DUMMY);
        float before = dummy.m_skelHanlder.m_health.m_fCurrValue;
        Game.Press(Key.Space);
        Game.StepUntil(Stands);
        float lost = before - dummy.m_skelHanlder.m_health.m_fCurrValue;
        Assert.That(lost, Is.EqualTo(Hero.GetCurrDamage()));
    }

    [TestCase(null, PlayerSkel.State.Skill)]
    [TestCase(Key.Right, PlayerSkel.State.Skill2)]
    [TestCase(Key.Up, PlayerSkel.State.Skill3)]
    public void AChargeHasThreeForms(Key? with, PlayerSkel.State form)
    {
        Game.Hold(Key.Space);
        Game.StepUntil(() => Skel.GetPreSkillTimer() >= 0.5f);
        Game.Release(Key.Space);
        Game.Step(2);
        if (with is { } key) Game.Hold(key);
        Game.StepUntil(() => !Skel.IsState(PlayerSkel.State.PreSkillLoop), 0.3f);
        Assert.That(Skel.GetState(), Is.EqualTo(form));
        Assert.That(Hero.TakeDamage(10, Vector3.UnitX, PlayerSkel.DamageType.Normal, false, true), Is.False);
        if (with is { } held) Game.Release(held);
        Game.StepUntil(Stands);
    }

    /// <summary>He jumps out of it; when it carries him, as soon as it has ended.</summary>
    [TestCase(false, 0.05f)]
    [TestCase(true, 0.5f)]
    public void TheThirdBlowHoldsNobody(bool carries, float seconds)
    {
        Hero.m_fullSkill = carries;    // the best ones carry him forward
        PutAt(BEFORE_DUMMY);
        for (int blow = 0; blow < 3; blow++)
        {
            Game.StepUntil(() => blow == 0 || !Skel.m_skel.IsAnimationRunning || Skel.HaveNextCombo);
            Game.Press(Key.Space);
        }
        Game.StepUntil(Skel.IsLastCombo);
        Game.Press(Key.Up);
        Game.StepUntil(() => Skel.IsState(PlayerSkel.State.PreJump), seconds);
    }

    [Test]
    public void HeLosesHandHeadAndFootAndGetsThemBack()
    {
        Puppet puppet = Skel.m_skel.GetSkel();
        string Lost() => string.Concat(Array.ConvertAll(["fistF", "head", "bootF"], name => puppet.FindSlot(name)!.Hidden ? name : ""));
        void Hurt(int damage)
        {
            Assert.That(Hero.TakeDamage(damage, Vector3.UnitX, PlayerSkel.DamageType.Normal, false, true));
            Game.Step();
        }

        Hurt(33);
        Assert.That(Lost(), Is.EqualTo(""));
        Hurt(1);
        Assert.That(Lost(), Is.EqualTo("fistF"));
        Assert.That(Skel.GetState(), Is.EqualTo(PlayerSkel.State.DamageBig));
        Hurt(33);
        Assert.That(Lost(), Is.EqualTo("fistFhead"));
        Hero.AddHealth(30f);
        Game.Step();
        Assert.That(Lost(), Is.EqualTo("fistF"));
        Hurt(200);
        Assert.That(Lost(), Is.EqualTo("fistFheadbootF"));
        Assert.That(Hero.IsDeath());

        Game.StepUntil(() => !Hero.IsDeath());    // nobody loses on the training ground
        Game.Step();
        Assert.That(Lost(), Is.EqualTo(""));
        Assert.That(Hero.IsHealthFull() && Hero.IsImmortal());
        Game.StepUntil(Stands);
    }

    [Test]
    public void TenBlowsBreakAHold()
    {
        Hero.TakeDamage(1, Vector3.UnitX, PlayerSkel.DamageType.Hold, false, true);
        Game.Press(Key.Up);
        for (int tap = 1; tap < 10; tap++) Game.Press(Key.Space);
        Assert.That(Skel.IsDamageHoldState());
        Game.Press(Key.Space);
        Assert.That(Skel.GetState(), Is.EqualTo(PlayerSkel.State.EscapeHold));
        Assert.That(Hero.IsImmortal());
        Game.StepUntil(Stands);
    }

    [Test]
    public void WeaponsLieOnAStack()
    {
        Level.I!.EatPickup(Pickup.TYPE.Disc);
        Level.I.EatPickup(Pickup.TYPE.Rocket);
        float shots = Hero.GetCurrWeaponStat().m_fCurrValue;
        Game.Hold(Key.Down);
        Game.StepUntil(() => Hero.GetCurrWeaponSkill()!.m_index == (int)PlayerManager.Weapon.Disc, 10f);    // all rockets are gone
        Game.Release(Key.Down);
        Assert.That(shots, Is.EqualTo(4f));
        Level.I.EatPickup(Pickup.TYPE.MachineGun);
        Hero.ChangeWeaponSkill();
        Assert.That(Hero.GetCurrWeaponSkill()!.m_index, Is.EqualTo((int)PlayerManager.Weapon.Disc));
    }

    [Test]
    public void TheDroneFightsAndBreaksDown()
    {
        PutAt(20f);
        Level.I!.EatPickup(Pickup.TYPE.MinerHelper);
        PlayerHelper drone = PlayerHelper.I!;
        drone.Object.Position = Hero.Object.Position + Vector3.UnitY;
        drone.Activate();
        float before = HealthOfAll();
        Game.StepUntil(() => HealthOfAll() < before);
        Assert.That(before - HealthOfAll(), Is.EqualTo(5f));
        foreach (Enemy enemy in Enemies())
            if (!enemy.IsBigEnemy()) enemy.SetDead();
        Game.StepUntil(() => !drone.Object.IsActive, 20f);
    }

    /// <summary>Once a run; who has bought it for one hand keeps it, and hears nothing.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void ALostHandTakesTheDashAndSaysSo(bool bought)
    {
        Game.StepUntil(() => Game.Shows("PauseButton"));
        Hero.m_fullSkill = bought;
        Assert.That((LoseHand(), Skel.CanAttackRange()), Is.EqualTo((!bought, bought)));
        Hero.AddHealth(100);
        Game.Step(200);
        Assert.That((LoseHand(), Skel.CanAttackRange()), Is.EqualTo((false, bought)));

        bool LoseHand()
        {
            Hero.TakeDamage(34, Vector3.UnitX, PlayerSkel.DamageType.Normal, false, false);
            Game.Step(10);
            return Game.Sees("LOST_HAND");
        }
    }

    /// <summary>All is there again, and nothing says otherwise.</summary>
    [Test]
    public void WhoRevivesHasHisHeadBack()
    {
        Game.StepUntil(() => Game.Shows("PauseButton"));
        Hero.TakeDamage(70, Vector3.UnitX, PlayerSkel.DamageType.Normal, false, false);
        Game.StepUntil(() => Game.Sees("LOST_HEAD"));
        Hero.Revive();
        Game.Step(10);
        Assert.That((Hero.IsKillPartHidden(Player.SkillPart.Head), Game.Sees("LOST_HEAD")), Is.EqualTo((false, false)));
    }

    [Test]
    public void WhoPressesJumpInAGreatBlowJumpsAfterIt()
    {
        Game.Hold(Key.Space);
        Game.StepUntil(() => Skel.GetPreSkillTimer() >= 0.5f);
        Game.Release(Key.Space);
        Game.StepUntil(() => Skel.IsState(PlayerSkel.State.Skill));
        Game.Step(10);
        Game.Press(Key.Up);
        Game.StepUntil(() => Y > 1f, 2f);
    }

    [Test]
    public void APauseStopsHisGunAndKeepsHisKeys()
    {
        Level.I!.EatPickup(Pickup.TYPE.MachineGun);
        Game.StepUntil(() => Game.Shows("PauseButton"));
        Game.Hold(Key.Down);
        Game.Hold(Key.Right);
        Game.Step(20);
        Level.I.Pause();
        Game.Step(2);
        (float shots, float place) = (Hero.GetCurrWeaponStat().m_fCurrValue, X);
        Game.Step(60);
        Assert.That((Hero.GetCurrWeaponStat().m_fCurrValue, X), Is.EqualTo((shots, place)));
        Level.I.Resume();
        Game.StepUntil(() => Game.Shows("PauseButton"));
        Game.Step(5);
        Assert.That(Hero.Vel.X, Is.EqualTo(6f), "the key is still down");
    }

    [Test]
    public void APutAwayGunGivesHisArmBack()
    {
        Puppet puppet = Skel.m_skel.GetSkel();
        bool IsArmGone() => Array.Exists(["armF", "foreF", "fistF"], name => puppet.FindSlot(name)!.Hidden);
        Level.I!.EatPickup(Pickup.TYPE.MachineGun);
        Game.Hold(Key.Down);
        Game.StepUntil(IsArmGone);
        Game.Release(Key.Down);
        Game.StepUntil(() => !IsArmGone());
        Game.Step(30);
        Assert.That(IsArmGone(), Is.False);
    }

    [TestCase(Pickup.TYPE.MachineGun)]
    [TestCase(Pickup.TYPE.Rocket)]
    [TestCase(Pickup.TYPE.Disc)]
    public void NoShotBeginsBehindAWall(Pickup.TYPE weapon)
    {
        const float WALL = 58.5f;
        PutAt(WALL - 0.45f);
        Level.I!.EatPickup(weapon);
        Game.Hold(Key.Down);
        List<Bullet> shots = [];
        for (int steps = 0; steps < 60; steps++)
        {
            Game.Step();
            shots.Clear();
            Game.World.FindAll(shots);
            Assert.That(shots, Has.None.Matches<Bullet>(shot => shot!.Object.Position.X > WALL));
        }
    }

    [Test]
    public void ATapWhileARocketLoadsIsTheNextShot()
    {
        Level.I!.EatPickup(Pickup.TYPE.Rocket);
        WeaponSkill rocket = Hero.GetCurrWeaponSkill()!;
        Game.Press(Key.Down);
        Game.StepUntil(() => rocket.GetRefillPercentage() is > 0.95f and < 1f);
        float shots = rocket.m_fActivationCounter;
        Game.Press(Key.Down);
        Game.StepUntil(() => rocket.m_fActivationCounter > shots, 1f);
    }

    [Test]
    public void WhoTakesUpAnotherWeaponFiresThatOne()
    {
        Level.I!.EatPickup(Pickup.TYPE.MachineGun);
        WeaponSkill first = Hero.GetCurrWeaponSkill()!;
        Game.Hold(Key.Down);
        Game.Step(30);
        Level.I.EatPickup(Pickup.TYPE.Disc);
        Game.Step(30);
        float left = first.m_fActivationCounter;
        Game.Step(120);
        Assert.That(first.m_fActivationCounter, Is.EqualTo(left));
    }

    [Test]
    public void AShieldFoundAfterARevivalLasts()
    {
        Hero.Revive();
        Game.Step(240);
        Level.I!.EatPickup(Pickup.TYPE.Shield);
        Game.Step(150);
        Assert.That((Hero.IsSkillActived(PlayerManager.Skill.Shield), Hero.m_effHandler.GetSkillEffect(PlayerManager.Skill.Shield)!.IsPlaying()), Is.EqualTo((true, true)));
    }

    [Test]
    public void WhoeverHeldHimIsGone()
    {
        SceneObject boss = Game.World.Create("Boss", null);
        Hero.SetFollowTarget(boss);
        Game.Step(10);
        Game.World.Destroy(boss);
        Game.StepUntil(Stands);
        Game.Press(Key.Up);
        Assert.That(Hero.Vel.Y, Is.Positive);
    }

    /// <summary>A press that comes a little too early counts as soon as he can act; whoever knows a move for the air does that at once.</summary>
    [TestCase(Key.Up, false, PlayerSkel.State.PreJump)]
    [TestCase(Key.Up, true, PlayerSkel.State.HighKickAttack, TestName = "AKickComesAtAnyHeight")]
    [TestCase(Key.Space, true, PlayerSkel.State.AirAttack, TestName = "AHitInTheAirIsADive")]
    public void PressesAreKept(Key key, bool bought, PlayerSkel.State answer)
    {
        Hero.m_fullSkill = bought;
        PutAt(11f);
        Game.Press(Key.Up);
        int flight = 0;
        for (; !Hero.IsRealOnGround() || flight < 2; flight++) Game.Step();
        Game.StepUntil(Stands);
        Game.Press(Key.Up);
        Game.Step(flight - 5);
        Game.Press(key);
        Game.StepUntil(() => Skel.GetState() == answer, 0.2f);
    }

    /// <summary>Only a blow that hits carries a press on to the next one. At its very end the press is simply a little early.</summary>
    [TestCase(4, 1)]
    [TestCase(14, 2)]
    public void APressDuringABlowThatMisses(int after, int blows)
    {
        PutAt(11f);
        Game.Press(Key.Space);
        Game.Step(after);
        Game.Press(Key.Space);
        HashSet<uint> seen = [Skel.m_attackPoint.m_uAttackID];
        for (int i = 0; i < 60; i++)
        {
            Game.Step();
            seen.Add(Skel.m_attackPoint.m_uAttackID);
        }
        Assert.That(seen, Has.Count.EqualTo(blows));
    }

    /// <summary>Let go and pressed again at once: the gun goes on.</summary>
    [Test]
    public void AHeldTriggerFires()
    {
        Level.I!.EatPickup(Pickup.TYPE.MachineGun);
        for (int pause = 1; pause < 12; pause++)
        {
            Game.Hold(Key.Down);
            Game.Step(25);
            Game.Release(Key.Down);
            Game.Step(pause);
            float left = Hero.GetCurrWeaponStat().m_fCurrValue;
            Game.Hold(Key.Down);
            Game.Step(40);
            Assert.That(Hero.GetCurrWeaponStat().m_fCurrValue, Is.LessThan(left), $"after {pause} steps");
            Game.Release(Key.Down);
            Game.Step(60);
            Level.I.EatPickup(Pickup.TYPE.MachineGun);
        }
    }

    /// <summary>The third hit carries him on, and whoever taps the other way meanwhile looks that way afterwards.</summary>
    [Test]
    public void ATapDuringALungeTurnsHimAfterIt()
    {
        PutAt(11f);
        Skel.SetRangeAttack();
        Game.Press(Key.Space);
        Game.StepUntil(() => Skel.IsPushAttack);
        Game.Press(Key.Left);
        Assert.That(Skel.m_faceDir, Is.EqualTo(Entity.FaceDir.Right));
        Game.StepUntil(Stands);
        Game.Step(2);
        Assert.That(Skel.m_faceDir, Is.EqualTo(Entity.FaceDir.Left));
    }

    [Test]
    public void AChargeThatIsTooShortIsLost()
    {
        PutAt(11f);
        Game.Hold(Key.Space);
        Game.StepUntil(() => Skel.IsState(PlayerSkel.State.PreSkillLoop));
        Game.Release(Key.Space);
        Game.StepUntil(Stands, 0.1f);
    }

    private float HealthOfAll()
    {
        float sum = 0f;
        foreach (Enemy enemy in Enemies()) sum += enemy.m_skelHanlder.m_health.m_fCurrValue;
        return sum;
    }

    private Enemy[] Enemies()
    {
        List<Enemy> found = [];
        Game.World.FindAll(found);
        return [.. found];
    }
}
