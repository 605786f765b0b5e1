using StateMachine;

namespace Halvanes;

/// <summary>Warden Ethereum, keeper of the first map. He gallops up, stops at a distance and punishes; walls and third blows make him angry.</summary>
public sealed partial class Boss : Keeper<Boss.OrderState>
{
    public enum OrderState { IDLE, LAZER_ATTACK, TRANSFORM_ATTACK, CHASE, INTRO, BULLET_ATTACK, BOOMERANG_ATTACK, DEATH, FOOT_ATTACK }

    private const float GRAZE = 0.35f;       // units
    private const string SHOOT = "shoot";    // the event of his clips

    public BossCfg m_bossCfg = null!;
    public GunDesc m_shootGun = null!;
    public float m_speed = 14f;              // of his gallop, in units per second
    public float m_leaveSpeed = 30f;         // of his flight

    private BossSkel m_bossSkel = null!;
    private bool m_isTransformed;            // this wall has made him charge already

    public Boss() => m_stateController = new(this)
    {
        [OrderState.IDLE] = new Idle(this),
        [OrderState.LAZER_ATTACK] = new LazerAttack(this),
        [OrderState.TRANSFORM_ATTACK] = new TransformAttack(this),
        [OrderState.CHASE] = new Chase(this),
        [OrderState.INTRO] = new Intro(this),
        [OrderState.BULLET_ATTACK] = new BulletAttack(this),
        [OrderState.BOOMERANG_ATTACK] = new BoomerangAttack(this),
        [OrderState.DEATH] = new Death(this),
        [OrderState.FOOT_ATTACK] = new FootAttack(this),
    };

    public override int TouchDamage => m_bossCfg.m_transformAtkDamage;

    /// <summary>Who only grazes the spinning coin is lucky.</summary>
    public override bool CheckCollision(Bounds bounds) => base.CheckCollision(IsAttacking() ? bounds.Grown(-GRAZE) : bounds);

    public override bool IsAttacking() => m_stateController.Is(OrderState.TRANSFORM_ATTACK);

    protected override void OnCreated()
    {
        m_bossHealth = m_bossCfg.m_HP;
        m_bossSkel = (BossSkel)m_skelHanlder;
        base.OnCreated();
    }

    public override void SetDirection(int direction)
    {
        base.SetDirection(direction);
        m_bossSkel.SetDirection(direction);
    }

    public override void OnDead()
    {
        base.OnDead();
        SoundManager.PlaySoundEvent("event:/gameplay/BossEthereum/EthereumDie");
    }

    protected override string Cry => "event:/gameplay/BossEthereum/EthereumHurt";
    protected override void BeginIntro() => m_stateController.ActiveFirstState(OrderState.INTRO);
    protected override void BeginFight() => m_stateController.ActiveFirstState(OrderState.IDLE);
    protected override void BeginDeath() => m_stateController.ActiveFirstState(OrderState.DEATH);

    protected override void Think()
    {
        if (m_controller.m_collisionInfo is { left: true } or { right: true } && !m_isTransformed && Phase != BossPhase.Meets)
        {
            m_isTransformed = true;
            m_stateController.ActiveFirstState(OrderState.TRANSFORM_ATTACK);
        }
        if (IsBeatenInChain)
        {
            m_isFootAtk = true;
            m_isTransformed = false;
            m_stateController.ActiveFirstState(OrderState.FOOT_ATTACK);
        }
        m_stateController.OnUpdate();
    }

    /// <summary>He rolls off to the right, and no wall stops him.</summary>
    protected override void Leave()
    {
        SetDirection(1);
        Object.Position += new Vector3(m_leaveSpeed * Delta, 0f, 0f);
    }

    /// <summary>Each attack that has ended, a stamp too, lets him stamp again.</summary>
    protected override void Rest()
    {
        m_isFootAtk = false;
        base.Rest();
    }
}
