namespace Halvanes;

/// <summary>Where a trap is and how it can be touched.</summary>
public struct TrapInfo
{
    public SceneObject? m_transform;
    public BoxCollider? m_boxCollider2D;
    public Vector3 m_originPos;
    public float m_topOffset, m_bottomOffset, m_rightOffset, m_leftOffset;
    public bool m_canMove, m_canThrough, m_noHorizontalHit;

    public readonly Vector3 GetPos() => m_canMove ? m_transform!.Position : m_originPos;
}
