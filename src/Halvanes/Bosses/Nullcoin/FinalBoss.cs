using StateMachine;

namespace Halvanes;

/// <summary>Nullcoin, the last of them. He sits at a table of his own, lets it sink, and flies up with the fire below it.</summary>
public sealed partial class FinalBoss : Keeper<FinalBoss.OrderState>
{
    public enum OrderState
    {
        Intro, Idle, Death, WindAtk, BiteAtk, HandAtkL1, HandAtkL2, HandAtkL3, HandAtkR1, HandAtkR2, HandAtkR3, HandAtkCenter,
        Damaged, FireAtk, Fly, Shot1, Shot2, Summon = 18, ChangePlf, FireEruption = 21,
    }

    public enum EHealthPhase { Phase1, Phase2, Phase3 }

    private const float INTRO_VIEW = 30f, FLIGHT_VIEW = 32f;          // degrees more from bottom to top
    private const float FIGHT_HEIGHT = 2.6f, FLIGHT_HEIGHT = 5f;        // units from the hero to the middle of the picture

    public FinalBossCfg m_bossCfg = null!;
    public GunDesc m_fanGun = null!, m_ringGun = null!, m_popGun = null!, m_missileGun = null!, m_flyGun = null!;
    public Template m_keyLoggerEnemy = null!;
    public BoxCollider m_neckCollider = null!;                        // his maw, while his head is down
    public EntityEffect m_fireEffect = null!;                         // his breath
    public List<EntityEffect> m_fireEruption = [];                    // four columns
    public SceneObject m_fireMarks = null!;                           // where they will come
    public ShootWarning m_shootWarn = null!;                          // at the edge of the picture, where a missile will come
    public ShootEarly m_shootEarly = null!;                           // there, at the last moment
    public ObjectPool m_windPool = null!;

    private FinalBossSkel m_skel = null!;
    private int m_cUseSkill;                                          // attacks that he has chosen
    private int m_cFireAtk;                                           // breaths so far
    private float m_firePercent = 0.6f;                               // of his health, at which he breathes next
    private bool m_isChangePlf;                                       // the new floor is due

    public FinalBoss() => m_stateController = new(this)
    {
        [OrderState.Intro] = new FinalBStateIntro(this),
        [OrderState.Idle] = new FinalBStateIdle(this),
        [OrderState.Death] = new FinalBStateDeath(this),
        [OrderState.WindAtk] = new FinalBStateWindAtk(this),
        [OrderState.BiteAtk] = new FinalBStateBiteAtk(this),
        [OrderState.HandAtkL1] = new FinalBStateHandAtk(this, 0),
        [OrderState.HandAtkL2] = new FinalBStateHandAtk(this, 1),
        [OrderState.HandAtkL3] = new FinalBStateHandAtk(this, 2),
        [OrderState.HandAtkR1] = new FinalBStateHandAtk(this, 3),
        [OrderState.HandAtkR2] = new FinalBStateHandAtk(this, 4),
        [OrderState.HandAtkR3] = new FinalBStateHandAtk(this, 5),
        [OrderState.HandAtkCenter] = new FinalBStateHandCenterAtk(this),
        [OrderState.Damaged] = new FinalBStateDamage(this),
        [OrderState.FireAtk] = new FinalBStateFireAtk(this),
        [OrderState.Fly] = new FinalBStateFly(this),
        [OrderState.Shot1] = new FinalBStateShot(this),
        [OrderState.Shot2] = new FinalBStateShot2(this),
        [OrderState.Summon] = new FinalBStateSummon(this),
        [OrderState.ChangePlf] = new FinalBStateChangePlf(this),
        [OrderState.FireEruption] = new FinalBStateFireEruption(this),
    };

    protected override bool HasOwnView => true;

    /// <summary>It only goes forward.</summary>
    public EHealthPhase HealthPhase { get; private set; }

    /// <summary>He sits behind the table: one fights before him, from side to side.</summary>
    protected override float Chest => 0f;

    /// <summary>Nobody hurts him before he has risen from his chair.</summary>
    public override bool IsAttacking() => CurrentState is null or OrderState.Intro;

    protected override void OnCreated()
    {
        m_bossHealth = m_bossCfg.m_HP;
        m_skel = (FinalBossSkel)m_skelHanlder;
        base.OnCreated();
    }

    /// <summary>He has been waiting, and everybody sees it.</summary>
    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        m_neckCollider.Object.SetActive(false);
        m_skelHanlder.Object.SetActive(true);
        m_skel.SetAnim(FinalBossSkel.EAnim.IntroLoop, true);
    }

    public override void OnStartIntro()
    {
        MusicManager.Instance.SwitchMusic("event:/gameplay/MusicFinal/MusicBossBlackHatPhase4");
        EnableConveyor(false);
        EnableConveyorAnim(false);
        ActiveMassTrap(false);
        EnabelCC(false);
        CameraFollow.I?.SetExtraFieldOfView(INTRO_VIEW);
        CloseArena();
        base.OnStartIntro();
    }

    public override void OnFinishIntro()
    {
        base.OnFinishIntro();
        ShowArena();
    }

    public override void OnDead()
    {
        ActiveMassTrap(false);
        m_fireTrap.Object.SetActive(false);    // nobody burns after he has won
        m_dummyPlf.IsUpdate = false;
        base.OnDead();
    }

    /// <summary>He leaves no coin: his was blank.</summary>
    public override void FinishWinBossTut() => Finish();

    protected override string Cry => "event:/gameplay/BossNullcoin/NullcoinHurt";
    protected override void BeginIntro() => m_stateController.ActiveFirstState(OrderState.Intro);
    protected override void BeginFight() => m_stateController.ActiveFirstState(OrderState.Idle);
    protected override void BeginDeath() => m_stateController.ActiveFirstState(OrderState.Death);
    protected override void Leave() { }

    /// <summary>He stays where he is, whatever becomes of the floor.</summary>
    protected override void Move() { }

    /// <summary>Plays a clip, then rests.</summary>
    private void Begin(FinalBossSkel.EAnim clip, Action<ClipEvent>? onEvent = null, Action? completed = null)
    {
        m_stateController.SetNextState(OrderState.Idle);
        m_skel.SetAnimNoLoop(clip, completed ?? Rest, onEvent);
    }
}
