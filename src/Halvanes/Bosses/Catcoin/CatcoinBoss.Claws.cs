using StateMachine;

namespace Halvanes;

/// <summary>Her attacks on the ground. Each one warns by its clip and strikes at the clip's events.</summary>
public partial class CatcoinBoss
{
    private const int MAX_COMBO = 2;        // attacks in a row when she is angry
    private const float PUSH = 25f;         // units per second

    private int m_cCombo;

    /// <summary>Runs to the hero in a cloud of dust.</summary>
    private void Run()
    {
        SetDirection();
        m_moveEffect.Restart(default, Object);
        m_moveEffect.Object.LocalScale = new Vector2(m_direction, 1f);
        m_skel.SetAnim(CatcoinBossSkel.EAnim.Run, true);
    }

    /// <summary>Angry, she goes on with another attack in place of a rest.</summary>
    private void FollowUp(OrderState one, OrderState other)
    {
        if (m_dirtyAddElement == EHeathState.Three)
        {
            if (m_cCombo >= MAX_COMBO) m_cCombo = 0;
            else m_stateController.SetNextState(World.Dice.Float(0f, 1f) >= 0.5f ? one : other);
        }
        Rest();
    }

    /// <summary>Steals up to the hero, then gallops. Near enough or out of breath, she does what she came for.</summary>
    private abstract class Stalk(CatcoinBoss boss, float reach, float walkTime, float runTime) : State
    {
        private float m_cTime;
        private bool m_isWalk, m_isMove;

        protected CatcoinBoss Boss => boss;
        protected bool IsNear => boss.HeroDistance <= reach;

        public override void Init()
        {
            m_cTime = 0f;
            m_isWalk = true;
            m_isMove = false;
            boss.m_stateController.SetNextState(OrderState.Idle);
            boss.SetDirection();
            boss.m_skel.SetAnim(CatcoinBossSkel.EAnim.Walk, true);
        }

        public override void Act()
        {
            if (!m_isWalk && !m_isMove) return;
            m_cTime += boss.Delta;
            bool isNear = IsNear, wasWalk = m_isWalk;
            boss.m_velocity.X = boss.m_direction * (m_isWalk ? boss.m_walkSpeed : boss.m_speed);
            if (!isNear && m_cTime < (m_isWalk ? walkTime : runTime)) return;
            m_isWalk = m_isMove = false;
            boss.m_velocity.X = 0f;
            boss.m_moveEffect.Stop(false);
            if (wasWalk && !isNear) Run();
            else Arrive();
        }

        protected abstract void Arrive();

        protected virtual void Run()
        {
            m_cTime = 0f;
            m_isMove = true;
            boss.Run();
        }
    }

    /// <summary>A paw hurts from one event of its name to the next. If the hero is out of reach by then, she lunges.</summary>
    private abstract class Claws(CatcoinBoss boss, float reach, float walkTime, float runTime, float attackMoveSpeed) : Stalk(boss, reach, walkTime, runTime)
    {
        private static readonly Vector2 SIZE = new(1.8f, 1.8f);    // units

        private bool m_isAttackL, m_isAttackR;

        public override void Init()
        {
            m_isAttackL = m_isAttackR = false;
            base.Init();
        }

        public override void Act()
        {
            base.Act();
            if (m_isAttackL && Boss.Meets(Boss.m_handLBone.Position, SIZE)) Hit(DamageL);
            if (m_isAttackR && Boss.Meets(Boss.m_handRBone.Position, SIZE)) Hit(Boss.m_bossCfg.m_blow);
        }

        protected abstract int DamageL { get; }

        protected void Strike(CatcoinBossSkel.EAnim clip, Action completed)
        {
            Boss.SetDirection();
            Boss.m_skel.SetAnimNoLoop(clip, completed, Swing);
        }

        private void Hit(int damage)
        {
            if (Boss.Hurt(damage, Boss.m_direction)) Boss.Hero.SetImpulseVel(new Vector3(Boss.m_direction * PUSH, 0f, 0f));
        }

        private void Swing(ClipEvent e)
        {
            if (e.Name != "attackL")
            {
                m_isAttackR = !m_isAttackR;
                return;
            }
            m_isAttackL = !m_isAttackL;
            Boss.SetDirection();
            Boss.m_velocity.X = m_isAttackL && !IsNear ? Boss.m_direction * attackMoveSpeed : 0f;
        }
    }

    /// <summary>One paw from above, the other from below. Then she comes after him and pounces.</summary>
    private sealed class CcAttack1(CatcoinBoss boss) : Claws(boss, 2.2f, 0.5f, 0.5f, 20f)
    {
        private bool m_isContinueAttack;

        protected override int DamageL => Boss.m_bossCfg.m_blow;

        public override void Init()
        {
            m_isContinueAttack = false;
            base.Init();
        }

        protected override void Arrive()
        {
            if (m_isContinueAttack) Strike(CatcoinBossSkel.EAnim.Attack2, Boss.Rest);
            else Strike(CatcoinBossSkel.EAnim.Attack1, Run);
            m_isContinueAttack = true;
        }
    }

    /// <summary>A pounce out of nowhere.</summary>
    private sealed class CcAttack2(CatcoinBoss boss) : Claws(boss, 2.8f, 0.3f, 0.5f, 15f)
    {
        protected override int DamageL => Boss.m_bossCfg.m_attack;

        protected override void Arrive()
        {
            Boss.m_cCombo++;
            Strike(CatcoinBossSkel.EAnim.Attack2, () => Boss.FollowUp(OrderState.Attack3, OrderState.Attack1));
        }
    }

    /// <summary>Her tail is a broom, and it sweeps.</summary>
    private sealed class CcAttack3(CatcoinBoss boss) : State
    {
        private const float HALF = 0.2f;    // units from its middle to its edge

        private readonly Bone[] m_tail = new Bone[4];
        private bool m_isAttack;

        public override void Init()
        {
            m_isAttack = false;
            for (int i = 0; i < m_tail.Length; i++) m_tail[i] ??= boss.m_skel.FindBone(i switch { 0 => "end", 1 => "end3", 2 => "end6", _ => "end10" });
            boss.m_cCombo++;
            boss.m_stateController.SetNextState(OrderState.Idle);
            boss.SetDirection();
            boss.m_skel.SetAnimNoLoop(CatcoinBossSkel.EAnim.Attack3, () => boss.FollowUp(OrderState.Attack1, OrderState.Attack2), _ => m_isAttack = !m_isAttack);
        }

        public override void Act()
        {
            for (int i = 1; m_isAttack && i < m_tail.Length; i++)
            {
                if (!boss.Meets(m_tail[i - 1].Position, m_tail[i].Position, HALF)) continue;
                if (boss.Hurt(boss.m_bossCfg.m_attack3, boss.m_direction)) boss.Hero.SetImpulse(new Vector3(boss.m_direction * PUSH, 0f, 0f));
                return;
            }
        }
    }

    /// <summary>A coin with all claws out: spins on the spot, then rolls from wall to wall.</summary>
    private sealed class CcRunAttack(CatcoinBoss boss) : State
    {
        private const float IDLE_TIME = 1f;                        // seconds that she spins
        private const float HEIGHT = 1.2f;                         // units, to her middle
        private static readonly Vector2 SIZE = new(2.2f, 2.2f);    // units

        private float m_cTime;
        private bool m_isRun;

        public override void Init()
        {
            m_cTime = 0f;
            m_isRun = false;
            boss.m_stateController.SetNextState(OrderState.Idle);
            boss.SetDirection();
            boss.m_skel.SetAnim(CatcoinBossSkel.EAnim.RunAttack, true);
        }

        public override bool Decision()
        {
            m_cTime += boss.Delta;
            if (!m_isRun && m_cTime < IDLE_TIME) return false;
            CollisionInfo touched = boss.m_controller.m_collisionInfo;
            if (!m_isRun) Roll(boss.Hero.Object.Position.X > boss.Object.Position.X ? 1 : -1);
            else if (touched.left || touched.right) Roll(touched.left ? 1 : -1);
            if (boss.Meets(boss.Object.Position + new Vector3(0f, HEIGHT, 0f), SIZE)) boss.Hurt(boss.m_bossCfg.m_blow, boss.m_direction);
            if (m_cTime < IDLE_TIME + boss.m_bossCfg.m_timeRun) return false;
            boss.m_velocity.X = 0f;
            return true;
        }

        private void Roll(int direction)
        {
            m_isRun = true;
            boss.SetDirection(direction);
            boss.m_velocity.X = boss.m_direction * boss.m_bossCfg.m_speedX;
        }
    }
}
