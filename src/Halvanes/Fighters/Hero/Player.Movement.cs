namespace Halvanes;

/// <summary>Running, jumping, falling, dashing.</summary>
public partial class Player
{
    private const float DASH_GROWTH = 250f;           // units per second, each second while the blow is live
    private const float DASH_EDGE = 0.15f;            // units that a dash keeps from the end of its floor
    private const float DASH_BEYOND = 0.6f, DASH_STEP = 0.2f;    // units past that end, up and down, where another floor may go on
    private const float PUSH_SKILL_SPEED = 2.5f;      // times the running speed
    private const float DIVE_DROP = 1.5f;             // down for each unit ahead
    private const float KICK_HANG = 0.25f;            // seconds that a high kick hangs at its top
    private const float AIR_JUMP = 0.15f;             // of a full jump's speed

    public int m_jumpCount = 2;               // the second one is made in the air
    public float m_maxJumpHeight = 4f;        // units
    public float m_timeToJumpApex = 0.4f;     // seconds
    public float m_springHeight = 5f;         // units per second that a spring gives
    public float m_moveSpeed = 6f;            // units per second; also the measure of the enemies' speeds

    public Vector2 m_directionalInput;

    private float m_gravity, m_maxJumpVelocity;
    private Vector3 m_velocity, m_impulseVel;
    private TiledInfo? m_dashFloor;           // at whose ends a dash stops
    private uint m_stoppedDash;               // the blow that somebody has stopped
    private int m_jumpCounter;
    private bool m_isOnGround, m_canAttackOnAir;
    private SceneObject? m_followTarget;      // a boss holds him

    public Vector3 Vel { get => m_velocity; set => m_velocity = value; }
    public Vector3 FollowTargetOffset { get; set; }
    public bool CanAttackOnAir { get => m_canAttackOnAir; set => m_canAttackOnAir = value; }

    private PlayerSkel.State State => m_skelHanlder.GetState();
    private bool Is(PlayerSkel.Trait any) => m_skelHanlder.IsAny(any);
    private bool IsPushing => m_skelHanlder.IsPushAttack;
    private bool IsOnFloor => m_controller.collisions.below || m_controller.collisions.almostOnGround;

    /// <summary>He may turn and jump: nobody holds him, and no great move carries him.</summary>
    private bool IsFree => CanAction() && !m_skelHanlder.IsInHoldState() && State != PlayerSkel.State.FollowingTarget && !IsBusyWithSkill();

    public bool IsInSkill => Is(PlayerSkel.Trait.Skill);

    public float GetGravity() => m_gravity;
    public bool IsOnGround() => m_isOnGround || m_controller.collisions.almostOnGround;
    public bool IsPushingOff() => IsOnGround() && State == PlayerSkel.State.PreJump;    // neither on the ground nor in the air
    public bool IsRealOnGround() => m_controller.collisions.below;
    public float GetDirection() => (float)m_skelHanlder.m_faceDir;
    public void SetImpulse(Vector3 v) => m_impulseVel = v;
    public void SetImpulseVel(Vector3 v) => m_impulseVel = v;
    public void SetDirectionalInput(Vector2 input) => m_directionalInput = input;
    public void PlayerRun() => m_skelHanlder.SetAnimation(PlayerSkel.State.Run, false);

    public void ChangeDir(Entity.FaceDir dir)
    {
        if (m_skelHanlder.m_faceDir != dir && State == PlayerSkel.State.Run && IsRealOnGround()) m_effHandler.DustEffect();
        Object.LocalScale = new Vector2((int)dir, 1f);
        m_weapons?.ChangeDir(dir);
        m_skelHanlder.m_faceDir = dir;
        m_skelHanlder.m_attackPoint.UpdateBounds();
    }

    public void OnMoveLeftInputDown() => OnMoveInputDown(Entity.FaceDir.Left);
    public void OnMoveRightInputDown() => OnMoveInputDown(Entity.FaceDir.Right);
    public void OnMoveLeftInputUp() { }     // the buttons themselves are asked
    public void OnMoveRightInputUp() { }

    public void OnJumpInputDown()
    {
        if (!IsFree) return;
        if (IsOnFloor) m_jumpCounter = 0;
        else if (m_jumpCounter >= m_jumpCount || !m_skelHanlder.ComboAvailable(ComboEnum.COMBO_HIGH_KICK)) return;
        m_jumpCounter++;
        float speed = m_maxJumpVelocity;
        if (m_jumpCounter == 1)
        {
            SoundManager.PlaySoundEvent("event:/gameplay/player/PlayerJumpEffect");
            Level.I?.m_effectHandler.GroundingEffect(Object.Position, null);
        }
        else
        {
            speed = Math.Clamp(MathF.Max(m_velocity.Y, 0f) + AIR_JUMP * m_maxJumpVelocity, 0f, m_maxJumpVelocity);
        }
        m_velocity.Y = speed * (IStage.I?.JumpFactor ?? 1f);
        m_skelHanlder.Jump(m_jumpCounter);
    }

    /// <summary>A press now is answered: by a jump, or by a kick in the air.</summary>
    public bool CanJump() => IsFree && (IsOnFloor || (m_jumpCounter < m_jumpCount && !m_skelHanlder.IsAirAttacking() && m_skelHanlder.ComboAvailable(ComboEnum.COMBO_HIGH_KICK)));

    /// <summary>Who presses for a kick that he hasn't bought is told so, once and for all, and never in a fight.</summary>
    public void ExplainKick()
    {
        if (m_jumpCounter != 1 || m_velocity.Y <= 0f || !CanAction() || m_skelHanlder.ComboAvailable(ComboEnum.COMBO_HIGH_KICK)) return;
        if (Level.I is { Boss: null } level && IsNoEnemyTracing() && Level.IsNews("NO_KICK_YET")) level.m_hud.Note("NO_KICK_YET");
    }

    public void OnJumpInputUp() { }    // every jump has its full height

    /// <summary>Nobody takes him out of his great moves, or from behind his shield.</summary>
    public bool CanBeHeld => CanBeCarried && IsVisible();

    /// <summary>The same, also when somebody has just hit him.</summary>
    public bool CanBeCarried => CanAction() && !IsImmortal() && !IsBusyWithSkill() && !IsSkillActived(PlayerManager.Skill.Shield);

    /// <summary>He has run into somebody who is too heavy.</summary>
    public void StopDash() => m_stoppedDash = m_skelHanlder.GetAttackID();

    /// <summary>A boss holds him and carries him about.</summary>
    public void SetFollowTarget(SceneObject target)
    {
        m_followTarget = target;
        m_controller.collisions.Reset();    // no ground any more
        m_skelHanlder.SetAnimation(PlayerSkel.State.FollowingTarget, false);
    }

    public void UnFollowTarget(Vector3 impulseVel)
    {
        m_followTarget = null;
        m_velocity = new Vector3(0f, impulseVel.Y, impulseVel.Z);
        m_impulseVel.X = impulseVel.X;
        if (!m_death) m_skelHanlder.ClearState();
    }

    /// <summary>He never leaves the stretch between the camera's markers, and stays in the picture as a whole.</summary>
    public void CheckMarkers()
    {
        const float EDGE = 0.9f;    // units from the edge of the picture: half of him, and his hair
        if (!m_ingame || CameraFollow.I is not { } camera) return;
        Vector3 place = Object.Position;
        float x = place.X;
        if (camera.GetBeginMarker() is { } begin && begin.Exists()) x = MathF.Max(x, begin.Position.X + EDGE);
        if (camera.GetEndMarker() is { } end && end.Exists()) x = MathF.Min(x, end.Position.X - EDGE);
        if (x != place.X) Object.Position = place with { X = x };
    }

    private void CalculateJump()
    {
        m_gravity = -2f * m_maxJumpHeight / (m_timeToJumpApex * m_timeToJumpApex);
        m_maxJumpVelocity = MathF.Abs(m_gravity) * m_timeToJumpApex;
    }

    /// <returns>False when he can't right now.</returns>
    public bool TurnTo(Entity.FaceDir dir)
    {
        if (IsFree && m_skelHanlder.m_faceDir != dir) ChangeDir(dir);
        return IsFree;
    }

    private void OnMoveInputDown(Entity.FaceDir dir)
    {
        if (!IsFree) return;
        ChangeDir(dir);
        CountDoubleTap(dir);
    }

    private bool IsBusyWithSkill() => m_skelHanlder.IsActivatingSkill() || IsInSkill || IsPushing;

    private void CalculateVelocity()
    {
        bool push = IsPushing;
        PlayerSkel.State state = State;
        if (!push && !Is(PlayerSkel.Trait.Blow | PlayerSkel.Trait.Skill)) FaceInput();

        bool grounded = IsOnGround();
        float speed = 0f;
        if (push || Is(PlayerSkel.Trait.Dash)) speed = DashSpeed(state);
        else if (CanAction()) speed = RunSpeed(state, grounded);
        m_isThrownBack &= m_directionalInput.X == 0f && !m_death;
        if (m_isThrownBack && speed == 0f) speed = ThrownBack();

        m_velocity.X = speed + m_impulseVel.X;
        m_velocity.Y += m_gravity * Delta;
        if (state == PlayerSkel.State.HighKickAttack && m_skelHanlder.GetStateTimer() < KICK_HANG) m_velocity.Y = MathF.Max(m_velocity.Y, 0f);
        m_impulseVel.X *= grounded ? GameDef.GROUND_FRICTION : GameDef.AIR_FRICTION;    // per step
    }

    private void FaceInput()
    {
        if (m_directionalInput.X == 0f || !CanAction()) return;
        Entity.FaceDir dir = m_directionalInput.X < 0f ? Entity.FaceDir.Left : Entity.FaceDir.Right;
        if (m_skelHanlder.m_faceDir != dir) ChangeDir(dir);
    }

    private float RunSpeed(PlayerSkel.State state, bool grounded)
    {
        if (Is(PlayerSkel.Trait.Stands)) return 0f;
        float speed = m_directionalInput.X * m_moveSpeed;
        if (state != PlayerSkel.State.AirAttack || grounded) return speed;
        m_velocity = Vector3.Normalize(new Vector3(GetDirection(), -DIVE_DROP, 0f)) * m_skelHanlder.GetDesc().m_airAttackSpeed;
        return speed + m_velocity.X;
    }

    private float DashSpeed(PlayerSkel.State state)
    {
        float speed = 0f;
        if (state == PlayerSkel.State.Skill2) speed = GetDirection() * m_moveSpeed * PUSH_SKILL_SPEED;
        else if (m_skelHanlder.IsAttackActived() && m_skelHanlder.GetAttackID() != m_stoppedDash) speed = m_velocity.X + Delta * DASH_GROWTH * GetDirection();

        if (m_dashFloor is not { } floor) return speed;
        Vector3 place = Object.Position;
        float left = floor.GetLimitLeftPos().X + DASH_EDGE, right = floor.GetLimitRightPos().X - DASH_EDGE, next = place.X;
        if (m_directionalInput.X * speed <= 0f) next += speed * Delta;    // at full speed a step leads past the edge: only who holds that way may mean it
        if (speed < 0f && next < left && !GoesOn(left - DASH_BEYOND)) return StopAt(left);
        if (speed > 0f && next > right && !GoesOn(right + DASH_BEYOND)) return StopAt(right);
        return speed;

        bool GoesOn(float x) => World.Physics.Ray(new Vector2(x, place.Y + DASH_STEP), -Vector2.UnitY, 2f * DASH_STEP, m_controller.m_collisionMask, out _, m_collider);

        float StopAt(float x) => Delta > 0f ? (x - place.X) / Delta : 0f;    // no further than a wall that stands there
    }

    private void BounceOnSpring()
    {
        if (!m_controller.collisions.fallingSpringPlatform) return;
        m_skelHanlder.SetAnimation(PlayerSkel.State.PreJump, false);
        m_skelHanlder.ResetCombo();
        m_velocity = m_velocity with { X = 0f, Y = m_springHeight };
        m_impulseVel = default;
    }

    private void Land()
    {
        ref CollisionInfo touched = ref m_controller.collisions;
        if (m_isOnGround || !touched.almostOnGround || touched.hitTrap || touched.hitThoughTrap || touched.fallingSpringPlatform) return;
        m_canAttackOnAir = true;
        if (m_skelHanlder.IsAirAttacking())
        {
            CameraFollow.I?.Shake(1f);
            if (m_skelHanlder.ComboAvailable(ComboEnum.COMBO_AIR) && m_skelHanlder.GetComboLevelForAnim(ComboEnum.COMBO_AIR) == 2)
            {
                IStage.I?.ExplosionAt(m_skelHanlder.Object.Position, "RangeBulletEx")?.SetPlayerOwned(true);
                SoundManager.PlaySoundEvent("event:/gameplay/Effect/ElectricBlast");
            }
        }
        m_skelHanlder.Grounding();
    }
}
