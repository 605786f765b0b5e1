namespace Halvanes;

/// <summary>Low steps, and the ends of floors.</summary>
public partial class GroundEnemy
{
    private const float LOW_STEP = 1f;         // units that whoever chases him takes in his stride
    private const float NARROW = 1.5f;         // units of a floor on which nobody patrols
    private const float CLEARANCE = 0.3f;      // units that it jumps higher
    private const float LANDING = 3f;          // units at the end of a floor, where jumps land: nobody waits there

    /// <summary>At most a low step lies between them.</summary>
    private bool IsOnFloorOf(Player hero)
    {
        Controller2D mover = hero.GetController();
        if (mover.IsSameGround(m_controller.collisions.GroundBox, false)) return true;
        return mover.collisions is { below: true, MovedTiled.m_boxCollider: { } his } && m_controller.collisions.MovedTiled?.m_boxCollider is { } own && IsFirm(his) && IsFirm(own)
            && MathF.Abs(his.Bounds.Max.Y - own.Bounds.Max.Y) <= LOW_STEP && his.Bounds.Min.X <= own.Bounds.Max.X + LOW_STEP && his.Bounds.Max.X >= own.Bounds.Min.X - LOW_STEP;
    }

    /// <summary>A low step is no wall for whoever is after him.</summary>
    private bool ClimbsStep()
    {
        if (!IsRealOnGround()) return m_velocity.Y > 0f;    // on its way up
        Bounds body = GetCollider().Bounds;
        float x = GetDirection() < 0f ? body.Min.X - EDGE : body.Max.X + EDGE;
        if (!FindFloor(x, LOW_STEP + 0.1f, LOW_STEP, out float height) || !CanAction()) return false;
        m_velocity.Y = MathF.Sqrt(-2f * m_gravity * (height + CLEARANCE));
        return true;
    }

    /// <param name="orBelt">A belt is better than where it stands.</param>
    private bool GoesDownStep(float edge, bool orBelt) => FindFloor(edge + GetDirection() * EDGE, 0.1f, LOW_STEP + 0.2f, out _, orBelt);

    /// <param name="from">Units above its feet.</param>
    /// <param name="height">Of the floor, above its feet.</param>
    private bool FindFloor(float x, float from, float depth, out float height, bool orBelt = false)
    {
        float feet = Object.Position.Y;
        bool found = World.Physics.Ray(new Vector2(x, feet + from), -Vector2.UnitY, depth, m_controller.m_collisionMask, out RayHit hit, GetCollider());
        height = from - hit.Distance;
        return found && hit.Distance > 0f && (IsFirm(hit.Box) || (orBelt && hit.Box.Object.Get<ConveyorPlatform>() is not null));
    }

    /// <summary>Earth: no thorns, no belt, nothing that travels.</summary>
    private static bool IsFirm(BoxCollider floor) =>
        floor.Object.Get<TiledInfo>() is { m_movTiled: false }
        && floor.Object.Get<Trap>() is null
        && floor.Object.Get<RaycastController>() is null;

    /// <summary>It doesn't wait where jumps land.</summary>
    private bool IsNearEnd(float side)
    {
        float keep = m_groundTiled.Exists() && m_limitRight - m_limitLeft >= NARROW ? Math.Clamp((m_limitRight - m_limitLeft) / 4f, 0f, LANDING - EDGE) : 0f;
        return side < 0f ? Object.Position.X <= m_limitLeft + keep : Object.Position.X >= m_limitRight - keep;
    }
}
