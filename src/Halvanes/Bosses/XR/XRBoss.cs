using StateMachine;

namespace Halvanes;

/// <summary>Driver XR, keeper of the second map. He rides on two wheels; beaten to half his health, the full boss boils over and stands up.</summary>
public sealed partial class XRBoss : Keeper<XRBoss.OrderState>
{
    /// <summary>The second row is for the second form.</summary>
    public enum OrderState
    {
        INTRO, IDLE, NORMAL_ATTACK, SHOOT_ATTACK, LAZER_ATTACK, TRANSFORM_ATTACK, ROCKET_ATTACK, RUN, MOVE, FOOT_ATK,
        FINAL_IDLE, ANGRY, SHOOT_EYE, LAZER, SHOOT_SHOULDER, ROCKET, TRANSFORM, DEATH, FINAL_MOVE, FINAL_FOOT_ATK,
    }

    private const string SHOOT = "shoot", END = "and";    // events of his clips
    private const int MID_CHAIN = 2;                      // blows in a row that he bears halfway through the map

    public XRBossCfg m_bossCfg = null!;
    public GunDesc m_nutGun = null!, m_bulbGun = null!, m_rocketGun = null!;
    public float m_leaveSpeed = 45f;                      // of his flight, in units per second

    private XRBossSkel m_bossSkel = null!;

    public XRBoss() => m_stateController = new(this)
    {
        [OrderState.INTRO] = new XRIntroState(this),
        [OrderState.IDLE] = new XRIdleState(this),
        [OrderState.NORMAL_ATTACK] = new XRAttackState(this),
        [OrderState.SHOOT_ATTACK] = new XRShootAttackState(this, XRBossSkel.State.Shoot2),
        [OrderState.LAZER_ATTACK] = new XRLazerAttackState(this, XRBossSkel.State.ShootLazer),
        [OrderState.TRANSFORM_ATTACK] = new XRTransformAttackState(this, XRBossSkel.State.TransformA2, XRBossSkel.State.TransformA1),
        [OrderState.ROCKET_ATTACK] = new XRRocketAttackState(this, XRBossSkel.State.ShootRocket),
        [OrderState.RUN] = new XRRunState(this),
        [OrderState.MOVE] = new XRMoveState(this),
        [OrderState.FOOT_ATK] = new XRFootAtkState(this, XRBossSkel.State.FootAtk),
        [OrderState.FINAL_IDLE] = new XRFinalIdleState(this),
        [OrderState.ANGRY] = new XRFinalAngryState(this),
        [OrderState.SHOOT_EYE] = new XRFinalShoot1AtkState(this),
        [OrderState.LAZER] = new XRLazerAttackState(this, XRBossSkel.State.LazeAtk),
        [OrderState.SHOOT_SHOULDER] = new XRShootAttackState(this, XRBossSkel.State.ShootAtkShoulder),
        [OrderState.ROCKET] = new XRRocketAttackState(this, XRBossSkel.State.RocketAtk),
        [OrderState.TRANSFORM] = new XRTransformAttackState(this, XRBossSkel.State.TransformB2, XRBossSkel.State.TransformB1),
        [OrderState.DEATH] = new XRFinalDeath(this),
        [OrderState.FINAL_MOVE] = new XRFinalMove(this),
        [OrderState.FINAL_FOOT_ATK] = new XRFootAtkState(this, XRBossSkel.State.FinalFootAtk),
    };

    /// <summary>He stands on his feet.</summary>
    public bool IsFinalForm { get; private set; }

    public override bool IsAttacking() => CurrentState is
        OrderState.INTRO or OrderState.TRANSFORM_ATTACK or OrderState.TRANSFORM or OrderState.LAZER or OrderState.ANGRY or OrderState.DEATH;

    /// <summary>He sits down where he stands: no blasts, no coins from the sky.</summary>
    protected override bool FallsQuietly => !m_isMidBoss;
    protected override int ChainLimit => m_isMidBoss ? MID_CHAIN : base.ChainLimit;

    protected override void OnCreated()
    {
        m_bossHealth = m_bossCfg.m_HP;
        m_bossSkel = (XRBossSkel)m_skelHanlder;
        base.OnCreated();
    }

    public override void SetDirection(int direction)
    {
        base.SetDirection(direction);
        m_bossSkel.SetDirection(direction);
    }

    public override void Attack(OrderState attack)
    {
        IsFinalForm = attack >= OrderState.FINAL_IDLE;
        base.Attack(attack);
    }

    protected override string Cry => "event:/gameplay/BossXrp/XrpHurt";
    protected override void BeginIntro() => m_stateController.ActiveFirstState(OrderState.INTRO);
    protected override void BeginFight() => m_stateController.ActiveFirstState(OrderState.IDLE);
    protected override void BeginDeath() => m_stateController.ActiveFirstState(m_isMidBoss ? OrderState.RUN : OrderState.DEATH);

    protected override void Think()
    {
        if (IsBeatenInChain && CurrentState is not (OrderState.TRANSFORM_ATTACK or OrderState.MOVE or OrderState.TRANSFORM or OrderState.FINAL_MOVE or OrderState.ANGRY))
        {
            m_stateController.ActiveFirstState(IsFinalForm ? OrderState.FINAL_FOOT_ATK : OrderState.FOOT_ATK);
        }
        m_stateController.OnUpdate();
    }

    /// <summary>Off to the right, on what is left of his wheels.</summary>
    protected override void Leave()
    {
        SetDirection(1);
        m_bossSkel.SetAnim(XRBossSkel.State.RunForm2, true);
        Object.Position += new Vector3(m_leaveSpeed * Delta, 0f, 0f);
    }

    /// <summary>Each attack that has ended, a stamp too, lets him stamp again.</summary>
    protected override void Rest()
    {
        m_isFootAtk = false;
        base.Rest();
    }
}
