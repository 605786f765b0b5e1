using StateMachine;

namespace Halvanes;

/// <summary>Guard Doge, keeper of the third map. His chain broke years ago and he still keeps to its end: he never walks, he bites, shoots and digs.</summary>
public sealed partial class DogeBoss : Keeper<DogeBoss.OrderState>
{
    public enum OrderState { Intro, Idle, Bite, BiteClose, Shoot, Shoot2, Shoot3, ShootFire, MakeEnemy, Run, Death }

    private const float PUSH = -30f;                      // units per second, away from him
    private const float FACE = 0.5f;                      // how far his face lies between its hinge and his teeth
    private const float SKIN = 0.35f;                     // units that one may reach into him before it hurts

    public DogeBossCfg m_bossCfg = null!;
    public GunDesc m_missilGun = null!, m_rocketDesc = null!, m_machineDesc = null!, m_rocketGun = null!;
    public Template m_childDog = null!, m_childBug = null!;
    public BoxCollider m_dameCollider = null!;            // his face, wherever it is just now
    public EntityEffect m_fireEffect = null!;
    public float m_leaveSpeed = 30f;                      // of his flight, in units per second

    private DogeBossSkel m_skel = null!;
    private Bone m_head = null!, m_mouth = null!;
    private int m_kindOfState;                            // attacks that he has chosen, when met first

    public DogeBoss() => m_stateController = new(this)
    {
        [OrderState.Intro] = new DGIntro(this),
        [OrderState.Idle] = new DGIdle(this),
        [OrderState.Bite] = new DGBite(this),
        [OrderState.BiteClose] = new DGBiteClose(this),
        [OrderState.Shoot] = new DGShoot(this),
        [OrderState.Shoot2] = new DGShoot2(this),
        [OrderState.Shoot3] = new DGShoot3(this),
        [OrderState.ShootFire] = new DGShootFire(this),
        [OrderState.MakeEnemy] = new DGMakeEnemy(this),
        [OrderState.Run] = new DGRun(this),
        [OrderState.Death] = new DGDeath(this),
    };

    /// <summary>Nobody hurts him before he has got up.</summary>
    public override bool IsAttacking() => CurrentState is null or OrderState.Intro;

    /// <summary>The rest of him lies to the right.</summary>
    protected override (float Left, float Right) Room => (3f, 6.5f);

    protected override void OnCreated()
    {
        m_bossHealth = m_bossCfg.m_HP;
        m_skel = (DogeBossSkel)m_skelHanlder;
        base.OnCreated();
    }

    /// <summary>He lies there and snores until somebody comes.</summary>
    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        m_skelHanlder.Object.SetActive(true);
        m_skel.SetAnim(DogeBossSkel.EAnim.IntroLoop, true);
        m_currentGameState = EGameState.Pause;
        m_head = m_skel.FindBone("head");
        m_mouth = m_skel.FindBone("mouth");
    }

    protected override string Cry => "event:/gameplay/BossDoge/DogeHurt";
    protected override void BeginIntro() => m_stateController.ActiveFirstState(OrderState.Intro);
    protected override void BeginFight() => m_stateController.ActiveFirstState(OrderState.Idle);
    protected override void BeginDeath() => m_stateController.ActiveFirstState(m_isMidBoss ? OrderState.Run : OrderState.Death);

    protected override void Think()
    {
        m_dameCollider.Object.Position = Vector3.Lerp(m_head.Position, m_mouth.Position, FACE);
        m_stateController.OnUpdate();
        bool strikes = Hero.m_skelHanlder.IsGroundAttacking() && Hero.Object.Position.X < Object.Position.X;
        if (!strikes && IsTouched() && Hurt(m_bossCfg.m_nearby, -1f)) Hero.SetImpulse(new Vector3(PUSH, 0f, 0f));
    }

    /// <summary>He turns tail and gallops off.</summary>
    protected override void Leave()
    {
        m_skel.SetAnim(DogeBossSkel.EAnim.Move, true);
        Object.Position += new Vector3(m_leaveSpeed * Delta, 0f, 0f);
    }

    /// <summary>Nobody gets past him. While he bites, only his teeth count.</summary>
    private bool IsTouched() => !m_stateController.Is(OrderState.Bite) && !m_stateController.Is(OrderState.BiteClose)
        && (Hero.Object.Position.X > Object.Position.X || Hero.GetColliderBounds().Touches(m_dameCollider.Bounds.Grown(-SKIN)));
}
