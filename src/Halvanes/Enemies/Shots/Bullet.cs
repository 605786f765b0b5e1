namespace Halvanes;

/// <summary>A shot in flight. The level moves it and settles whom it hits; walls it finds itself.</summary>
public class Bullet : Component
{
    private const float HOMING_SLOWER = 3f;     // units per second
    private const float HOMING_TURN = 30f;      // units per second that its course changes, each second
    private const float ARC_TIME = 0.1f;        // seconds before it may burst at the top of its arc
    private const float IN_PRESS = 0.01f;       // units
    private const float HOP = 0.5f, HOP_STEP = 0.1f;    // units that the hero's shots rise over a low step, at most and at once

    public Picture? m_bulletRenderer;           // drawn pointing to the left
    public EntityEffect? m_movEffect, m_endEffect, m_powerEffect;
    public string m_pathSoundEvent = "";        // when it hits somebody
    public int m_amountRandom;                  // variants of that
    public bool m_dontRotate;
    public float m_timeBeforeMissile = 0.25f, m_timeMissile = 1f;    // seconds until it seeks, and for how long

    public WeaponType m_weaponType = WeaponType.Invalid;
    public EnemyType m_enemyType = EnemyType.Invalid;
    public readonly BoxHelper m_boxHelper = new();

    protected Vector3 m_velocity;
    protected GunDesc m_gunDesc = null!;
    protected Controller2D m_controller = null!;

    private BoxCollider? m_collider;
    private int m_lvl;
    private int m_mask;                         // layers that stop it; who lets it loose may clear them for this flight
    private bool m_power, m_ending;
    private float m_flightTime, m_homingTime, m_arcTime;

    protected override void OnFrame()
    {
        if (m_ending && !IsFading(m_endEffect) && !IsFading(m_movEffect) && !IsFading(m_powerEffect)) ResetMe();
    }

    public virtual void Shot(Vector3 pos, Entity.FaceDir faceDir, GunDesc desc, bool power) =>
        Launch(pos, new Vector2((int)faceDir, desc.m_dirY), desc, power);

    public virtual void Shot(Vector3 pos, Vector2 faceDir, GunDesc desc, bool power)
    {
        Launch(pos, faceDir, desc, power);
        UpdateRotate(m_velocity);
    }

    /// <returns>True when its flight is over.</returns>
    public virtual bool OnUpdate()
    {
        if (m_gunDesc.m_isMissle ? FlyMissile(Delta) : Fly(Delta))
        {
            if (m_gunDesc.m_doneCheckCollide) SoundManager.PlaySoundEvent("event:/gameplay/player/hit_ground", 1f, Object);
            else SoundManager.PlayRandomSoundEvent("event:/gameplay/Effect/BulletImpactRock", 3, 1f, Object);
            Deactive(false);
            return true;
        }
        return !Object.IsOn;
    }

    public virtual bool IsBoxBullet() => false;
    public GunDesc GetGunDesc() => m_gunDesc;
    public Vector3 GetVel() => m_velocity;
    public void SetVel(Vector3 vel) => m_velocity = vel;
    public BoxCollider GetCollider() => m_collider!;
    public Controller2D GetController2D() => m_controller;
    public int GetLvl() => m_lvl;
    public void SetLvl(int lvl) => m_lvl = lvl;
    public bool IsPowerBullet() => m_power;

    public void SetPower()
    {
        m_power = true;
        m_powerEffect?.Play(default, Object);
    }

    public void PlaySound()
    {
        if (m_pathSoundEvent.Length == 0 || m_amountRandom < 0) return;
        if (m_amountRandom == 0) SoundManager.PlaySoundEvent(m_pathSoundEvent, 1f, Object);
        else SoundManager.PlayRandomSoundEvent(m_pathSoundEvent, m_amountRandom, 1f, Object);
    }

    /// <param name="noEndEffect">It only disappears.</param>
    /// <returns>True when nothing of it is left.</returns>
    public virtual bool Deactive(bool noEndEffect)
    {
        if (m_movEffect is null && m_endEffect is null)
        {
            ResetMe();
            return true;
        }
        Show(false);
        m_velocity = default;
        m_movEffect?.Stop(false);
        m_powerEffect?.Stop(false);
        if (!noEndEffect) m_endEffect?.Restart(Object.Position);
        m_ending = true;
        return false;
    }

    public virtual void ResetMe()
    {
        m_ending = false;
        m_movEffect?.ResetMe();
        m_endEffect?.ResetMe();
        m_powerEffect?.ResetMe();
        m_velocity = default;
        m_flightTime = m_homingTime = m_arcTime = 0f;
        Object.SetActive(false);
    }

    public void UpdateRotate(Vector3 way)
    {
        if (!m_dontRotate && way != Vector3.Zero) Turn(way);
    }

    private void Launch(Vector3 pos, Vector2 way, GunDesc desc, bool power)
    {
        if (m_collider is null)
        {
            m_collider = Object.Get<BoxCollider>()!;
            m_controller = Object.Get<Controller2D>()!;
            m_mask = m_controller.m_collisionMask;
            m_boxHelper.GetInfoFromBoxCollider2D(m_collider);
        }
        m_controller.m_collisionMask = m_mask;
        m_gunDesc = desc;
        m_ending = false;
        m_flightTime = m_homingTime = m_arcTime = 0f;
        Vector3 direction = new(way, 0f);
        if (desc.m_target && Player.I is { } hero) direction = hero.m_centerPos.Position - pos;
        direction = direction == Vector3.Zero ? -Vector3.UnitX : Vector3.Normalize(direction);
        m_velocity = direction * (desc.m_speed + World.Dice.Float(0f, 1f) * desc.m_speedDelta);
        Object.SetActive(true);
        Object.Position = pos;
        Show(true);
        m_controller.collisions.Reset();
        m_power = power;
        m_movEffect?.Restart(default, Object);
        if (power) m_powerEffect?.Restart(default, Object);
    }

    private bool Fly(float delta)
    {
        Vector3 way = m_velocity;
        m_velocity.Y += delta * m_gunDesc.m_gravity;
        Move(delta);
        if (m_gunDesc.m_isExplodeBeforeCollide)
        {
            m_arcTime += delta;
            if (m_arcTime >= ARC_TIME && m_velocity.Y < 0f) return true;
        }
        else if (HasHit)
        {
            return true;
        }
        UpdateRotate(way);
        return false;
    }

    private bool FlyMissile(float delta)
    {
        m_flightTime += delta;
        Vector3 before = Object.Position;
        if (m_flightTime > m_timeBeforeMissile && m_homingTime < m_timeMissile && Player.I is { } hero)
        {
            m_homingTime += delta;
            Vector3 way = hero.Object.Position + Vector3.UnitY - before;
            Vector3 wanted = way == Vector3.Zero ? m_velocity : Vector3.Normalize(way) * (m_gunDesc.m_speed - HOMING_SLOWER);
            m_velocity += KVO.Math.StepToDesiredVector3(m_velocity, wanted, HOMING_TURN * delta);
            Move(delta);
            UpdateRotate(Object.Position - before);
        }
        else
        {
            Turn(m_velocity);
            m_velocity.Y += delta * m_gunDesc.m_gravity;
            Move(delta);
        }
        return HasHit;
    }

    private bool HasHit => m_controller.collisions is { above: true } or { below: true } or { left: true } or { right: true } || IsInPress;

    /// <summary>It has come down on the shot, or on the muzzle: the mover only finds what it runs into.</summary>
    private bool IsInPress =>
        World.Physics.Ray(m_collider!.Bounds.Center, Vector2.UnitY, IN_PRESS, m_controller.m_collisionMask, out RayHit hit, m_collider)
        && hit.Box.Object.Get<MassTrap>() is not null;

    private void Move(float delta)
    {
        Vector2 way = new Vector2(m_velocity.X, m_velocity.Y) * delta;
        Vector3 from = Object.Position;
        m_controller.Move(way, false);
        if (!m_gunDesc.m_player || m_gunDesc.m_gravity != 0f || m_controller.collisions is { left: false, right: false } || !IsBeforeEarth(way)) return;
        for (float rise = HOP_STEP; rise <= HOP && m_controller.collisions is { left: true } or { right: true }; rise += HOP_STEP)
        {
            Vector3 stopped = Object.Position;
            Object.Position = from + new Vector3(0f, rise, 0f);
            m_controller.Move(way, false);
            if (m_controller.collisions is { left: false, right: false }) return;
            Object.Position = stopped;    // it is a wall
        }
    }

    /// <summary>Not before a crate, or somebody.</summary>
    private bool IsBeforeEarth(Vector2 way)
    {
        Bounds own = m_collider!.Bounds;
        Vector2 nose = new((own.Min.X + own.Max.X) / 2f, own.Min.Y);
        return World.Physics.Ray(nose, way, own.Max.X - own.Min.X + way.Length(), m_mask, out RayHit hit, m_collider) && hit.Box.Object.Get<TiledInfo>() is not null;
    }

    private void Turn(Vector3 way)
    {
        if (m_bulletRenderer is null || way == Vector3.Zero) return;
        SceneObject look = m_bulletRenderer.Object;
        look.LocalAngle = MathF.Atan2(way.Y, way.X) * 180f / MathF.PI + 180f;
        look.LocalScale = new Vector2(1f, way.X > 0f ? -1f : 1f);    // never upside down
    }

    private void Show(bool on)
    {
        m_collider!.Enabled = m_controller.Enabled = on;
        m_bulletRenderer?.Object.SetActive(on);
    }

    private static bool IsFading(EntityEffect? effect) => effect is not null && effect.IsAnyParticlePlaying();
}
