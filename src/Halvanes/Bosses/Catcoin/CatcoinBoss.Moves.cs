using StateMachine;

namespace Halvanes;

/// <summary>What she does between her attacks.</summary>
public partial class CatcoinBoss
{
    /// <summary>By her health: calm, awake, angry.</summary>
    private enum EHeathState { One, Two, Three }

    /// <summary>What she chooses from, by that.</summary>
    private static readonly OrderState[][] ORDERS =
    [
        [OrderState.Attack1, OrderState.Attack2, OrderState.Attack3, OrderState.AttackHold, OrderState.CloneAttack, OrderState.CloneAttack2, OrderState.CloneAttack3],
        [OrderState.CloneAttack, OrderState.CloneAttack2, OrderState.CloneAttack3, OrderState.Attack1, OrderState.Attack2, OrderState.Attack3, OrderState.RunAttack],
        [OrderState.Attack1, OrderState.Attack2, OrderState.Attack3, OrderState.CloneAttack, OrderState.CloneAttack2, OrderState.CloneAttack3, OrderState.RunAttack],
    ];

    private EHeathState m_dirtyAddElement;    // when she chose last
    private int m_exceptRandom = -1;          // the place in its row of what she chose last

    private EHeathState Mood => m_health.GetPercentage() switch { >= 0.7f => EHeathState.One, >= 0.35f => EHeathState.Two, _ => EHeathState.Three };

    private sealed class CcIntro(CatcoinBoss boss) : State
    {
        public override void Init() => boss.m_skel.SetAnimNoLoop(CatcoinBossSkel.EAnim.Intro, () =>
        {
            boss.m_skel.SetAnim(CatcoinBossSkel.EAnim.Idle, true);
            boss.ShowMeetBossTut();
        });
    }

    /// <summary>Sits, and looks at her claws. Then anything but what she did last.</summary>
    private sealed class CcIdle(CatcoinBoss boss) : State
    {
        private static readonly float[] TIMES = [0.75f, 1f, 0.5f];    // seconds, by her mood

        private float m_cTime, m_currentTime;

        public override void Init()
        {
            m_cTime = 0f;
            m_currentTime = TIMES[(int)boss.Mood];
            boss.m_gravity = GRAVITY;
            boss.m_velocity.X = 0f;
            boss.SetDirection();
            boss.m_skel.SetAnim(CatcoinBossSkel.EAnim.Idle, true);
        }

        public override bool Decision()
        {
            if (boss.Hero.IsDeath() || (m_cTime += boss.Delta) < m_currentTime) return false;
            boss.m_dirtyAddElement = boss.Mood;
            OrderState[] orders = ORDERS[(int)boss.m_dirtyAddElement];
            boss.m_exceptRandom = StateRandom(orders.Length, boss.m_exceptRandom);
            boss.m_stateController.SetNextState(orders[boss.m_exceptRandom]);
            return true;
        }

        /// <summary>Any place but that one: then a neighbour of it.</summary>
        private static int StateRandom(int count, int except)
        {
            Dice dice = World.Current.Dice;
            int i = dice.Int(0, count);
            if (i != except) return i;
            if (i == 0) return 1;
            return i == count - 1 || dice.Float(0f, 1f) < 0.5f ? i - 1 : i + 1;
        }
    }

    /// <summary>Tosses herself like a coin and does not come down; or plays dead.</summary>
    private sealed class CcDeath(CatcoinBoss boss, CatcoinBossSkel.EAnim clip) : State
    {
        public override void Init() => boss.m_skel.SetAnimNoLoop(clip, boss.ShowWinBossTut);
    }
}
