using StateMachine;

namespace Halvanes;

/// <summary>What he does between his attacks.</summary>
public partial class Boss
{
    private sealed class Idle(Boss boss) : State
    {
        private const float GREETING = 1f;    // seconds more before his first attack: one sees him, and his bar

        private float m_timeCount = -GREETING;

        public override void Init()
        {
            boss.SetDirection();
            boss.m_velocity.X = 0f;
            boss.m_stateController.SetNextState(OrderState.CHASE);
            boss.m_bossSkel.SetAnim(BossSkel.State.IDLE, true);
        }

        public override bool Decision()
        {
            if (boss.Hero.IsDeath()) return false;
            m_timeCount += boss.Delta;
            if (m_timeCount < boss.m_bossCfg.m_timeIdle) return false;
            m_timeCount = 0f;
            return true;
        }
    }

    private sealed class Intro(Boss boss) : State
    {
        public override void Init() => boss.m_bossSkel.SetAnimNoLoop(BossSkel.State.INTRO, () =>
        {
            boss.m_bossSkel.SetAnim(BossSkel.State.IDLE, true);
            boss.ShowMeetBossTut();
        });
    }

    /// <summary>Chooses the next attack, and gallops to where it reaches.</summary>
    private sealed class Chase(Boss boss) : State
    {
        private const int FIRST_CHARGE = 5, CHARGE_EACH = 5;    // attacks

        private int m_orderSkillFirst, m_orderSkillSecond;      // attacks so far, before and after his mood has changed
        private float m_range;                                  // units

        public override void Init()
        {
            BossCfg cfg = boss.m_bossCfg;
            boss.m_bossSkel.SetAnim(BossSkel.State.FLY, true);
            OrderState attack = Choose();
            boss.m_stateController.SetNextState(attack);
            m_range = attack switch
            {
                OrderState.TRANSFORM_ATTACK => cfg.m_rangeTransformAttack,
                OrderState.LAZER_ATTACK => cfg.m_rangeLazerAttack,
                OrderState.BOOMERANG_ATTACK => cfg.m_rangeBoomerAttack,
                _ => boss.m_isMidBoss && !IsCalm ? cfg.m_rangeBoomerAttack : cfg.m_rangeBulletAttack,
            };
            boss.SetDirection();
            if (boss.HeroDistance < cfg.m_minRange) boss.SetDirection(-boss.m_direction);
            boss.m_velocity.X = boss.m_direction * boss.m_speed;
        }

        public override bool Decision()
        {
            if (boss.HeroDistance < boss.m_bossCfg.m_minRange || boss.HeroDistance > m_range) return false;
            boss.m_velocity.X = 0f;
            return true;
        }

        private bool IsCalm => boss.m_health.GetPercentage() >= (boss.m_isMidBoss ? 2f / 3f : 0.5f);

        private OrderState Choose()
        {
            bool isCalm = IsCalm;
            int count = isCalm ? m_orderSkillFirst++ : m_orderSkillSecond++;
            bool mayCharge = isCalm || boss.m_isMidBoss ? count >= FIRST_CHARGE : m_orderSkillFirst >= FIRST_CHARGE;
            if (mayCharge && count % CHARGE_EACH == 1) return OrderState.TRANSFORM_ATTACK;
            if (count % 2 == 0) return OrderState.LAZER_ATTACK;
            return isCalm || boss.m_isMidBoss ? OrderState.BULLET_ATTACK : OrderState.BOOMERANG_ATTACK;
        }
    }

    private sealed class Death(Boss boss) : State
    {
        public override void Init()
        {
            if (boss.m_isMidBoss) boss.m_bossSkel.SetAnimNoLoop(BossSkel.State.PRE_TRANSFORM_ATTACK, Spin);
            else boss.m_bossSkel.SetAnimNoLoop(BossSkel.State.DEAD, boss.ShowWinBossTut, static _ => CameraFollow.I?.Shake(1f));
        }

        private void Spin()
        {
            boss.m_bossSkel.SetAnim(BossSkel.State.TRANSFORM_ATTACK, true);
            boss.ShowWinBossTut();
        }
    }
}
