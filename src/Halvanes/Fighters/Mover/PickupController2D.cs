namespace Halvanes;

/// <summary>The mover of falling items: floors and walls, no traps, no belts.</summary>
public class PickupController2D : RaycastController
{
    private const float OBSTACLE_GAP = 0.15f;    // units that a thrown box stays above the floor

    public CollisionInfo m_collisionInfo = new();
    public bool m_obstaclesBox;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_obstaclesBox = Object.Tag.Contains("Obstacles", StringComparison.Ordinal);
    }

    public void Move(Vector2 velocity)
    {
        UpdateRaycastOrigins();
        m_collisionInfo.ResetBoxController();
        Nearby near = FindNearby(velocity, OBSTACLE_GAP + 2f * m_skinWidth);
        if (velocity.X != 0f) MoveAcross(near, ref velocity);
        if (velocity.Y != 0f) MoveUpOrDown(near, ref velocity);
        Object.Move(velocity);
    }

    /// <param name="side">1 on its way up, -1 down, 0 sideways.</param>
    protected virtual bool Stops(in RayHit hit, int side) =>
        side == 0 ? hit.Distance != 0f : hit.Box.Object.Tag != GameDef.TAG_THROUGH || (side < 0 && hit.Distance != 0f);

    private void MoveAcross(Nearby near, ref Vector2 velocity)
    {
        int side = Math.Sign(velocity.X);
        float length = MathF.Max(MathF.Abs(velocity.X), m_skinWidth) + m_skinWidth;
        Vector2 from = side < 0 ? m_raycastOrigins.bottomLeft : m_raycastOrigins.bottomRight;
        for (int i = 0; i < m_horizontalRayCount; i++, from.Y += m_horizontalRaySpacing)
        {
            if (!near.Ray(from, new Vector2(side, 0f), length, out RayHit hit) || !Stops(hit, 0)) continue;
            velocity.X = (hit.Distance - m_skinWidth) * side;
            length = hit.Distance;
            m_collisionInfo.left = side < 0;
            m_collisionInfo.right = side > 0;
        }
    }

    private void MoveUpOrDown(Nearby near, ref Vector2 velocity)
    {
        int side = Math.Sign(velocity.Y);
        float length = MathF.Abs(velocity.Y) + m_skinWidth;
        Vector2 from = side < 0 ? m_raycastOrigins.bottomLeft : m_raycastOrigins.topLeft;
        from += new Vector2(velocity.X, m_obstaclesBox ? side * OBSTACLE_GAP : 0f);
        for (int i = 0; i < m_verticalRayCount; i++, from.X += m_verticalRaySpacing)
        {
            if (!near.Ray(from, new Vector2(0f, side), length, out RayHit hit)) continue;
            if (!Stops(hit, side)) continue;
            velocity.Y = (hit.Distance - m_skinWidth) * side;
            length = hit.Distance;
            m_collisionInfo.below = side < 0;
            m_collisionInfo.above = side > 0;
        }
    }
}
