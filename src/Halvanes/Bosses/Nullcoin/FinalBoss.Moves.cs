using StateMachine;

namespace Halvanes;

/// <summary>What he does between his attacks.</summary>
public partial class FinalBoss
{
    private sealed class Intro(FinalBoss boss) : State
    {
        public override void Init() => boss.m_skel.SetAnimNoLoop(FinalBossSkel.EAnim.Intro, () =>
        {
            boss.m_skel.SetAnim(FinalBossSkel.EAnim.Idle, true);
            boss.ShowMeetBossTut();
        }, static _ => CameraFollow.I?.Shake(1f));
    }

    /// <summary>Rests, then decides by his health and where the hero stands.</summary>
    private sealed class Idle(FinalBoss boss) : State
    {
        private const int HEAD_EACH = 6;            // rests
        private const float CALM = 0.7f;            // of his health; below it he bites
        private const float ANGRY = 0.4f;           // below it he sends missiles

        private int m_cUseSkill, m_cUseSkillAllPhase;
        private float m_cTime;

        public override void Init()
        {
            m_cTime = 0f;
            m_cUseSkillAllPhase++;
            boss.m_skel.SetAnim(FinalBossSkel.EAnim.Idle, true);
        }

        public override bool Decision()
        {
            if (boss.Hero.IsDeath()) return false;
            m_cTime += boss.Delta;
            if (m_cTime < boss.m_bossCfg.m_timeIdle) return false;
            boss.m_states.SetNextState(m_cUseSkillAllPhase % HEAD_EACH == 0 ? OrderState.Damaged : Choose());
            return true;
        }

        private OrderState Choose() => (m_cUseSkill++ % 3) switch
        {
            1 when boss.m_health.GetPercentage() < ANGRY => OrderState.Shot2,
            1 => OrderState.WindAtk,
            2 => OrderState.Shot1,
            _ when boss.HeroDistance > boss.m_bossCfg.m_centerRange => OrderState.HandAtk,
            _ => boss.m_health.GetPercentage() > CALM || boss.HeroDistance > boss.m_bossCfg.m_biteRange ? OrderState.HandAtkCenter : OrderState.BiteAtk,
        };
    }

    /// <summary>His head sinks, and he is open.</summary>
    private sealed class Damaged(FinalBoss boss) : State
    {
        private float m_cTime;
        private bool m_isDamaged;

        public override void Init()
        {
            m_cTime = 0f;
            m_isDamaged = false;
            boss.Begin(FinalBossSkel.EAnim.Pre_Damage, null, () =>
            {
                m_isDamaged = true;
                boss.m_skel.SetAnim(FinalBossSkel.EAnim.Loop_Damage, true);
            });
        }

        public override void Act()
        {
            if (!m_isDamaged || (m_cTime += boss.Delta) < boss.m_bossCfg.m_damageTime) return;
            m_isDamaged = false;
            boss.Begin(FinalBossSkel.EAnim.Close_Damage);
        }
    }

    private sealed class Death(FinalBoss boss) : State
    {
        public override void Init() => boss.m_skel.SetAnimNoLoop(FinalBossSkel.EAnim.Death, boss.ShowWinBossTut);
    }
}
