namespace Halvanes;

/// <summary>Coming back, for a few seconds behind a shield.</summary>
public partial class Player
{
    private const float REVIVE_IMMORTAL = 6f;           // seconds
    private const float REVIVE_SHIELD_DELAY = 2f;     // seconds until the shield shows

    private float m_reviveTimer = -1f;                     // since he came back; below 0: over
    private BoxCollider? m_floor;                          // on which he stood last
    private bool m_isFloorFirm;                            // it neither travels nor goes away
    private Vector3 m_firmPlace;                           // where he last stood on one that is
    private Bounds m_firmFloor;
    private bool m_isThrownBack;                           // off thorns

    public void Revive()
    {
        if (IsInThorns()) Object.Position = m_firmPlace;
        ResetMe();
        m_immortalTimer = REVIVE_IMMORTAL;
        if (SetSkillPartToHide(GetHidePartFromHealth())) Level.I?.m_hud.EndNote();
        m_firing = null;
        m_effHandler.StopSkillEffect(PlayerManager.Skill.Shield);
        m_skelHanlder.Revive();
        m_reviveTimer = 0f;
        m_effectRevive?.Restart(m_centerPos.Position);
    }

    /// <summary>Somewhere else, and at rest: no thorns throw him back from there.</summary>
    public void PutDown(Vector3 place)
    {
        Object.Position = m_firmPlace = place;
        m_velocity = m_impulseVel = default;
        m_isThrownBack = false;
    }

    /// <summary>Below him is nothing but thorns, or nothing at all: there another life would last as long as the last one.</summary>
    private bool IsInThorns()
    {
        const float DEEP = 10f;    // units
        Vector3 place = Object.Position;
        return !World.Physics.Ray(new Vector2(place.X, place.Y + 0.5f), -Vector2.UnitY, DEEP, m_controller.m_collisionMask, out RayHit floor, m_collider)
            || floor.Box.Object.Get<Trap>() is not (null or PlatformTrap);
    }

    private void RememberFloor()
    {
        if (m_controller.collisions.GroundBox is not { } ground || !IsRealOnGround()) return;
        if (ground != m_floor)
        {
            m_floor = ground;
            m_isFloorFirm = ground.Object.Get<Trap>() is null
                && ground.Object.Get<PassengerCarrier>() is null
                && ground.Object.Get<HidenPlatformSkel>() is null;
        }
        if (m_isFloorFirm)
        {
            m_firmPlace = Object.Position;
            if (m_controller.collisions.MovedTiled?.m_boxCollider is { } floor) m_firmFloor = floor.Bounds;    // else it is its lip, too narrow to land on
        }
        m_isThrownBack &= m_controller.collisions.hitTrap;
    }

    /// <summary>Thorns throw him towards the floor from which he fell, unless he steers himself.</summary>
    /// <returns>Units per second.</returns>
    private float ThrownBack()
    {
        const float INWARDS = 0.6f;    // units that he lands from the edge
        float middle = (m_firmFloor.Min.X + m_firmFloor.Max.X) / 2f, room = MathF.Max(0f, m_firmFloor.Max.X - middle - INWARDS);
        float way = middle + Math.Clamp(m_firmPlace.X - middle, -room, room) - Object.Position.X;
        return Math.Clamp(way / MathF.Max(Delta, 0.001f), -m_moveSpeed, m_moveSpeed);
    }

    /// <summary>He comes back behind a shield, which shows while it lasts.</summary>
    private void UpdateRevive()
    {
        if (m_reviveTimer < 0f) return;
        float before = m_reviveTimer;
        m_reviveTimer += Delta;
        if (before < REVIVE_SHIELD_DELAY && m_reviveTimer >= REVIVE_SHIELD_DELAY)
            m_effHandler.PlaySkillEffect(PlayerManager.Skill.Shield, default, m_centerPos);
        if (m_reviveTimer < REVIVE_IMMORTAL) return;
        m_reviveTimer = -1f;
        if (!IsSkillActived(PlayerManager.Skill.Shield)) m_effHandler.StopSkillEffect(PlayerManager.Skill.Shield);    // else one that he has picked up since goes on
    }
}
