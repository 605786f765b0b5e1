namespace Halvanes;

/// <summary>An enemy's body: moves, suffers and dies. What it wants is up to its kind. The level steps it, not the engine.</summary>
public partial class Enemy : PreSet
{
    private const float INVISIBLE_TIME = 1f;       // seconds after a hit
    private const float TRAP_TIME = 1.5f;
    private const float JUMP_BOOST = 1.05f;
    private const int THROUGH_TRAP_DAMAGE = 5;
    private const float SHALLOW = 3.4f;            // units down to a floor there: a pit is deeper
    private const float HALF = 0.6f;               // units from its middle to its side, about
    private const float SLIDE = 5f;                // units a second off an edge, when it is beaten
    private const float ROOM = 5f;                 // units between the hero and whoever comes out beside him

    /// <summary>Units that it leaves to the edge of the picture, so that the hero can get behind it.</summary>
    protected const float ROOM_BEHIND = 2f;

    public EnemySkel m_skelHanlder = null!;
    public EnemyHealthBar? m_enemyHealthBar;
    public float m_maxJumpHeight = 4f;             // units
    public float m_timeToJumpApex = 0.4f;          // seconds
    public string m_exEnemy = "";                  // the blast in which it ends at a touch
    public bool m_immortalEnemy;
    public bool m_holdWhenAttack;                  // its attack grabs
    public int m_holdAttackDamage = 1;
    public Vector2 m_impulseVelRange = new(10f, 20f);    // units per second that a hit pushes it
    public bool m_isCrossPlatform;                 // lives on outside its segment

    public readonly BoxHelper m_boxHelper = new();
    public readonly DeathBy m_deathBy = new();
    public int m_originPlatform;

    protected EnemyCfgRandom m_cfg = null!;
    protected EnemyOverrideSettings? m_overrideSettings;
    protected Controller2D m_controller = null!;
    protected Vector3 m_velocity;
    protected Vector2 m_directionalInput;          // x: part of the hero's speed, signed
    protected float m_impulseVel, m_gravity, m_maxJumpVelocity;
    protected float m_invisibleTimer = -1f;
    protected bool m_isRange, m_shouldRewardCoin = true, m_isEnemyFly, m_hidden;
    protected PlayerSkel.DamageType m_currentDamageType = PlayerSkel.DamageType.Normal;

    private BoxCollider m_collider = null!;
    private Vector3 m_orgPos;
    private float m_lastX;                         // before its last step
    private SceneObject? m_owned;                  // who called it
    private bool m_awaked, m_actived, m_death, m_isOnGround, m_forceTrace, m_waveForceTrace;
    private bool m_bigEnemy, m_isSecretEmeny, m_dontNeedToKill;

    /// <summary>How fast their clock goes: 1, or less while the hero slows time.</summary>
    public static float ENEMY_TIME_SCALE_FACTOR => Level.I?.EnemyClock.Scale ?? 1f;

    /// <summary>Seconds of this step for what goes on as fast while the hero slows its time.</summary>
    protected float LevelDelta => Level.I?.LevelClock.Delta ?? Delta;

    public EnemyCfg Desc => m_skelHanlder.m_desc;
    public int HoldAttackDamage => m_holdAttackDamage;
    public Vector3 Vel => m_velocity;
    public bool IsForceTrace { set => m_forceTrace = value; }

    /// <summary>Leaves coins whatever has killed it.</summary>
    public virtual bool AlwaysPays => false;

    /// <summary>Comes in by its own means when its segment shows it.</summary>
    public virtual bool ActivatesItself => false;

    protected override void OnCreated() => OnAwake();
    protected override void OnFirstFrame() => OnStart();

    /// <summary>Its segment runs it early, so that hidden ones are known.</summary>
    public virtual void OnAwake()
    {
        if (m_awaked) return;
        m_awaked = true;
        SetUp(false);
        m_collider = Object.Get<BoxCollider>()!;
        m_boxHelper.GetInfoFromBoxCollider2D(m_collider);
        m_controller = Object.Get<Controller2D>()!;
        m_orgPos = Object.Position;
        m_orgScale = Object.LocalScale;
        m_cfg = new EnemyCfgRandom(Desc, World.Dice);
        m_bigEnemy = Desc.SECRET;
        m_isRange = Desc.m_isRange;
        m_overrideSettings = Object.Get<EnemyOverrideSettings>();
        m_actived = m_overrideSettings?.IsHeldBack != true;
        m_dontNeedToKill = m_overrideSettings?.DONT_NEED_TO_KILL == true;
        m_isSecretEmeny = m_overrideSettings?.IsSecretArea == true;
        UpdateTUTShown();
        ResetMe();
    }

    public override void SetUp(bool editor)
    {
        base.SetUp(editor);
        m_skelHanlder ??= Object.GetBelow<EnemySkel>()!;
        m_enemyHealthBar ??= Object.GetBelow<EnemyHealthBar>();
    }

    public virtual void OnStart()
    {
        m_gravity = -2f * m_maxJumpHeight / (m_timeToJumpApex * m_timeToJumpApex);
        m_maxJumpVelocity = MathF.Abs(m_gravity) * m_timeToJumpApex;
        m_enemyHealthBar?.SetupScale();
        m_enemyHealthBar?.Hide();
    }

    public virtual void ResetMe()
    {
        m_skelHanlder.SetOwned(this);
        m_skelHanlder.OnValidate();
        m_invisibleTimer = -1f;
        m_death = false;
        m_skelHanlder.m_health.Init(0f, Desc.m_health, Desc.m_health);
        m_skelHanlder.Intro();
        m_impulseVel = 0f;
        ResetHealthBar();
        m_deathBy.ResetMe();
        m_waveForceTrace = false;
    }

    private void ResetHealthBar()
    {
        if (m_enemyHealthBar is not { } bar) return;
        bar.SetOwned(this);
        bar.Object.LocalPosition = new Vector3(0f, Desc.ENEMY_HEALTH_OFFSET, 0f);
        bar.Object.LocalScale = new Vector2(Desc.ENEMY_HEALTH_SCALE);
        if (m_immortalEnemy) bar.Hide();
    }

    /// <summary>Who would come out right beside the hero, or at his back, comes a few steps away: on that side, else on the other one.</summary>
    public void KeepAwayFrom(float hero)
    {
        Vector3 place = Object.Position;
        if (MathF.Abs(place.X - hero) >= ROOM) return;
        float side = place.X < hero ? -ROOM : ROOM;
        if (HasRoom(hero + side)) Object.Position = place with { X = hero + side };
        else if (HasRoom(hero - side)) Object.Position = place with { X = hero - side };

        bool HasRoom(float x) => HasFloor(x - HALF) && HasFloor(x + HALF);    // neither in a wall nor on an edge

        bool HasFloor(float x) =>
            World.Physics.Ray(new Vector2(x, place.Y + 0.5f), -Vector2.UnitY, SHALLOW, m_controller.m_collisionMask, out RayHit hit)
            && hit.Distance > 0f && hit.Box.Object.Get<Trap>() is null;
    }

    /// <summary>The level's call, once a step. Kinds that think override it.</summary>
    public virtual void OnUpdate()
    {
        CalculateVelocity();
        MoveBody();
        m_skelHanlder.OnUpdate();
        m_invisibleTimer -= Delta;
        SufferTraps(m_controller.collisions.m_trapDamage);
        CheckMarkers();
    }

    /// <summary>False while it is swallowed, or somebody's dummy.</summary>
    public virtual bool OnPreOnUpdate()
    {
        if (m_useForCombo)
        {
            m_directionalInput.X = 0f;
            UpdateRoot();
            UpdatePreviewCombo();
            return false;
        }
        return !m_blackHole;
    }

    /// <summary>As OnUpdate, for kinds that leave their own thoughts out of it.</summary>
    public void UpdateRoot()
    {
        CalculateVelocity();
        MoveBody();
        m_skelHanlder.OnUpdate();
        m_invisibleTimer -= Delta;
        SufferTraps(THROUGH_TRAP_DAMAGE);
        CheckMarkers();
    }

    public virtual Player? GetPlayer() => IStage.I?.Hero ?? Player.I;

    public bool IsDeath() => m_death;
    public bool IsActived() => m_actived;
    public void SetActived(bool b) => m_actived = b;
    public bool IsBigEnemy() => m_bigEnemy;
    public bool IsImmrotal() => m_immortalEnemy;
    public bool IsDontNeedToKill() => m_dontNeedToKill;

    /// <summary>One may run past it.</summary>
    public void LetStay() => m_dontNeedToKill = true;
    public bool IsRange() => m_isRange;
    public bool IsEnemyFly() => m_isEnemyFly;
    public bool IsExEnemy() => m_exEnemy.Length > 0;
    public bool IsHidden() => m_hidden;
    public bool ShouldRewardCoin() => m_shouldRewardCoin;
    public bool ShouldHoldTarget() => m_holdWhenAttack;
    public BoxCollider GetCollider() => m_collider;
    public void SetOwned(SceneObject owned) => m_owned = owned;
    public bool IsOwned(SceneObject owned) => m_owned is not null && m_owned == owned;
    public void SetImpulse(float x) => m_impulseVel = x;
    public void SetDirectionalInput(Vector2 input) => m_directionalInput = input;
    public virtual PlayerSkel.DamageType GetCurrentDamageType() => m_currentDamageType;
    public virtual Vector3 GetCenterPos() => Object.Position;
    public virtual void HoldTarget() { }
    public virtual void StopAttackPush() { }

    /// <summary>Who rests doesn't feel where a belt ends: it would carry him out of the level.</summary>
    public void StepOffBelt() => m_controller.LeaveConveyor();

    /// <summary>Hears of its clips' events, if its skeleton tells.</summary>
    public virtual void OnAnimTrigger(EnemySkel.State state, Playing trackEntry, ClipEvent e) { }

    /// <summary>Asked for hidden ones, too, before their creation.</summary>
    public bool IsSecretArea() => (m_overrideSettings ??= Object.Get<EnemyOverrideSettings>())?.IsSecretArea == true;

    public bool IsOnGround() => m_isOnGround || m_controller.collisions.almostOnGround;
    public bool IsRealOnGround() => m_controller.collisions.below;
    public bool IsInvisible() => m_skelHanlder.IsDamageState();
    public bool IsInvisibleTimer() => m_invisibleTimer > 0f || IsInvisible();
    public bool CanAction() => m_skelHanlder.IsReady && !m_death;

    public void AddForce(Vector2 force)
    {
        m_impulseVel = force.X;
        m_velocity = new Vector3(m_velocity.X, force.Y, 0f);
    }

    public virtual void CalculateVelocity()
    {
        m_velocity.X = m_directionalInput.X * (GetPlayer()?.m_moveSpeed ?? 0f) + m_impulseVel;
        m_velocity.Y += m_gravity * Delta;
        m_impulseVel *= IsOnGround() ? GameDef.GROUND_FRICTION : GameDef.AIR_FRICTION;    // per step
    }

    /// <summary>One that died in the air still comes down, and one that hangs over an edge slides off it.</summary>
    public void FallDead()
    {
        if (m_isEnemyFly || m_blackHole) return;
        bool lies = m_controller.collisions.below;
        float slide = lies ? Overhang() * SLIDE : 0f;
        if (lies && slide == 0f) return;
        m_velocity = new Vector3(slide, (lies ? 0f : m_velocity.Y) + m_gravity * Delta, 0f);
        m_controller.Move(new Vector2(m_velocity.X, m_velocity.Y) * Delta, false);
    }

    /// <returns>The side on which its floor ends before its middle. 0: it lies well.</returns>
    private int Overhang()
    {
        Bounds body = m_collider.Bounds;
        if (HasFloor(body.Center.X)) return 0;
        return HasFloor(body.Min.X) ? 1 : HasFloor(body.Max.X) ? -1 : 0;

        bool HasFloor(float x) => World.Physics.Ray(new Vector2(x, body.Min.Y + 0.2f), -Vector2.UnitY, 0.4f, m_controller.m_collisionMask, out _, m_collider);
    }

    protected void MoveBody()
    {
        float delta = Delta;
        m_lastX = Object.Position.X;
        m_controller.Move(new Vector2(m_velocity.X, m_velocity.Y) * delta, m_directionalInput, false);
        ref CollisionInfo touched = ref m_controller.collisions;
        if (touched.above || touched.below) m_velocity.Y = 0f;
        if (touched.left || touched.right) m_velocity.X = 0f;
        if (!m_isOnGround && touched.almostOnGround && !m_death) m_skelHanlder.Grounding();
        m_isOnGround = touched.almostOnGround;
    }

    /// <summary>Nothing pushes it to the edge of the picture. Who comes from there walks in.</summary>
    private void CheckMarkers()
    {
        if (m_useForCombo || CameraFollow.I is not { } camera) return;
        Vector3 place = Object.Position;
        float x = place.X;
        if (camera.GetBeginMarker() is { } begin && begin.Exists()) x = MathF.Max(x, Math.Clamp(m_lastX, begin.Position.X, begin.Position.X + ROOM_BEHIND));
        if (camera.GetEndMarker() is { } end && end.Exists()) x = MathF.Min(x, Math.Clamp(m_lastX, end.Position.X - ROOM_BEHIND, end.Position.X));
        if (x != place.X) Object.Position = place with { X = x };
    }
}
