using StateMachine;

namespace Halvanes;

/// <summary>His attacks. Each one warns by its clip, strikes at the clip's event, and leaves him open afterwards.</summary>
public partial class Boss
{
    /// <summary>Turns to the hero, plays a clip, then rests.</summary>
    private void Begin(BossSkel.State clip, Action? completed, Action<ClipEvent> onEvent)
    {
        SetDirection();
        m_stateController.SetNextState(OrderState.IDLE);
        m_bossSkel.SetAnimNoLoop(clip, completed ?? Rest, onEvent);
    }

    /// <summary>A beam along the ground, at the height of a hero's chest.</summary>
    private sealed class LazerAttack(Boss boss) : State
    {
        private const float HALF = 0.8f;    // units from its middle to its edge

        private bool isFired;
        private Bone? m_startLazerBone, m_endLazerBone;

        public override void Init()
        {
            isFired = false;
            boss.Begin(BossSkel.State.LAZER_ATTACK, null, e => isFired |= e.Name == SHOOT);
            m_startLazerBone ??= boss.m_bossSkel.FindBone("beamStart");
            m_endLazerBone ??= boss.m_bossSkel.FindBone("beamEnd");
            SoundManager.PlaySoundEvent("event:/gameplay/BossEthereum/EthereumLazerShot");
        }

        public override void Act()
        {
            if (isFired && boss.Meets(m_startLazerBone!.Position, m_endLazerBone!.Position, HALF)) boss.Hurt(boss.m_bossCfg.m_lazerAtkDamage, boss.m_direction);
        }
    }

    /// <summary>Rolls over whoever stands in the way. The level settles its touch.</summary>
    private sealed class TransformAttack(Boss boss) : State
    {
        private float m_timeCount;
        private bool m_isTransformAttackMove;

        public override void Init()
        {
            m_isTransformAttackMove = false;
            m_timeCount = 0f;
            boss.m_velocity.X = 0f;
            boss.Begin(BossSkel.State.PRE_TRANSFORM_ATTACK, Roll, static _ => { });
        }

        public override void Act()
        {
            if (m_isTransformAttackMove) boss.m_velocity.X = boss.m_bossCfg.m_chargeSpeed * boss.m_direction;
        }

        public override bool Decision()
        {
            m_timeCount += boss.Delta;
            if (m_timeCount < boss.m_bossCfg.m_timeMove) return false;
            boss.m_isTransformed = boss.m_isFootAtk = false;
            return true;
        }

        private void Roll()
        {
            boss.m_bossSkel.SetAnim(BossSkel.State.TRANSFORM_ATTACK, true);
            SoundManager.PlaySoundEvent("event:/gameplay/BossEthereum/EthereumBlizzardRotate");
            m_isTransformAttackMove = true;
        }
    }

    /// <summary>Three tickets, one after the other.</summary>
    private sealed class BulletAttack(Boss boss) : State
    {
        private const int COCKS = 5, SHOTS = 4;    // variants of the sounds

        private Bone? m_shootBone;

        public override void Init()
        {
            boss.Begin(BossSkel.State.PRE_SHOOT_ATTACK, Fire, static _ => { });
            m_shootBone ??= boss.m_bossSkel.FindBone("shoot");
            SoundManager.PlayRandomSoundEvent("event:/gameplay/BossEthereum/EthereumCock", COCKS);
        }

        private void Fire() => boss.m_bossSkel.SetAnimNoLoop(BossSkel.State.SHOOT_ATTACK3, boss.Rest, e =>
        {
            if (e.Name != SHOOT) return;
            SoundManager.PlayRandomSoundEvent("event:/gameplay/BossEthereum/EthereumShot", SHOTS);
            boss.Shoot(boss.m_shootGun, boss.m_bossCfg.m_fireBulletAtkDamage, m_shootBone!.Position, new Vector2(boss.m_direction, 0f));
        });
    }

    /// <summary>An antler, out along the ground and back above the hero's head.</summary>
    private sealed class BoomerangAttack(Boss boss) : State
    {
        private static readonly Vector2 SIZE = new(1.2f, 0.7f);    // units

        private Bone? m_bone;
        private bool m_fire;

        public override void Init()
        {
            m_bone ??= boss.m_bossSkel.FindBone("throw");
            m_fire = false;
            boss.Begin(BossSkel.State.BOOMERANG_ATTACK, null, e => m_fire |= e.Name == SHOOT);
        }

        public override void Act()
        {
            if (m_fire && boss.Meets(m_bone!.Position, SIZE)) boss.Hurt(boss.m_bossCfg.m_boomerangAtkDamage, boss.m_direction);
        }
    }

    /// <summary>Shakes off who has hit him three times in a row.</summary>
    private sealed class FootAttack(Boss boss) : State
    {
        public override void Init() => boss.Begin(BossSkel.State.FOOT_ATTACK, null, e =>
        {
            if (e.Name == SHOOT) boss.Blast("RangeETHBoss_Effects", boss.m_bossCfg.m_footAtkDamage, boss.Object.Position);
        });
    }
}
