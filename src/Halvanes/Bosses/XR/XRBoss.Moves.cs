using StateMachine;

namespace Halvanes;

/// <summary>What he does between his attacks.</summary>
public partial class XRBoss
{
    private sealed class XRIntroState(XRBoss boss) : State
    {
        public override void Init() => boss.m_bossSkel.SetAnimNoLoop(XRBossSkel.State.Intro, () =>
        {
            boss.m_bossSkel.SetAnim(XRBossSkel.State.Idle, true);
            boss.ShowMeetBossTut();
        }, static _ => CameraFollow.I?.Shake(1f));
    }

    /// <summary>Rests, and has chosen what comes next.</summary>
    private abstract class Waiting(XRBoss boss, XRBossSkel.State clip) : State
    {
        private float m_timeCount;

        protected XRBoss Boss => boss;
        protected abstract float Time { get; }

        public override void Init()
        {
            m_timeCount = 0f;
            boss.m_velocity.X = 0f;
            boss.SetDirection();
            boss.m_bossSkel.SetAnim(clip, true);
            if (Choose() is { } next) boss.m_stateController.SetNextState(next);
        }

        public override bool Decision()
        {
            if (boss.Hero.IsDeath()) return false;
            m_timeCount += boss.Delta;
            return m_timeCount >= Time;
        }

        /// <summary>Null: he has begun something else.</summary>
        protected abstract OrderState? Choose();

        protected bool IsClosePlayer(float close) => boss.HeroDistance <= close;
    }

    private sealed class XRIdleState(XRBoss boss) : Waiting(boss, XRBossSkel.State.Idle)
    {
        private const float CLOSE = 1.5f;    // units

        private int m_skillCount, m_skillCount1, m_skillCount2;

        protected override float Time => Boss.m_bossCfg.m_idleTime;

        protected override OrderState? Choose()
        {
            if (IsClosePlayer(CLOSE)) return OrderState.MOVE;
            float health = Boss.m_health.GetPercentage();
            if (!Boss.m_isMidBoss && health < 0.5f)
            {
                Boss.IsFinalForm = true;
                Boss.m_isFootAtk = false;
                Boss.m_stateController.ActiveFirstState(OrderState.ANGRY);
                return null;
            }
            if (health >= (Boss.m_isMidBoss ? 2f / 3f : 0.75f)) return m_skillCount++ % 2 == 0 ? OrderState.SHOOT_ATTACK : OrderState.LAZER_ATTACK;
            if (health >= (Boss.m_isMidBoss ? 1f / 3f : 0.5f))
                return (m_skillCount1++ % 3) switch { 0 => OrderState.TRANSFORM_ATTACK, 1 => OrderState.NORMAL_ATTACK, _ => OrderState.SHOOT_ATTACK };
            return (m_skillCount2++ % 3) switch { 0 => OrderState.NORMAL_ATTACK, 1 => OrderState.LAZER_ATTACK, _ => OrderState.ROCKET_ATTACK };
        }
    }

    private sealed class XRFinalIdleState(XRBoss boss) : Waiting(boss, XRBossSkel.State.FinalIdle)
    {
        private const float CLOSE = 1f;    // units

        private int m_countSkill;

        protected override float Time => Boss.m_bossCfg.m_timeIdle;

        protected override OrderState? Choose()
        {
            if (IsClosePlayer(CLOSE)) return OrderState.FINAL_MOVE;
            int count = m_countSkill++;
            if (Boss.m_health.GetPercentage() <= 0.25f)
                return (count % 3) switch { 0 => OrderState.SHOOT_EYE, 1 => OrderState.TRANSFORM, _ => OrderState.SHOOT_SHOULDER };
            return (count % 4) switch { 0 => OrderState.ROCKET, 1 => OrderState.LAZER, 2 => OrderState.SHOOT_SHOULDER, _ => OrderState.SHOOT_EYE };
        }
    }

    /// <summary>The kettle boils over, he takes off and comes down on his feet.</summary>
    private sealed class XRFinalAngryState(XRBoss boss) : State
    {
        public override void Init()
        {
            boss.m_stateController.SetNextState(OrderState.FINAL_IDLE);
            boss.m_bossSkel.SetAnimNoLoop(XRBossSkel.State.Angry, () => boss.m_bossSkel.SetAnimNoLoop(XRBossSkel.State.TransformB1, boss.Rest));
        }
    }

    /// <summary>Turns to the hero, or away from him where a wall is just behind him.</summary>
    private void SetDirectionWithRoom()
    {
        const float ROOM = 6f;    // units
        SetDirection();
        if (RoomTo(m_direction) < ROOM) SetDirection(-m_direction);
    }

    /// <summary>Over the head of who stands too close.</summary>
    private sealed class XRMoveState(XRBoss boss) : State
    {
        private const int EFFORTS = 3;    // variants of the sound

        private bool m_isJump, m_isMove;

        public override void Init()
        {
            m_isJump = m_isMove = false;
            boss.SetDirectionWithRoom();
            boss.m_stateController.SetNextState(OrderState.IDLE);
            boss.m_bossSkel.SetAnimNoLoop(XRBossSkel.State.PreJump, TakeOff);
            SoundManager.PlayRandomSoundEvent("event:/gameplay/BossXrp/XrpEffort", EFFORTS);
        }

        public override void Act()
        {
            if (!m_isMove) return;
            boss.m_velocity.X += boss.m_bossCfg.m_jumpSpeed * boss.m_direction * boss.Delta;
            if (m_isJump) boss.m_velocity.Y = boss.m_bossCfg.m_jumpHeigh;
            else if (boss.m_controller.m_collisionInfo.below) Land();
            m_isJump = false;
        }

        private void TakeOff()
        {
            m_isJump = m_isMove = true;
            boss.m_bossSkel.SetAnim(XRBossSkel.State.JumpLoop, true);
            SoundManager.PlaySoundEvent("event:/gameplay/BossXrp/XrpJump");
        }

        private void Land()
        {
            m_isMove = false;
            boss.m_velocity = Vector2.Zero;
            CameraFollow.I?.Shake(1f);
            SoundManager.PlaySoundEvent("event:/gameplay/BossXrp/XrpGroundBlast");
            boss.m_bossSkel.SetAnimNoLoop(XRBossSkel.State.JumpGround, boss.Rest);
        }
    }

    /// <summary>Wheels under his boots and no brakes: a wall ends it.</summary>
    private sealed class XRFinalMove(XRBoss boss) : State
    {
        public override void Init()
        {
            boss.SetDirectionWithRoom();
            boss.m_stateController.SetNextState(OrderState.FINAL_IDLE);
            boss.m_bossSkel.SetAnim(XRBossSkel.State.MoveAway, true);
        }

        public override bool Decision()
        {
            boss.m_velocity.X += boss.m_bossCfg.m_runSpeed * boss.m_direction * boss.Delta;
            if (boss.m_controller.m_collisionInfo is { left: false, right: false }) return false;
            boss.m_velocity = Vector2.Zero;
            boss.m_isFootAtk = false;
            CameraFollow.I?.Shake(1f);
            return true;
        }
    }

    /// <summary>A flat wheel: he must walk.</summary>
    private sealed class XRRunState(XRBoss boss) : State
    {
        public override void Init() => boss.m_bossSkel.SetAnimNoLoop(XRBossSkel.State.Run, () =>
        {
            boss.ShowWinBossTut();
            boss.m_bossSkel.SetAnim(XRBossSkel.State.IdleForm2, true);
        });
    }

    private sealed class XRFinalDeath(XRBoss boss) : State
    {
        public override void Init() => boss.m_bossSkel.SetAnimNoLoop(XRBossSkel.State.Death, boss.ShowWinBossTut);
    }
}
