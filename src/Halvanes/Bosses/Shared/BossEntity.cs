namespace Halvanes;

/// <summary>Base of every boss. It takes him from the meeting through the fight to his end; what he does in between are his states.</summary>
public abstract partial class BossEntity : Component, IVictim
{
    public enum EGameState { Pause = 0, Play = 1 }

    private const float HURT_CRY = 0.4f;                                // how often a blow makes him cry out

    private static readonly Vector3 TEXT_HEIGHT = new(0f, 1.5f, 0f), COIN_HEIGHT = new(0f, 5f, 0f);
    private static readonly Colour RED = new(0xFF, 0x00, 0x00);

    public BossType m_bossType = BossType.Invalid;
    public bool m_isMidBoss;                                            // he is met halfway through the map, and flees
    public BossSkelEntity m_skelHanlder = null!;
    public int m_bossHealth = 100;
    public float m_gravity = -30f;                                      // units per second, each second
    public float m_timeFinish = 2f;                                     // seconds that he needs to flee
    public BossDeadEffect? m_bossDeadEffect;
    public Sprite? m_coinBossSpr;                                       // the coin that he leaves
    public Sprite? m_barMark;                                           // what his eye wears beside his health

    public readonly EntityStat m_health = new();
    public bool m_isStartIntro;                                         // the hero stands before him; until then he waits unseen
    public bool m_isFinishDeathAnim;                                    // all is said and done: the road may go on
    public int m_platformIndex;
    public float m_damageTimer;                                         // seconds left in which he shows that he was hit
    public bool m_isFootAtk = true;                                     // no new stamp may begin
    public Vector2 m_velocity;                                          // units per second
    public int m_direction = -1;                                        // where he looks and moves: -1 left, 1 right, 0 nowhere
    public EGameState m_currentGameState = EGameState.Play;

    protected BossController2D m_controller = null!;

    private readonly List<BoxCollider> m_found = [];
    private BoxCollider[] m_colliderList = [];
    private BoxCollider? m_flesh;                                       // his "Flesh": what else of his drawing can be hit. Its touch does nothing
    private EnemyOverrideSettings? m_overrideSettings;
    private TutorialSpeech? m_meetBossTut, m_winBossTut;
    private TUTScene? m_meetBossTutScene, m_winBossTutScene;
    private float m_heroX;                                              // a step ago

    /// <summary>How far his fight is. His own fields and the level's hold a part of it each: whoever needs more than one of them asks here.</summary>
    public BossPhase Phase =>
        !m_isStartIntro || Level.I is not { } level ? BossPhase.Waits
        : level.IsMeetBoss() ? BossPhase.Meets
        : !IsDead() ? BossPhase.Fights
        : !m_isFinishDeathAnim ? BossPhase.Falls
        : BossPhase.Over;

    /// <summary>What his body does to whoever touches it while he attacks.</summary>
    public virtual int TouchDamage => 0;

    protected Player Hero => Level.I!.m_player;

    // What each boss answers for himself.

    /// <summary>The hero has come: his own entrance. When its clip has ended, it calls <see cref="ShowMeetBossTut"/>.</summary>
    protected abstract void BeginIntro();
    protected abstract void BeginFight();

    /// <summary>He falls, or gives up. When its clip has ended, it calls <see cref="ShowWinBossTut"/>.</summary>
    protected abstract void BeginDeath();

    /// <summary>His state's turn: one step of the fight.</summary>
    protected abstract void Think();

    /// <summary>One step of his flight out of the picture.</summary>
    protected abstract void Leave();

    /// <summary>His voice when a blow has hurt him.</summary>
    protected abstract string Cry { get; }

    /// <summary>While he attacks so, blows do nothing to him, and his touch hurts.</summary>
    public virtual bool IsAttacking() => false;

    /// <summary>Units before his middle at which a blow's own step ends.</summary>
    protected virtual float Chest => 1.3f;

    /// <summary>Units to his left and right that belong into the picture.</summary>
    protected virtual (float Left, float Right) Room => (3.6f, 3.6f);

    /// <summary>How fast the time passes that he needs to flee.</summary>
    protected virtual float LeavePace => 1f;

    /// <summary>His end is no show: no slow motion, no blasts, no shower of coins.</summary>
    protected virtual bool FallsQuietly => false;

    protected override void OnCreated()
    {
        m_bossDeadEffect ??= Object.Get<BossDeadEffect>();
        m_overrideSettings = Object.Get<EnemyOverrideSettings>();
        m_health.Init(0f, m_bossHealth, m_bossHealth);
        m_controller = Object.Get<BossController2D>()!;
        Object.GetAllBelow(m_found);
        m_colliderList = [.. m_found.FindAll(static box => box.Object.IsActive)];
        m_flesh = Object.GetBelow<BoxCollider>("Flesh");
    }

    protected override void OnFirstFrame()
    {
        SetTutWinBoss();
        m_skelHanlder.OnStart();
        m_skelHanlder.Object.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (Level.I is not { } level) return;
        if (Phase is not (BossPhase.Waits or BossPhase.Meets)) HoldPicture(level);
        if (IsWaiting(level))
        {
            OnGamePause();
            return;
        }
        OnGamePlay();
        TutorialManager tutorial = TutorialManager.Instance;
        if (Phase == BossPhase.Meets)
        {
            if (tutorial.m_isFinish) OnFinishIntro();
            else if (!tutorial.m_isShow) OnStartIntro();
        }
        if (IsDead()) ProgressWin(tutorial);
        else
        {
            Think();
            StopBlows();
        }
        Move();
        ShowHit();
    }

    /// <summary>He neither moves nor thinks: in a pause, before anybody has come, and when all is said.</summary>
    protected virtual bool IsWaiting(Level level) => level.m_paused || Phase is BossPhase.Waits or BossPhase.Over;

    public BossType GetBossType() => m_bossType;
    public bool IsDead() => m_health.IsReachMin();
    public bool isInvisible() => m_damageTimer > 0f;
    public bool IsFootAtk() => m_isFootAtk;
    public void SetFootAtk(bool isFootAtk) => m_isFootAtk = isFootAtk;
    public bool IsSecretArea() => m_overrideSettings is { IsSecretArea: true };
    public bool HaveTUTWin() => m_winBossTut is not null || m_winBossTutScene is not null;
    public bool HaveTUTMeet() => m_meetBossTut is not null || m_meetBossTutScene is not null;

    /// <summary>The hero stands before him.</summary>
    public void MeetHero(TutorialSpeech? speech, TUTScene? scene)
    {
        m_meetBossTut = speech;
        m_meetBossTutScene = scene;
        m_isStartIntro = true;
    }

    public virtual void OnStartIntro()
    {
        m_skelHanlder.Object.SetActive(true);
        ShowBoth();
        TutorialManager.Instance.m_isShow = true;
        SetDirection();
        BeginIntro();
    }

    public virtual void OnFinishIntro()
    {
        Level level = Level.I!;
        CameraFollow.I?.SetTargetOffset(default);
        level.ShowBossBar(this);
        level.SetEnableHud(true);
        level.SetMeetBoss(false);
        level.m_player.m_skelHanlder.IsReady = true;
        TutorialManager.Instance.m_isFinish = false;
        m_isFootAtk = false;
        BeginFight();
    }

    /// <returns>True when he is beaten.</returns>
    public virtual bool TakeDamage(int damage)
    {
        if (IsDead()) return true;
        if (World.Dice.Float(0f, 1f) <= HURT_CRY) SoundManager.PlaySoundEvent(Cry);
        m_health.Minus(damage);
        Level.I?.m_bossHealthUI?.UpdateHealtBar(m_health);
        if (TextPopupHandler.I is { } texts) texts.ShowText(Object.Position + TEXT_HEIGHT, texts.Loss(damage), RED);
        m_damageTimer = 1f;
        m_skelHanlder.m_skel.Flash();
        if (IsDead()) OnDead();
        return IsDead();
    }

    public void OnGamePause()
    {
        if (m_currentGameState == EGameState.Pause) return;
        m_currentGameState = EGameState.Pause;
        m_skelHanlder.OnGamePause();
    }

    public void OnGamePlay()
    {
        if (m_currentGameState == EGameState.Play) return;
        m_currentGameState = EGameState.Play;
        m_skelHanlder.OnGamePlay();
    }

    public void ShowMeetBossTut() => Say(m_meetBossTut, m_meetBossTutScene);

    public void DisableAllCollider()
    {
        foreach (BoxCollider box in m_colliderList) box.Enabled = false;
    }

    /// <summary>He falls, and walls stop him.</summary>
    protected virtual void Move()
    {
        if (m_velocity.Y > 0f ? m_controller.m_collisionInfo.above : m_controller.m_collisionInfo.below) m_velocity.Y = 0f;    // who takes off still stands
        m_velocity.Y += m_gravity * Delta;
        m_controller.Move(m_velocity * Delta);
    }

    /// <summary>He and the hero are in the picture.</summary>
    private void ShowBoth() => CameraFollow.I?.SetTargetOffset(new Vector3((Object.Position.X - Hero.Object.Position.X) * 0.5f, 0f, 0f));

    /// <summary>Whoever has nothing to say has finished.</summary>
    private void Say(TutorialSpeech? speech, TUTScene? scene)
    {
        TutorialManager tutorial = TutorialManager.Instance;
        if (scene is not null) tutorial.ShowImageStory(scene);
        else if (speech is { m_listSpeeches.Count: > 0 }) StartRoutine(tutorial.TutorialSpeech(speech.m_listSpeeches, 0f));
        else tutorial.Finish();
    }

    /// <summary>Blows carry the hero forward, but not through him. A dash does: it is a way out.</summary>
    private void StopBlows()
    {
        Player hero = Hero;
        Vector3 place = hero.Object.Position;
        float ahead = hero.GetDirection(), way = (Object.Position.X - place.X) * ahead;
        if (way > 0f && way < Chest && (place.X - m_heroX) * ahead > 0f && hero.m_skelHanlder.IsGroundAttacking()) hero.Object.Position = place with { X = m_heroX };
        m_heroX = hero.Object.Position.X;
    }

    private void ShowHit()
    {
        const float FADE = 6f;    // red at the blow, and soon himself again: one must see what he is up to
        const float MOST = 0.7f;  // his face is never lost in it
        if (m_damageTimer <= 0f) return;
        m_damageTimer -= Delta;
        SkelHelper look = m_skelHanlder.m_skel;
        float share = look.Flashes ? 0f : MOST * MathF.Pow(MathF.Max(m_damageTimer, 0f), FADE);
        look.SetColor(look.GetOrgColor().Towards(RED, share) with { A = look.GetSkel().Colour.A });    // he may be fading
    }
}
