namespace Halvanes;

/// <summary>The hero's body. It runs, jumps, strikes and suffers; <see cref="PlayerSkel"/> is what one sees of it.</summary>
public partial class Player : PreSet
{
    private static readonly PerWorld<bool> s_immortal = new();

    public SceneObject m_centerPos = null!;
    public PlayerSkel m_skelHanlder = null!;
    public PlayerSkel[] m_characterSkels = [];    // one a character
    public PlayerEffectHandler m_effHandler = null!;
    public PlayerWeapons? m_weapons;
    public PlayerHelper? m_helper;
    public EntityEffect? m_skillReadyEffect;
    public SceneObject? m_powerMeter, m_powerFill;    // how full a charge is
    public SceneObject? m_attackTapObj;           // "strike to break free"
    public EntityEffect? m_effectRevive;
    public bool m_ingame = true;                  // false: he only shows his moves on a page

    public bool m_OnOuttro;        // he flies into the gate
    public bool m_fullSkill;       // every move is his for this run
    public bool m_isLockCamera;    // somebody else holds the camera's view

    private readonly BoxHelper m_boxHelper = new();
    private readonly List<Enemy> m_tracingList = [];    // who chases him
    private float m_timeSinceNoEnemyTrace;
    private BoxCollider m_collider = null!;
    private Bounds m_bounds;
    private Controller2D m_controller = null!;
    private PlayerInput? m_playerInput;
    private bool m_freeze, m_started;

    /// <summary>The hero of this level.</summary>
    public static Player? I { get => Only<Player>.One; private set => Only<Player>.One = value; }

    /// <summary>A switch on the settings page. No rule asks for it.</summary>
    public static bool m_immortal { get => s_immortal.Value; set => s_immortal.Value = value; }

    protected override void OnCreated()
    {
        if (m_ingame) I = this;
        base.OnCreated();
        ShowHold(false);
        foreach (PlayerSkel skel in m_characterSkels) skel.m_player = this;
        UpdateSkelGraphic();
    }

    public override void SetUp(bool editor)
    {
        base.SetUp(editor);
        m_skelHanlder ??= Object.GetBelow<PlayerSkel>()!;
    }

    protected override void OnFirstFrame() => OnStart();

    protected override void OnDestroyed()
    {
        if (I == this) I = null;    // a hero on a page never was it
    }

    /// <summary>Before his first step. Who needs him earlier calls it himself.</summary>
    public void OnStart()
    {
        if (m_started) return;
        m_started = true;
        m_collider = Object.Get<BoxCollider>()!;
        m_controller = Object.Get<Controller2D>()!;
        m_bounds = m_collider.Bounds;
        m_boxHelper.GetInfoFromBoxCollider2D(m_collider);
        m_skelHanlder.OnStart();
        CalculateJump();
        ResetMe();
        CreateSkills();
        ChangeDir(Entity.FaceDir.Right);
        if (m_helper.Exists()) m_helper.Object.SetParent(Object.Parent);    // it flies by itself
    }

    protected override void OnFrame()
    {
        if (m_freeze || m_OnOuttro || m_skelHanlder.m_skel.StandsStill) return;
        if (m_followTarget.Exists())
        {
            m_velocity = default;
            Object.Position = m_followTarget.Position + FollowTargetOffset;
            return;
        }
        if (State == PlayerSkel.State.FollowingTarget) UnFollowTarget(default);    // whoever held him is gone
        TickHold();
        OnUpdate();
        m_immortalTimer -= Delta;
        UpdateRevive();
        UpdateSkills();
    }

    /// <summary>The order matters: the mover reports what the skeleton answers to, and both decide about the next blow.</summary>
    private void OnUpdate()
    {
        CalculateVelocity();
        m_controller.Move(new Vector2(m_velocity.X, m_velocity.Y) * Delta, m_directionalInput, false);
        m_dashFloor = m_controller.collisions.MovedTiled;    // whatever carries him on makes the mover forget it
        if (m_controller.collisions.above || m_controller.collisions.below) m_velocity.Y = 0f;
        BounceOnSpring();
        Land();
        RememberFloor();
        m_isOnGround = m_controller.collisions.almostOnGround;
        m_skelHanlder.OnUpdate();
        if (m_invisibleTimer > 0f) m_invisibleTimer -= Delta;
        if (!m_death && (m_controller.collisions.hitTrap || m_controller.collisions.hitThoughTrap)) TakeTrapDamage(m_controller.collisions.m_trapDamage);
        CheckMarkers();
        m_bounds = m_collider.Bounds;
        m_timeSinceNoEnemyTrace = m_tracingList.Count == 0 ? m_timeSinceNoEnemyTrace + Delta : 0f;
        UpdateDoubleTap();
    }

    /// <summary>The level makes him its own when it starts.</summary>
    public void SetStatic()
    {
        I = this;
        m_playerInput = Object.Get<PlayerInput>();
        if (Level.I is not { } level) return;
        m_effHandler.Object.Clock = level.LevelClock;    // a pause stops all that flies about him, and his guns
        if (m_helper.Exists()) m_helper.Object.Clock = level.LevelClock;
        if (m_weapons.Exists()) m_weapons.Object.Clock = level.LevelClock;
        foreach (PlayerSkel skel in m_characterSkels)
            foreach (SceneObject part in skel.Object.Children) part.Clock = level.LevelClock;
    }

    /// <summary>Shows the skeleton of the character that the player has chosen.</summary>
    public void UpdateSkelGraphic()
    {
        if (m_characterSkels.Length > 0) m_skelHanlder = m_characterSkels[UserStorageHandler.Instance.GetPlayerData().m_currCharacter];
        foreach (PlayerSkel skel in m_characterSkels)
            if (skel != m_skelHanlder) skel.Object.SetActive(false);
        m_skelHanlder.m_player = this;
        m_skelHanlder.Object.SetActive(true);
        m_hideSlots = m_skelHanlder.m_hideSlots;
        Puppet puppet = m_skelHanlder.Object.Get<Puppet>()!;
        puppet.Posed -= UpdateComplete;
        puppet.Posed += UpdateComplete;
    }

    public Vector3 GetCurrentPos() => Object.Position;
    public BoxCollider GetCollider() => m_collider;
    public Bounds GetColliderBounds() => m_bounds;
    public BoxHelper GetBoxHelper() => m_boxHelper;
    public Controller2D GetController() => m_controller;
    public PlayerInput? GetInput() => m_playerInput;
    public void SetPlayerInput(PlayerInput? p) => m_playerInput = p;

    public bool CanAction() => m_skelHanlder.IsReady && !m_death && !m_skelHanlder.IsState(PlayerSkel.State.Revive);

    public void OnFreeze()
    {
        m_freeze = true;
        m_skelHanlder.m_skel.OnFreeze(0f);
    }

    public void OnUnFreeze()
    {
        m_freeze = false;
        m_skelHanlder.m_skel.OnUnFreeze();
    }

    /// <returns>True when it was not after him before.</returns>
    public bool AddEnemyTrace(Enemy e)
    {
        m_timeSinceNoEnemyTrace = 0f;
        if (m_tracingList.Contains(e)) return false;
        m_tracingList.Add(e);
        return true;
    }

    public bool RemoveEnemyTrace(Enemy e) => m_tracingList.Remove(e);
    public int GetEnemyTraceCount() => m_tracingList.Count;
    public bool IsNoEnemyTracing() => m_tracingList.Count == 0;
    public float GetTimeSinceNoEnemyTrace() => m_timeSinceNoEnemyTrace;

    private void UpdateHud() => Level.I?.UpdateHud(false);
}
