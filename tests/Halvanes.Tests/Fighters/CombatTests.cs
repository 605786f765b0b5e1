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

    [Test]
    public void APauseStopsHisGunAndKeepsHisKeys()
    {
        Level.I!.EatPickup(Pickup.TYPE.MachineGun);
        Game.StepUntil(() => Game.Shows("MoveRightButton"));
        Game.Hold(Key.Down);
        Game.Hold(Key.Right);
        Game.Step(20);
        Level.I.Pause();
        Game.Step(2);
        (float shots, float place) = (Hero.GetCurrWeaponStat().m_fCurrValue, X);
        Game.Step(60);
        Assert.That((Hero.GetCurrWeaponStat().m_fCurrValue, X), Is.EqualTo((shots, place)));
        Level.I.Resume();
        Game.StepUntil(() => Game.Shows("MoveRightButton"));
        Game.Step(5);
        Assert.That(Hero.Vel.X, Is.EqualTo(6f), "the key is still down");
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
