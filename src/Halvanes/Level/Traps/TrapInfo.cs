namespace Halvanes;

/// <summary>Where a trap is and how it can be touched.</summary>
public struct TrapInfo
{
    public SceneObject m_transform;
    public BoxCollider m_boxCollider2D;
    public Vector3 m_originPos;
    public float m_topOffset, m_bottomOffset, m_rightOffset, m_leftOffset;    // units to its edges
    public bool m_canMove, m_canThrough;
    public bool m_noHorizontalHit;                                            // from the side it is only a wall

    public TrapInfo(BoxCollider boxCollider, SceneObject transform, bool canMove, bool canThrough)
    {
        m_boxCollider2D = boxCollider;
        m_transform = transform;
        m_originPos = transform.Position;
        Vector2 half = boxCollider.Size * 0.5f;
        (m_topOffset, m_bottomOffset) = (half.Y + boxCollider.Offset.Y, half.Y - boxCollider.Offset.Y);
        (m_rightOffset, m_leftOffset) = (half.X + boxCollider.Offset.X, half.X - boxCollider.Offset.X);
        (m_canMove, m_canThrough) = (canMove, canThrough);
    }

    public readonly Vector3 GetPos() => m_canMove ? m_transform.Position : m_originPos;
    public readonly Vector3 GetLimitRightPos() => GetPos() + new Vector3(m_rightOffset, 0f, 0f);
    public readonly Vector3 GetLimitLeftPos() => GetPos() - new Vector3(m_leftOffset, 0f, 0f);
    public readonly Vector3 GetLimitTopPos() => GetPos() + new Vector3(0f, m_topOffset, 0f);
    public readonly Vector3 GetLimitBottomPos() => GetPos() - new Vector3(0f, m_bottomOffset, 0f);
}
