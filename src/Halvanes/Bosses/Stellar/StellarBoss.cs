using StateMachine;

namespace Halvanes;

/// <summary>Operator Stellar, keeper of the fourth map. He has waited for a call since the first day, and stays where the line is.</summary>
public sealed partial class StellarBoss : Keeper<StellarBoss.OrderState>
{
    public enum OrderState { Intro, Idle, Attack, Attack2, Attack3, Attack4, Attack5, Shoot, Shoot2, Skill, Skill2, Rivive, Death }

    private const float LEGS = 1.6f;        // units before his place at which one stands against his legs

    public StellarBossCfg m_bossCfg = null!;
    public GunDesc m_missileGun = null!, m_bulletGun = null!;
    public float m_leaveSpeed = 30f;        // of the line that pulls him up, in units per second

    private StellarBossSkel m_skel = null!;

    public StellarBoss() => m_stateController = new(this)
    {
        Reenters = false,
        [OrderState.Intro] = new STLIntro(this),
        [OrderState.Idle] = new STLIdle(this),
        [OrderState.Attack] = new STLAttack(this),
        [OrderState.Attack2] = new STLAttack2(this),
        [OrderState.Attack3] = new STLAttack3(this),
        [OrderState.Attack4] = new STLAttack4(this),
        [OrderState.Attack5] = new STLAttack5(this),
        [OrderState.Shoot] = new STLShoot(this),
        [OrderState.Shoot2] = new STLShoot2(this),
        [OrderState.Skill] = new STLSkill(this),
        [OrderState.Skill2] = new STLSkill2(this),
        [OrderState.Rivive] = new STLRevive(this),
        [OrderState.Death] = new STLDeath(this),
    };

    /// <summary>Nobody hurts him before he has unfolded.</summary>
    public override bool IsAttacking() => CurrentState is null or OrderState.Intro;

    protected override void OnCreated()
    {
        m_bossHealth = m_bossCfg.m_HP;
        m_skel = (StellarBossSkel)m_skelHanlder;
        base.OnCreated();
    }

    /// <summary>He sits there, folded up, until somebody comes.</summary>
    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        m_skelHanlder.Object.SetActive(true);
        m_skel.SetAnim(StellarBossSkel.EAnim.Intro, false);
    }

    protected override string Cry => "event:/gameplay/BossStellar/StellarHurt";
    protected override void BeginIntro() => m_stateController.ActiveFirstState(OrderState.Intro);
    protected override void BeginFight() => m_stateController.ActiveFirstState(OrderState.Idle);
    protected override void BeginDeath() => m_stateController.ActiveFirstState(m_isMidBoss ? OrderState.Rivive : OrderState.Death);

    /// <summary>Nobody gets past him.</summary>
    protected override void Think()
    {
        m_stateController.OnUpdate();
        Vector3 place = Hero.Object.Position;
        Hero.Object.Position = place with { X = MathF.Min(place.X, Object.Position.X - LEGS) };
    }

    /// <summary>Somebody has called. The line pulls him up.</summary>
    protected override void Leave()
    {
        m_velocity = Vector2.Zero;
        Object.Position += new Vector3(0f, m_leaveSpeed * Delta, 0f);
    }
}
