namespace Halvanes;

/// <summary>Moves a body through the level and notes what it touched. What a touch means depends on the tag: Controller2D.Rules.cs.</summary>
public partial class Controller2D : RaycastController
{
    private const float GROUND_REACH = 0.15f;    // units; ground this near counts as reached
    private const float SAME_LEVEL = 0.1f;       // units between two floors of one level
    private const float SAME_FLOOR_GAP = 1f;     // units between two boxes of one floor

    public CollisionInfo collisions = new();
    public Vector2 m_playerInput;
    public float m_raycastYOffest;               // units; vertical rays begin this far outside the box
    public bool TAG_BULLET, TAG_BULLET_THROUGH, TAG_PLAYER;
    public Player? m_player;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        ReadTag();
    }

    public Vector2 Move(Vector2 moveAmount, bool standingOnPlatform) => Move(moveAmount, Vector2.Zero, standingOnPlatform);

    /// <returns>How far it really went.</returns>
    public Vector2 Move(Vector2 moveAmount, Vector2 input, bool standingOnPlatform)
    {
        if (!m_tagRead) ReadTag();
        UpdateRaycastOrigins();
        collisions.Reset();
        m_playerInput = input;
        if (moveAmount.X != 0f) collisions.faceDir = Math.Sign(moveAmount.X);
        Nearby near = FindNearby(moveAmount, GROUND_REACH + 2f * m_skinWidth + MathF.Abs(m_raycastYOffest));
        MoveAcross(near, ref moveAmount);
        if (moveAmount.Y != 0f) MoveUpOrDown(near, ref moveAmount);
        Object.Move(moveAmount);
        if (standingOnPlatform) collisions.below = collisions.almostOnGround = true;
        return moveAmount;
    }

    public bool IsSameGround(BoxCollider? box, bool includeLastGround) =>
        collisions.below && collisions.GroundBox.Exists() && box.Exists() && (box == collisions.GroundBox || IsBoxSameLevel(collisions.GroundBox, box));

    public bool IsBoxSameLevel(BoxCollider box1, BoxCollider box2)
    {
        Vector3 place1 = box1.Object.Position, place2 = box2.Object.Position;
        float top1 = place1.Y + box1.Offset.Y + box1.Size.Y * 0.5f, top2 = place2.Y + box2.Offset.Y + box2.Size.Y * 0.5f;
        if (MathF.Abs(top1 - top2) > SAME_LEVEL) return false;
        float apart = MathF.Abs(place1.X + box1.Offset.X - place2.X - box2.Offset.X);
        return apart <= (box1.Size.X + box2.Size.X) * 0.5f + SAME_FLOOR_GAP;
    }

    private void MoveAcross(Nearby near, ref Vector2 moveAmount)
    {
        int side = collisions.faceDir;
        float length = MathF.Abs(moveAmount.X) + m_skinWidth;
        if (MathF.Abs(moveAmount.X) < m_skinWidth) length = 2f * m_skinWidth;
        Vector2 from = side < 0 ? m_raycastOrigins.bottomLeft : m_raycastOrigins.bottomRight;
        Vector2 way = new(side, 0f);
        for (int i = 0; i < m_horizontalRayCount; i++, from.Y += m_horizontalRaySpacing)
        {
            if (!near.Ray(from, way, length, out RayHit hit) || hit.Distance == 0f || !Blocks(hit.Box)) continue;
            moveAmount.X = (hit.Distance - m_skinWidth) * side;
            length = hit.Distance;
            collisions.left = side < 0;
            collisions.right = side > 0;
        }
    }

    private void MoveUpOrDown(Nearby near, ref Vector2 moveAmount)
    {
        int side = Math.Sign(moveAmount.Y);
        float length = MathF.Abs(moveAmount.Y) + m_skinWidth + GROUND_REACH;
        Vector2 from = side < 0 ? m_raycastOrigins.bottomLeft : m_raycastOrigins.topLeft;
        from += new Vector2(moveAmount.X, side * m_raycastYOffest);
        Vector2 way = new(0f, side);
        BeginFall();
        for (int i = 0; i < m_verticalRayCount; i++, from.X += m_verticalRaySpacing)
        {
            if (!near.Ray(from, way, length, out RayHit hit))
            {
                OnNothingBelow();
                continue;
            }
            if (!Lands(hit, side)) continue;
            moveAmount.Y = (hit.Distance - m_skinWidth) * side;
            length = hit.Distance;
            if (collisions.fallingSpringPlatform) continue;
            collisions.below = side < 0;
            collisions.above = side > 0;
            if (side > 0) continue;
            collisions.almostOnGround = true;
            collisions.GroundBox = hit.Box;
            collisions.MovedTiled = hit.Box.Object.Get<TiledInfo>() ?? collisions.MovedTiled;    // a floor's lip belongs to the floor
        }
        EndFall();
    }
}
