using StateMachine;

namespace Halvanes;

/// <summary>What he does between his attacks.</summary>
public partial class StellarBoss
{
    private sealed class STLIntro(StellarBoss boss) : State
    {
        public override void Init()
        {
            SoundManager.PlaySoundEvent("event:/gameplay/BossStellar/StellarIntro");
            boss.m_skel.SetAnimNoLoop(StellarBossSkel.EAnim.Intro, End);
        }

        private void End()
        {
            boss.m_skel.SetAnim(StellarBossSkel.EAnim.Idle, true);
            boss.ShowMeetBossTut();
        }
    }

    /// <summary>Waits for a call, the shorter the more he is hurt. Then he chooses by that and by where the hero stands.</summary>
    private sealed class STLIdle(StellarBoss boss) : State
    {
        private const float MID_TIME = 1.25f;    // seconds that he waits when one meets him first

        private float m_cTimeIdle, m_timeIdleState;

        private float Health => boss.m_health.GetPercentage();

        public override void Init()
        {
            m_cTimeIdle = 0f;
            if (boss.m_isMidBoss) m_timeIdleState = MID_TIME;
            else SetTimeIdle();
            boss.m_skel.SetAnim(StellarBossSkel.EAnim.Idle, true);
        }

        public override bool Decision()
        {
            if (boss.Hero.IsDeath()) return false;
            m_cTimeIdle += boss.Delta;
            if (m_cTimeIdle < m_timeIdleState) return false;
            boss.m_stateController.SetNextState(Choose());
            return true;
        }

        private void SetTimeIdle() =>
            m_timeIdleState = Health >= 0.8f ? boss.m_bossCfg.m_timeIdle1 : Health >= 0.4f ? boss.m_bossCfg.m_timeIdle2 : boss.m_bossCfg.m_timeIdle3;

        private OrderState Choose()
        {
            Vector3 way = boss.Hero.m_centerPos.Position - boss.Object.Position;
            bool isFar = MathF.Abs(way.X) >= boss.m_bossCfg.m_distanceX1, isElsewhere = MathF.Abs(way.Y) >= boss.m_bossCfg.m_distanceY;
            if (!isFar && !isElsewhere) return TheF(OrderState.Attack, OrderState.Shoot, OrderState.Attack4);
            if (Health >= 0.75f) return TheF(OrderState.Shoot, OrderState.Attack5);
            if (isElsewhere) return TheF(OrderState.Shoot, OrderState.Attack5, OrderState.Shoot2);
            return Health >= 0.25f ? TheF(OrderState.Skill2, OrderState.Shoot, OrderState.Attack2) : TheF(OrderState.Skill, OrderState.Attack2, OrderState.Attack3);
        }

        private static OrderState TheF(params ReadOnlySpan<OrderState> states) => states[World.Current.Dice.Int(0, states.Length)];
    }

    /// <summary>Beaten for the first time. He folds up; then it rings, and it is for him.</summary>
    private sealed class STLRevive(StellarBoss boss) : State
    {
        public override void Init() => boss.m_skel.SetAnimNoLoop(StellarBossSkel.EAnim.Death, Ring);

        private void Ring()
        {
            SoundManager.PlaySoundEvent("event:/gameplay/BossStellar/StellarRevive");
            boss.m_skel.SetAnimNoLoop(StellarBossSkel.EAnim.Revive, PickUp);
        }

        private void PickUp()
        {
            SoundManager.PlaySoundEvent("event:/gameplay/BossStellar/StellarOutro");
            boss.m_skel.SetAnimNoLoop(StellarBossSkel.EAnim.Outtro, Hang);
        }

        private void Hang()
        {
            boss.m_skel.SetAnim(StellarBossSkel.EAnim.IntroLoop, true);
            boss.ShowWinBossTut();
        }
    }

    private sealed class STLDeath(StellarBoss boss) : State
    {
        public override void Init()
        {
            boss.m_skel.SetAnimNoLoop(StellarBossSkel.EAnim.Death, boss.ShowWinBossTut);
            SoundManager.PlaySoundEvent("event:/gameplay/BossStellar/StellarDeath");
        }
    }
}
