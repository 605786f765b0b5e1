using StateMachine;

namespace Halvanes;

/// <summary>What he does between his attacks.</summary>
public partial class DogeBoss
{
    private sealed class DGIntro(DogeBoss boss) : State
    {
        public override void Init()
        {
            SoundManager.PlaySoundEvent("event:/gameplay/BossDoge/DogeTranform");
            boss.m_skel.SetAnimNoLoop(DogeBossSkel.EAnim.Intro, End, static _ => SoundManager.PlaySoundEvent("event:/gameplay/BossDoge/DogeGroanAppear"));
        }

        private void End()
        {
            boss.m_skel.SetAnim(DogeBossSkel.EAnim.Idle, true);
            boss.ShowMeetBossTut();
        }
    }

    /// <summary>Breathes, then chooses by his mood and by where the hero stands.</summary>
    private sealed class DGIdle(DogeBoss boss) : State
    {
        private const float BREATH = 0.3f;    // how often one hears him
        private const int BREATHS = 2;        // variants of that

        private float m_cTimeIdle;

        public override void Init()
        {
            m_cTimeIdle = 0f;
            boss.m_skel.SetAnim(DogeBossSkel.EAnim.Idle, true);
            if (World.Current.Dice.Float(0f, 1f) <= BREATH) SoundManager.PlayRandomSoundEvent("event:/gameplay/BossDoge/DogeBreathIdle", BREATHS);
        }

        public override bool Decision()
        {
            if (boss.Hero.IsDeath()) return false;
            m_cTimeIdle += boss.Delta;
            if (m_cTimeIdle < boss.m_bossCfg.m_timeIdle) return false;
            boss.m_stateController.SetNextState(boss.m_isMidBoss ? SetNextState() : SetNextStateFinalBoss());
            return true;
        }

        private bool IsCalm => boss.m_health.GetPercentage() >= 0.5f;
        private Vector3 Way => boss.Hero.m_centerPos.Position - boss.Object.Position;

        private bool IsNearPlayer() => Way.Length() <= boss.m_bossCfg.m_distanceWithPlayer;

        /// <summary>Met first: a bite, then two shots; angry, a bite and something heavy by turns.</summary>
        private OrderState SetNextState()
        {
            int kind = boss.m_kindOfState++;
            if (kind % (IsCalm ? 3 : 2) == 0) return IsNearPlayer() ? OrderState.BiteClose : OrderState.Bite;
            return IsCalm ? TheF(OrderState.Shoot, OrderState.Shoot3) : TheF(OrderState.Shoot2, OrderState.ShootFire);
        }

        private OrderState SetNextStateFinalBoss()
        {
            bool isNear = MathF.Abs(Way.X) <= boss.m_bossCfg.m_distanceWithPlayer;
            if (MathF.Abs(Way.Y) >= boss.m_bossCfg.m_distanceY)
            {
                if (IsCalm) return TheF(OrderState.Shoot2, OrderState.Shoot3, OrderState.MakeEnemy);
                return boss.Enemies < boss.m_bossCfg.m_mostEnemies ? OrderState.MakeEnemy : TheF(OrderState.Shoot2, OrderState.Shoot3);
            }
            if (IsCalm) return isNear ? TheF(OrderState.BiteClose, OrderState.Shoot2, OrderState.Shoot) : TheF(OrderState.Bite, OrderState.Shoot, OrderState.Shoot3);
            return isNear ? TheF(OrderState.BiteClose, OrderState.ShootFire, OrderState.Shoot3) : TheF(OrderState.Bite, OrderState.ShootFire, OrderState.Shoot2);
        }

        private static OrderState TheF(params ReadOnlySpan<OrderState> states) => states[World.Current.Dice.Int(0, states.Length)];
    }

    /// <summary>Beaten for the first time. He has the last laugh, and runs.</summary>
    private sealed class DGRun(DogeBoss boss) : State
    {
        public override void Init()
        {
            boss.m_skel.SetAnim(DogeBossSkel.EAnim.Idle, true);
            boss.ShowWinBossTut();
            SoundManager.PlaySoundEvent("event:/gameplay/BossDoge/DogeLaugh");
        }
    }

    private sealed class DGDeath(DogeBoss boss) : State
    {
        public override void Init()
        {
            boss.m_skel.SetAnimNoLoop(DogeBossSkel.EAnim.Death, boss.ShowWinBossTut);
            SoundManager.PlaySoundEvent("event:/gameplay/BossDoge/DogeDeath");
        }
    }
}
