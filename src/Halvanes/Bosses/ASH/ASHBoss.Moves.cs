using StateMachine;

namespace Halvanes;

/// <summary>What he does between his attacks.</summary>
public partial class ASHBoss
{
    /// <summary>Asleep before his door. The hero speaks first, if anybody does.</summary>
    private sealed class ASHPreIntro(ASHBoss boss) : State
    {
        private const float TIME = 0.5f;    // seconds

        private float m_timer;

        public override void Init()
        {
            m_timer = TIME;
            boss.m_skel.SetAnim(ASHBossSkel.EAnim.PreIntro, true);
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

        private static readonly OrderState[] m_meleeOrders =
            [OrderState.Attack_1, OrderState.Attack_1, OrderState.Attack_2, OrderState.Attack_2, OrderState.Attack_Hold_1, OrderState.Attack_Hold_2, OrderState.Summon, OrderState.Summon];
        private static readonly OrderState[] m_rangeOrders =
            [OrderState.Shoot, OrderState.Shoot, OrderState.Shoot, OrderState.Walk, OrderState.Walk, OrderState.Summon, OrderState.Summon];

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
            if (!boss.m_isMidBoss && !boss.m_hasDozed && boss.m_health.GetPercentage() < boss.m_bossCfg.m_percentHPActiveSummon) return OrderState.Doze;
            Vector3 way = Vector3.Abs(boss.Hero.m_centerPos.Position - boss.Object.Position);
            ASHBossCfg cfg = boss.m_bossCfg;
            if (way.X >= cfg.m_minMeleeAttackX && way.X <= cfg.m_meleeAttackX && way.Y >= cfg.m_minMeleeAttackY && way.Y <= cfg.m_meleeAttackY) return Draw(m_remainMeleeOrders, m_meleeOrders);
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

    /// <summary>At half his health he nods off in the middle of the fight: all blows are free. Then he wakes with a start: one fist, two fists, and the floor runs off. From now on his furnace is open.</summary>
    private sealed class ASHDoze(ASHBoss boss) : State
    {
        private const float TIME = 2f, SNORE = 0.5f, LAST_SNORE = 1.1f;    // seconds that he sleeps, between two snores, and until the last one
        private const float HEAD = 4.6f;                  // units above his feet

        private float m_time, m_snore;
        private bool m_isAwake;
        private int m_fists;

        public override void Init()
        {
            m_time = m_snore = 0f;
            m_isAwake = false;
            m_fists = 0;
            boss.m_hasDozed = true;
            boss.m_skel.SetAnim(ASHBossSkel.EAnim.PreIntro, true);
        }

        public override void Act()
        {
            if (m_isAwake) return;
            m_time += boss.Delta;
            m_snore -= boss.Delta;
            if (m_time >= TIME) WakeUp();
            else if (m_snore <= 0f && m_time < LAST_SNORE)
            {
                m_snore = SNORE;
                boss.Say("Zzz", HEAD);
                SoundManager.PlaySoundEvent("event:/gameplay/BossDoge/DogeBreathIdle00");
            }
        }

        private void WakeUp()
        {
            m_isAwake = true;
            boss.SetDirection();
            boss.Say(theLocalizer.GetText("ASH_AWAKE"), HEAD);
            SoundManager.PlaySoundEvent("event:/gameplay/ASHBoss/Intro");
            boss.Begin(ASHBossSkel.EAnim.Intro, _ => Thud());
            if (boss.IsCanSummon()) boss.m_stateController.SetNextState(OrderState.Summon);
        }

        /// <summary>The first fist is the warning.</summary>
        private void Thud()
        {
            SoundManager.PlaySoundEvent("event:/gameplay/ASHBoss/IntroEvent");
            if (++m_fists == 1) CameraFollow.I?.Shake(1f);
            else boss.Blast("AshHardBlast", boss.m_bossCfg.m_stompDamage, boss.Object.Position, 2f);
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
