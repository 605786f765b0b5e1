using System.Numerics;

namespace Halvanes.Tests;

/// <summary>Pieces that every boss may use.</summary>
public class SharedTests
{
    /// <summary>It ends at a wall, too, but that costs nobody health.</summary>
    [TestCase("", 5f)]
    [TestCase("""<Object layer="Ground" at="13,1"><BoxCollider size="0.5,3"/></Object>""", 0f)]
    public void AStraightShotHurtsWhomItMeets(string wall, float damage)
    {
        using HeadlessGame game = HeadlessGame.OpenRoom($"""{wall}<Object name="Shot" at="16,1" active="false"><BossBullet collisionMasks="Ground Player" speed="10" direction="-1,0"/></Object>""");
        Player hero = Player.I!;
        float health = hero.m_skelHanlder.m_health.m_fCurrValue;
        SceneObject shot = Level.I!.m_LevelPlatform.Object.Find("Shot")!;
        shot.SetActive(true);
        game.StepUntil(() => !shot.IsActive);
        Assert.That(health - hero.m_skelHanlder.m_health.m_fCurrValue, Is.EqualTo(damage));
    }

    [Test]
    public void ABossPassesBranchesAndStopsAtHisOwnWalls()
    {
        using HeadlessGame game = HeadlessGame.OpenObjects("""
            <Object>
              <Object layer="Ground" at="0,-1"><BoxCollider size="40,2"/></Object>
              <Object layer="Ground" tag="Through" at="0,3"><BoxCollider size="10,0.4"/></Object>
              <Object layer="Boss" at="5,2"><BoxCollider size="1,20"/></Object>
              <Object name="Body" at="0,6"><BoxCollider size="1,2" offset="0,1"/><BossController2D collisionMask="Ground Boss"/></Object>
            </Object>
            """);
        BossController2D mover = game.Find<BossController2D>()!;
        for (int i = 0; i < 120; i++) mover.Move(new Vector2(0f, -0.2f));
        Assert.That(mover.Object.Position.Y, Is.Zero.Within(0.01f));
        Assert.That(mover.m_collisionInfo.below, Is.True);
        for (int i = 0; i < 120; i++) mover.Move(new Vector2(0.2f, 0f));
        Assert.That(mover.Object.Position.X, Is.EqualTo(4f).Within(0.01f));
        Assert.That(mover.m_collisionInfo.right, Is.True);
    }

    /// <summary>Whoever is in a state already isn't forced into it again, and with nobody to follow he stays in it.</summary>
    [Test]
    public void AStateIsForcedOnlyOnce()
    {
        using HeadlessGame game = Arena.Fight("Doge", "3-8");
        DogeBoss boss = (DogeBoss)game.Boss();
        boss.m_stateController.ActiveFirstState(DogeBoss.OrderState.Shoot);
        boss.m_velocity = new Vector2(0f, 3f);
        boss.m_stateController.ActiveFirstState(DogeBoss.OrderState.Shoot);
        boss.m_stateController.SetNextState(null);
        boss.m_stateController.TransitionToState();
        Assert.That((boss.CurrentState, boss.m_velocity.Y), Is.EqualTo((DogeBoss.OrderState.Shoot, 3f)));
        boss.m_stateController.ActiveFirstState(DogeBoss.OrderState.Idle);
        Assert.That((boss.CurrentState, boss.m_velocity.Y), Is.EqualTo((DogeBoss.OrderState.Idle, 0f)));
    }

    /// <summary>He is too heavy for it.</summary>
    [Test]
    public void NoShieldStopsACharge()
    {
        using HeadlessGame game = Arena.Fight("Ethereum", "1-8");
        Boss boss = (Boss)game.Boss();
        EntityStat health = Player.I!.m_skelHanlder.m_health;
        Player.I.Object.Position = Player.I.Object.Position with { X = boss.Object.Position.X - 7f };
        Level.I!.ActiveSkill(PlayerManager.Skill.Shield);
        health.Init(0f, 100f, 100f);
        boss.Attack(Boss.OrderState.TRANSFORM_ATTACK);
        game.StepUntil(() => health.m_fCurrValue < 100f, 2.1f);
    }

    [Test]
    public void AShakeGoesInDepthAndEndsWhereItBegan()
    {
        using HeadlessGame game = HeadlessGame.OpenObjects("""<Object at="3,4"><ShakeCamera/></Object>""");
        ShakeCamera shake = game.Find<ShakeCamera>()!;
        game.Step();
        shake.Shake(1f, 0.2f);
        game.Step();
        Vector3 place = shake.Object.Position;
        Assert.That((place.X, place.Y), Is.EqualTo((3f, 4f)));
        Assert.That(place.Z, Is.Not.Zero);
        game.Step(8);
        Assert.That(shake.Object.Position, Is.EqualTo(new Vector3(3f, 4f, 0f)));
    }

    [Test]
    public void WhatHangsOnTheCameraGoesAlong()
    {
        using HeadlessGame game = HeadlessGame.OpenRoom("""<Object name="Hung" at="2,1,10"><FollowCamera/></Object>""");
        SceneObject hung = game.Find<FollowCamera>()!.Object;
        game.Hold(Key.Right);
        game.Step(120);
        Assert.That(Vector3.Distance(hung.Position - CameraFollow.I!.Object.Position, new Vector3(2f, 1f, 10f)), Is.LessThan(0.01f));
    }
}
