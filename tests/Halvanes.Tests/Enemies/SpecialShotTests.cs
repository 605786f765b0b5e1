using System.Numerics;

namespace Halvanes.Tests;

/// <summary>What flies, but not like a bullet.</summary>
public class SpecialShotTests
{
    private HeadlessGame m_game = null!;

    private Player Hero => m_game.Find<Player>()!;

    [TearDown]
    public void TearDown() => m_game.Dispose();

    /// <summary>Whatever its gun says: it falls from rest, and then one can stand on it.</summary>
    [Test]
    public void AThrownBoxBecomesAStep()
    {
        m_game = HeadlessGame.OpenRoom("""
            <Object name="Box" layer="Bullet" at="14,6">
              <BoxCollider size="1,1"/><Controller2D collisionMask="Ground"/><PickupController2D/><BoxBullet/>
            </Object>
            <ShortcutVirus at="35,0"/>
            """);
        BoxBullet box = m_game.World.Find("Box")!.Get<BoxBullet>()!;
        box.Shot(new Vector3(14f, 6f, 0f), Entity.FaceDir.Right, new GunDesc { m_speed = 20f, m_gravity = -30f }, false);
        m_game.StepUntil(box.OnUpdate, limit: 2f);
        Assert.That(Vector3.Distance(box.Object.Position, new Vector3(14f, 0.5f, 0f)), Is.LessThan(0.05f));

        Hero.Object.Position = new Vector3(14f, 3f, 0f);
        m_game.Step(60);
        Assert.That(Hero.Object.Position.Y, Is.EqualTo(1f).Within(0.05f));
    }

    /// <summary>It carries its owner's blow ahead of him, from the first half second to the second.</summary>
    [Test]
    public void AStreamHurtsWhereItIs()
    {
        m_game = HeadlessGame.OpenRoom("""
            <ShortcutVirus at="16,0"><EnemyOverrideSettings DONT_MOVE="true"/></ShortcutVirus>
            <Object name="Stream" active="false">
              <ParticleBullet effect="Stream" timer="0.5,1" distance="2,6"/><EntityEffect/>
              <Particles sprites="effects/bit" burst="1" life="1.5"/>
            </Object>
            """);
        EnemySkel owner = m_game.Find<EnemySkel>()!;
        owner.GetOwned().UpdateDir();
        ParticleBullet stream = Level.I!.m_LevelPlatform.Object.GetBelow<ParticleBullet>()!;
        stream.Shot(owner, owner.Object.Position + Vector3.UnitY);
        float time = m_game.StepUntil(() => Hero.m_skelHanlder.m_health.m_fCurrValue < 100f, limit: 2f);
        Assert.That(time, Is.InRange(0.8f, 1.05f), "he is 6 units away");
        m_game.StepUntil(() => !stream.Object.IsActive, limit: 2f);
    }

    /// <summary>A template says how far a clip's blow reaches and how hard it is.</summary>
    [Test]
    public void AConfiguredBlowHasItsOwnReach()
    {
        m_game = HeadlessGame.OpenRoom("""
            <Object name="Long" layer="Enemy" at="13.5,0">
              <GroundEnemy/><BoxCollider size="0.9,1.4" offset="0,0.7"/><Controller2D collisionMask="Ground"/>
              <Object name="Skel">
                <Puppet data="shortcut"/><SkelHelper/>
                <ConfigableEnemySkel desc="ShortcutVirus">
                  <AnimState name="Intro" state="Intro"/><AnimState name="IdleLoop" state="Idle" loop="true"/>
                  <AnimState name="PreAttack" state="PreIdleAttack"/><AnimState name="Attack" state="Attack"/>
                  <AnimCollider name="Attack" size="7,1" damageFactor="2"/>
                </ConfigableEnemySkel>
                <Object name="AttackPoint"><BoxCollider size="1,1"/><AttackPoint/></Object>
              </Object>
              <EnemyOverrideSettings DONT_MOVE="true"/>
            </Object>
            """);
        Enemy foe = m_game.Find<Enemy>()!;
        foe.UpdateDir();
        foe.m_skelHanlder.Attack(false);
        m_game.StepUntil(() => Hero.m_skelHanlder.m_health.m_fCurrValue < 100f, limit: 2f);
        Assert.That(Hero.m_skelHanlder.m_health.m_fCurrValue, Is.EqualTo(100f - 2f * foe.m_skelHanlder.GetDesc().m_attackDamage));
    }
}
