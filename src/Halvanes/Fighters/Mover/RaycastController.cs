namespace Halvanes;

/// <summary>Base of all that feels its way with parallel rays from the edges of its box.</summary>
public class RaycastController : Component
{
    public const float m_skinWidth = 0.015f;    // units; how far inside the box the rays begin

    public int m_collisionMask;                 // layers that the rays meet
    public float m_dstBetweenRays = 0.25f;      // units, about
    public int m_horizontalRayCount, m_verticalRayCount;
    public float m_horizontalRaySpacing, m_verticalRaySpacing;
    public BoxCollider m_collider = null!;
    public RaycastOrigins m_raycastOrigins;

    private TransformDetectChange m_transformChanged;
    private bool m_firstRaycastOrigins = true;

    protected override void OnCreated()
    {
        m_collider = Object.Get<BoxCollider>()!;
        m_transformChanged = new TransformDetectChange(Object);
    }

    protected override void OnFirstFrame() => CalculateRaySpacing();

    /// <summary>Both ends of an edge have a ray, however short it is: with less, small things would fall through floors.</summary>
    public void CalculateRaySpacing()
    {
        Bounds box = InsetBounds();
        Vector2 size = box.Max - box.Min;
        m_horizontalRayCount = Math.Max(2, (int)MathF.Round(size.Y / m_dstBetweenRays));
        m_verticalRayCount = Math.Max(2, (int)MathF.Round(size.X / m_dstBetweenRays));
        m_horizontalRaySpacing = size.Y / (m_horizontalRayCount - 1);
        m_verticalRaySpacing = size.X / (m_verticalRayCount - 1);
    }

    public void UpdateRaycastOrigins()
    {
        if (m_verticalRayCount == 0) CalculateRaySpacing();    // moved before its first frame
        if (!m_transformChanged.OnUpdate() && !m_firstRaycastOrigins) return;
        Bounds box = InsetBounds();
        m_raycastOrigins.bottomLeft = box.Min;
        m_raycastOrigins.bottomRight = new Vector2(box.Max.X, box.Min.Y);
        m_raycastOrigins.topLeft = new Vector2(box.Min.X, box.Max.Y);
        m_raycastOrigins.topRight = box.Max;
        m_firstRaycastOrigins = false;
    }

    /// <summary>The boxes that rays of a move can reach.</summary>
    /// <param name="spare">Units beyond the move.</param>
    protected Nearby FindNearby(Vector2 moveAmount, float spare)
    {
        Vector2 reach = Vector2.Abs(moveAmount) + new Vector2(spare);
        return World.Physics.Near(new Bounds(m_raycastOrigins.bottomLeft - reach, m_raycastOrigins.topRight + reach), m_collisionMask, m_collider);
    }

    private Bounds InsetBounds()
    {
        Bounds box = m_collider.Bounds;
        Vector2 inset = new(m_skinWidth);
        return new Bounds(box.Min + inset, box.Max - inset);
    }
}
