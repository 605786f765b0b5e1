using StateMachine;

namespace Halvanes;

/// <summary>What she does between her attacks.</summary>
public partial class CatcoinBoss
{
    private const float CATS_EACH = 0.25f;    // of her health, from one time that five of her sit in the sky to the next

    /// <summary>The first time it is simple, and a red eye tells; only who knows that sees them drop in a row.</summary>
    private static readonly OrderState[] CATS = [OrderState.CloneAttack, OrderState.CloneAttack2, OrderState.CloneAttack3];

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
    private int m_cats;                       // times that there were five of her
    private float m_nextCats = 1f;            // share of her health at which there may be again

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
            int chosen;
            do chosen = StateRandom(orders.Length, boss.m_exceptRandom);
            while (AreCats(orders[chosen]) && boss.m_health.GetPercentage() > boss.m_nextCats);
            boss.m_exceptRandom = chosen;
            OrderState next = orders[chosen];
            if (AreCats(next))
            {
                next = CATS[boss.m_cats++ % CATS.Length];
                boss.m_nextCats = boss.m_health.GetPercentage() - CATS_EACH;
            }
            boss.m_stateController.SetNextState(next);
            return true;
        }

        private static bool AreCats(OrderState attack) => Array.IndexOf(CATS, attack) >= 0;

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
