using StateMachine;

namespace Halvanes;

/// <summary>What he does between his attacks.</summary>
public partial class ASHBoss
{
    private const float HEAD = 4.6f, AWAKE = 5.6f;    // units above his feet: where he sleeps, and where he stands

    /// <summary>Asleep before his door. The hero speaks first, if anybody does.</summary>
    private sealed class ASHPreIntro(ASHBoss boss) : State
    {
        private const float TIME = 0.5f;    // seconds

        private float m_timer;

        public override void Init()
        {
            m_timer = TIME;
            boss.m_skel.SetAnim(ASHBossSkel.EAnim.PreIntro, true);
            boss.Say("Zzz", HEAD);
        }

        public override void Act()
        {
            if (m_timer < 0f) return;
            m_timer -= boss.Delta;
            if (m_timer < 0f) boss.ShowMeetBossTut();
        }
    }

    private sealed class ASHIntro(ASHBoss boss) : State
    {
        public override void Init()
        {
            boss.SetDirection();
            boss.Say(theLocalizer.GetText("ASH_AWAKE"), AWAKE);
            SoundManager.PlaySoundEvent("event:/gameplay/ASHBoss/Intro");
            boss.Begin(ASHBossSkel.EAnim.Intro, static _ =>
            {
                CameraFollow.I?.Shake(1f);
                SoundManager.PlaySoundEvent("event:/gameplay/ASHBoss/IntroEvent");
            });
        }
    }

    /// <summary>Nods, then chooses by where the hero stands. Everything has its turn before anything comes again.</summary>
    private sealed class ASHIdle(ASHBoss boss) : State
    {
        private const float BREATH = 0.3f;    // how often one hears him
        private const int BREATHS = 2;        // variants of that

        // Short ones: what is new comes soon. Guests come only to a tired one, and then he wants company.
        private static readonly OrderState[] m_meleeOrders =
            [OrderState.Attack_1, OrderState.Attack_2, OrderState.Attack_Hold_1, OrderState.Attack_Hold_2, OrderState.Summon, OrderState.Summon];
        private static readonly OrderState[] m_rangeOrders = [OrderState.Shoot, OrderState.Walk, OrderState.Summon];

        private readonly List<OrderState> m_remainMeleeOrders = [], m_remainRangeOrders = [];
        private float m_cTimeIdle;

        public override void Init()
        {
            m_cTimeIdle = 0f;
            boss.m_skel.SetAnim(ASHBossSkel.EAnim.Idle, true);
            if (World.Current.Dice.Float(0f, 1f) <= BREATH) SoundManager.PlayRandomSoundEvent("event:/gameplay/BossDoge/DogeBreathIdle", BREATHS);
        }

        public override bool Decision()
        {
            if (boss.Hero.IsDeath()) return false;
            m_cTimeIdle += boss.Delta;
            if (m_cTimeIdle < boss.m_bossCfg.m_timeIdle) return false;
            boss.m_stateController.SetNextState(Choose());
            return true;
        }

        private OrderState Choose()
        {
            Vector3 way = Vector3.Abs(boss.Hero.m_centerPos.Position - boss.Object.Position);
            ASHBossCfg cfg = boss.m_bossCfg;
            bool isInReach = way.X >= cfg.m_minMeleeAttackX && way.X <= cfg.m_meleeAttackX
                && way.Y >= cfg.m_minMeleeAttackY && way.Y <= cfg.m_meleeAttackY;
            if (isInReach) return Draw(m_remainMeleeOrders, m_meleeOrders);
            if (way.X <= cfg.m_rangeAttackX && way.Y <= cfg.m_rangeAttackY) return Draw(m_remainRangeOrders, m_rangeOrders);
            return OrderState.Idle;
        }

        private OrderState Draw(List<OrderState> remain, OrderState[] orders)
        {
            if (remain.Count == 0) remain.AddRange(orders);
            if (boss.m_isMidBoss || !boss.IsCanSummon()) remain.RemoveAll(static order => order == OrderState.Summon);
            if (!MayWalk()) remain.RemoveAll(static order => order == OrderState.Walk);
            if (remain.Count == 0) return OrderState.Idle;
            int chosen = World.Current.Dice.Int(0, remain.Count);
            OrderState next = remain[chosen];
            remain.RemoveAt(chosen);
            return next;
        }

        /// <summary>Whoever stands beyond the end of his walk is worth it only from the other end.</summary>
        private bool MayWalk()
        {
            float hero = boss.Hero.m_centerPos.Position.X, own = boss.Object.Position.X;
            bool IsOutSide() => hero < boss.MarkerLeftPos.X || hero > boss.MarkerRightPos.X;
            bool IsPlayerAtRightSide() => hero > own;
            bool IsBossNearRight() => own - boss.MarkerLeftPos.X > boss.MarkerRightPos.X - own;
            return !IsOutSide() || IsPlayerAtRightSide() != IsBossNearRight();
        }
    }

    /// <summary>Beaten for the first time: he climbs away into the dark.</summary>
    private sealed class ASHOutro(ASHBoss boss) : State
    {
        public override void Init()
        {
            SoundManager.PlaySoundEvent("event:/gameplay/ASHBoss/Outro");
            boss.m_skel.SetAnimNoLoop(ASHBossSkel.EAnim.Outro2, boss.ShowWinBossTut, static _ => SoundManager.PlaySoundEvent("event:/gameplay/ASHBoss/OutroEvent"));
        }
    }

    /// <summary>He takes his night cap out of the oven, and sleeps.</summary>
    private sealed class ASHDeath(ASHBoss boss) : State
    {
        public override void Init()
        {
            SoundManager.PlaySoundEvent("event:/gameplay/ASHBoss/Death");
            boss.m_skel.SetAnimNoLoop(ASHBossSkel.EAnim.Death, boss.ShowWinBossTut);
        }
    }
}
