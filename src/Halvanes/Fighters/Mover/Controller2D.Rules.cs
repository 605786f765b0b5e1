namespace Halvanes;

/// <summary>What a ray's hit means, by the tag of what it met.</summary>
public partial class Controller2D
{
    private const float DROP_TIME = 0.5f;    // seconds; long enough to fall through stacked shelves

    private readonly List<PlatformTrap> m_activePlatTraps = [];    // sinking platforms under the hero's feet
    private PlatformTrap? m_currentTrap;
    private ConveyorPlatform? m_conveyorPlf;    // the belt that carries it
    private bool m_tagRead, m_joinedConveyor, m_metConveyor;

    public void ResetFallingThroughPlatform() => collisions.fallingThroughPlatform = false;

    private void ReadTag()
    {
        m_tagRead = true;
        TAG_BULLET = Object.Tag == GameDef.TAG_BULLET;
        TAG_BULLET_THROUGH = Object.Tag == GameDef.TAG_BULLET_THROUGH;
        TAG_PLAYER = Object.Tag == "Player";
        if (TAG_PLAYER) m_player = Object.Get<Player>();
    }

    /// <summary>Sideways: does it stop there?</summary>
    private bool Blocks(BoxCollider box)
    {
        switch (box.Object.Tag)
        {
            case GameDef.TAG_THROUGH or GameDef.TAG_SPRING_PLATFROM:
                return false;
            case GameDef.TAG_TRAP:
                return BlocksAsTrap(box);
            case GameDef.TAG_SECRET_AREA:
                EnterSecretArea(box);
                return false;
            case GameDef.TAG_EXIT_SECRET_AREA:
                ExitSecretArea();
                return false;
            default:
                return !IsBullet || StopsBullet(box);
        }
    }

    private bool BlocksAsTrap(BoxCollider box)
    {
        if (collisions.trapThroughPlatform || TAG_BULLET_THROUGH) return false;
        Trap? trap = box.Object.Get<Trap>();
        if (trap is PlatformTrap) return false;
        if (trap is null || trap.m_info.m_noHorizontalHit) return true;
        return !PassesTrap(trap);
    }

    /// <summary>Up or down: does it stop there?</summary>
    private bool Lands(in RayHit hit, int side)
    {
        BoxCollider box = hit.Box;
        switch (box.Object.Tag)
        {
            case GameDef.TAG_THROUGH:
                return side < 0 && hit.Distance > 0f && !collisions.fallingThroughPlatform && !TAG_BULLET_THROUGH && !DropsThrough();
            case GameDef.TAG_CONVEYOR:
                if (side > 0 || hit.Distance == 0f || collisions.fallingThroughPlatform) return false;
                RideConveyor(box);
                return !DropsThrough();
            case GameDef.TAG_TRAP:
                return LandsOnTrap(box, side);
            case GameDef.TAG_SPRING_PLATFROM:
                return LandsOnSpring(hit, side);
            case GameDef.TAG_SECRET_AREA:
                EnterSecretArea(box);
                return false;
            case GameDef.TAG_EXIT_SECRET_AREA:
                ExitSecretArea();
                return false;
            default:
                if (IsBullet) return StopsBullet(box);
                collisions.fallingTrapPlatform = false;
                return true;
        }
    }

    private bool IsBullet => TAG_BULLET || TAG_BULLET_THROUGH;

    private bool StopsBullet(BoxCollider box)
    {
        if (box.Object.Tag != GameDef.TAG_BROKEN_PLATFORM) return !TAG_BULLET_THROUGH || box.Object.Tag != GameDef.TAG_BULLET;
        box.Object.Get<BrokenPlatform>()?.Broken();
        return true;
    }

    private bool DropsThrough()
    {
        if (m_playerInput.Y != -1f) return false;
        collisions.fallingThroughPlatform = true;
        After(DROP_TIME, ResetFallingThroughPlatform);
        return true;
    }

    private bool LandsOnTrap(BoxCollider box, int side)
    {
        if (collisions.trapThroughPlatform || TAG_BULLET_THROUGH) return false;
        Trap? trap = box.Object.Get<Trap>();
        if (trap is null) return true;
        if (trap is PlatformTrap platform)
        {
            if (side > 0 || !TAG_PLAYER) return false;
            m_currentTrap = platform;
            if (!m_activePlatTraps.Contains(platform)) m_activePlatTraps.Add(platform);
            platform.SetState(PlatformTrap.STATE.MOVE_DOWN);
            collisions.fallingTrapPlatform = true;
            return true;
        }
        // Everybody falls through it then: the hero would stand in it for ever.
        if (trap is LazerNoThroughTrap or FanNoThroughTrap && Player.I?.IsInvisibleTimer() == true) return false;
        if (PassesTrap(trap)) return false;
        if (m_player?.IsInvisibleTimer() == false) trap.PlaySoundHit();    // whom it can't hurt would make it sound anew in each step
        return true;
    }

    /// <summary>Notes the hit: one trap a move is enough.</summary>
    private bool PassesTrap(Trap trap)
    {
        collisions.trapThroughPlatform = true;
        collisions.m_trapDamage = trap.GetDamage();
        if (trap.m_throughTrap) collisions.hitThoughTrap = true;
        else collisions.hitTrap = true;
        return trap.m_throughTrap;
    }

    private bool LandsOnSpring(in RayHit hit, int side)
    {
        if (side > 0 || hit.Distance == 0f || collisions.trapThroughPlatform || !TAG_PLAYER) return false;
        if (hit.Box.Object.Get<SpringPlatformSkel>() is not { } spring) return true;
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/Spring");
        spring.SetAnimNoLoop(SpringPlatformSkel.State.JUMP);
        collisions.fallingSpringPlatform = collisions.trapThroughPlatform = true;
        return true;
    }

    private void RideConveyor(BoxCollider box)
    {
        m_metConveyor = true;
        if (box.Object.Get<ConveyorPlatform>() is not { } conveyor || conveyor == m_conveyorPlf) return;
        if (m_conveyorPlf.Exists())
        {
            float middle = Object.Position.X;    // where two belts meet, the one below his middle carries him
            if (middle < box.Bounds.Min.X || middle > box.Bounds.Max.X) return;
            LeaveConveyor();
        }
        m_conveyorPlf = conveyor;
        m_joinedConveyor = true;
        conveyor.CalculatePassengerMovement(Object);
        conveyor.m_isHaveController = true;
    }

    private void EnterSecretArea(BoxCollider box)
    {
        if (m_player is null || Level.I is not { } level || level.IsEnterSecretArea()) return;
        level.SecretAreaTutorial ??= box.Object.Get<TutorialSpeechHandler>();
        level.OnEnterSecretArea();
    }

    private void ExitSecretArea()
    {
        if (m_player is not null && Level.I is { } level && level.IsEnterSecretArea()) level.OnExitSecretArea();
    }

    private void BeginFall() => m_joinedConveyor = m_metConveyor = false;

    private void OnNothingBelow()
    {
        if (!collisions.fallingTrapPlatform && m_activePlatTraps.Count > 0)
        {
            foreach (PlatformTrap trap in m_activePlatTraps) trap.SetState(PlatformTrap.STATE.MOVE_UP);
            m_activePlatTraps.Clear();
        }
        if (!m_joinedConveyor) LeaveConveyor();
    }

    /// <summary>Who walks from a belt onto the floor beside it has left the belt, though no ray found a hole.</summary>
    private void EndFall()
    {
        if (collisions.below && !m_metConveyor) LeaveConveyor();
    }

    public void LeaveConveyor()
    {
        if (m_conveyorPlf is { } conveyor && conveyor.Exists())
        {
            conveyor.RemoveTransform(Object);
            if (conveyor.IsNullController()) conveyor.m_isHaveController = false;
        }
        m_conveyorPlf = null;
    }
}
