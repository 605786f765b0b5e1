using StateMachine;

namespace Halvanes;

/// <summary>ASH, stoker of the Copperworks: the friend out of the pipe. He strikes and holds whoever stands near, coughs embers at the others, walks after them, and calls guests out of his furnace. Each guest that falls tires him too.</summary>
public sealed partial class ASHBoss : Keeper<ASHBoss.OrderState>
{
    public enum OrderState { PreIntro, Intro, Idle, Walk, Death, Shoot, Summon, Attack_1, Attack_2, Attack_Hold_1, Attack_Hold_2, Outro }

    public ASHBossCfg m_bossCfg = null!;
    public GunDesc m_emberGun = null!;
    public Template[] m_enemies = [];                        // his guests
    public SceneObject m_makerLeft = null!, m_makerRight = null!;    // where his walks end
    public SceneObject m_hand = null!;                       // his glove once more, before whom it holds
    public SceneObject m_warmth = null!;                     // the light of his furnace behind him: he is seen before any sky
    public EntityEffect m_footStepEffect = null!;

    private readonly List<Enemy> m_enemiesSummoned = [];     // alive when he last looked
    private ASHBossSkel m_skel = null!;
    private Bone m_glove = null!;
    private int m_currentSummonDead;                         // guests that he has paid for

    public ASHBoss() => m_stateController = new(this)
    {
        [OrderState.PreIntro] = new ASHPreIntro(this),
        [OrderState.Intro] = new ASHIntro(this),
        [OrderState.Idle] = new ASHIdle(this),
        [OrderState.Walk] = new ASHWalk(this),
        [OrderState.Death] = new ASHDeath(this),
        [OrderState.Shoot] = new ASHShoot(this),
        [OrderState.Summon] = new ASHSummon(this),
        [OrderState.Attack_1] = new ASHAttack_1(this),
        [OrderState.Attack_2] = new ASHAttack_2(this),
        [OrderState.Attack_Hold_1] = new ASHAttack_Hold_1(this),
        [OrderState.Attack_Hold_2] = new ASHAttack_Hold_2(this),
        [OrderState.Outro] = new ASHOutro(this),
    };

    protected override bool HasOwnView => m_isMidBoss || !IsDead();

    public Vector3 MarkerLeftPos { get; private set; }
    public Vector3 MarkerRightPos { get; private set; }

    /// <summary>Guests that he has called.</summary>
    public int CurrentSummonCount { get; private set; }

    /// <summary>Health that he loses with each guest.</summary>
    public int HpLostPerEnemy => Math.Max(1, (int)(m_bossCfg.m_percentHPLost * m_bossHealth / m_bossCfg.m_totalEnemyCount));

    /// <summary>His belly is large.</summary>
    protected override float Chest => 1.6f;

    /// <summary>He is still rubbing his eyes.</summary>
    public override bool IsAttacking() => CurrentState is null or OrderState.Intro;

    protected override void OnCreated()
    {
        m_bossHealth = m_bossCfg.m_HP;
        m_skel = (ASHBossSkel)m_skelHanlder;
        base.OnCreated();
    }

    /// <summary>He sleeps on his feet until somebody comes.</summary>
    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        m_skelHanlder.Object.SetActive(true);
        m_skel.SetAnim(ASHBossSkel.EAnim.PreIntro, true);
        m_currentGameState = EGameState.Pause;
        m_glove = m_skel.FindBone("hand_L3");
        MarkerLeftPos = m_makerLeft.Position;
        MarkerRightPos = m_makerRight.Position;
    }

    public override void SetDirection(int direction)
    {
        base.SetDirection(direction);
        m_skel.SetDirection(direction);
    }

    /// <summary>He is large: one sees more of the arena.</summary>
    public override void OnFinishIntro()
    {
        base.OnFinishIntro();
        if (CameraFollow.I is not { } camera) return;
        camera.verticalOffset = 0.5f;
        camera.Fix43Screen();
    }

    /// <summary>In the fight his arena is all there, and the picture stands still while he holds somebody: nothing may draw it aside.</summary>
    protected override void HoldPicture(Level level)
    {
        if (IsDead()) base.HoldPicture(level);
    }

    public override void OnDead()
    {
        LetGo();
        m_warmth.SetActive(false);
        base.OnDead();
    }

    /// <summary>When all is over he stands still, until the hero comes back.</summary>
    protected override bool IsWaiting(Level level)
    {
        if (!level.IsFinshed()) return base.IsWaiting(level);
        LetGo();
        return true;
    }

    /// <summary>He takes nothing with him, and leaves nothing.</summary>
    public override void FinishWinMidBossTut() => Finish();

    public override void Attack(OrderState attack)
    {
        LetGo();
        m_velocity = default;
        base.Attack(attack);
    }

    /// <summary>From half his health on, while there is room for them.</summary>
    public bool IsCanSummon() => m_health.GetPercentage() < m_bossCfg.m_percentHPActiveSummon
        && GetOnScreenSummonEnemyCount() < m_bossCfg.m_maxSummonEnemyOnScreen && CurrentSummonCount < m_bossCfg.m_totalEnemyCount;

    /// <summary>Guests that are alive.</summary>
    public int GetOnScreenSummonEnemyCount()
    {
        ValidateSummonedEnemies();
        return m_enemiesSummoned.Count;
    }

    /// <summary>Each counts once, and only alive.</summary>
    public void AddSummonedEnemy(Enemy? enemy)
    {
        if (!enemy.Exists() || enemy.IsDeath() || m_enemiesSummoned.Contains(enemy)) return;
        CurrentSummonCount++;
        m_enemiesSummoned.Add(enemy);
    }

    /// <summary>Forgets who has fallen.</summary>
    public void ValidateSummonedEnemies()
    {
        for (int i = m_enemiesSummoned.Count - 1; i >= 0; i--)
            if (!m_enemiesSummoned[i].Exists() || m_enemiesSummoned[i].IsDeath()) m_enemiesSummoned.RemoveAt(i);
    }

    protected override string Cry => "event:/gameplay/BossDoge/DogeHurt";
    protected override void BeginIntro() => m_stateController.ActiveFirstState(OrderState.PreIntro);
    protected override void BeginFight() => m_stateController.ActiveFirstState(OrderState.Intro);
    protected override void BeginDeath() => m_stateController.ActiveFirstState(m_isMidBoss ? OrderState.Outro : OrderState.Death);

    protected override void Think()
    {
        m_stateController.OnUpdate();
        if (m_hand.IsActive) Carry();
        PayForGuests();
    }

    /// <summary>He is gone by then.</summary>
    protected override void Leave() { }

    private void PayForGuests()
    {
        int dead = CurrentSummonCount - GetOnScreenSummonEnemyCount();
        if (dead == m_currentSummonDead) return;
        int fallen = dead - m_currentSummonDead;
        m_currentSummonDead = dead;
        TakeDamage(fallen * HpLostPerEnemy);
    }

    /// <summary>Plays a clip, then rests.</summary>
    private void Begin(ASHBossSkel.EAnim clip, Action<ClipEvent>? onEvent = null, Action? completed = null)
    {
        m_stateController.SetNextState(OrderState.Idle);
        m_skel.SetAnimNoLoop(clip, completed ?? Rest, onEvent);
    }
}
