namespace Halvanes;

/// <summary>A box to test against others. Its size is taken once; only its place is live.</summary>
public class BoxHelper
{
    private SceneObject? m_transform;
    private BoxCollider? m_collider;
    private Vector2 m_offset, m_size;

    public void GetInfoFromBoxCollider2D(BoxCollider b)
    {
        m_collider = b;
        m_transform = b.Object;
        Vector2 scale = m_transform.Scale;
        m_offset = b.Offset * scale;
        m_size = b.Size * Vector2.Abs(scale);
        if (MathF.Abs(m_transform.Angle - 90f) >= 1f) return;
        m_offset = new Vector2(m_offset.Y, m_offset.X);
        m_size = new Vector2(m_size.Y, m_size.X);
    }

    /// <summary>A common edge is enough.</summary>
    public bool IsOverlap(BoxHelper box) => IsOverlapPercentage(box, 1f);

    public bool IsOverlap(float leftPos, float bottomPos, float rightPos, float topPos)
    {
        Vector3 centre = GetCenterPos();
        return centre.X - m_size.X * 0.5f <= rightPos && centre.X + m_size.X * 0.5f >= leftPos
            && centre.Y - m_size.Y * 0.5f <= topPos && centre.Y + m_size.Y * 0.5f >= bottomPos;
    }

    public static bool IsOverlap(BoxHelper a, BoxHelper b) => a.IsOverlap(b);

    /// <param name="percentage">How much of the reach to the sides counts.</param>
    public bool IsOverlapPercentage(BoxHelper box, float percentage)
    {
        Vector3 way = GetCenterPos() - box.GetCenterPos();
        return MathF.Abs(way.X) <= (m_size.X + box.m_size.X) * 0.5f * percentage && MathF.Abs(way.Y) <= (m_size.Y + box.m_size.Y) * 0.5f;
    }

    public Vector3 GetCenterPos() => m_transform is null ? default : m_transform.Position + new Vector3(m_offset, 0f);
    public BoxCollider? GetBoxCollider() => m_collider;

    public Bounds GetBounds()
    {
        Vector3 centre = GetCenterPos();
        return Bounds.Around(new Vector2(centre.X, centre.Y), m_size);
    }
}
