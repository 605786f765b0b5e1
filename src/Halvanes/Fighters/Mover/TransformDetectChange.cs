namespace Halvanes;

/// <summary>Notices whether an object has moved, turned or changed its size since the last question.</summary>
public struct TransformDetectChange(SceneObject transform)
{
    public readonly SceneObject m_transform = transform;
    public Vector3 m_pos = transform.Position;
    public float m_rot = transform.Angle;
    public Vector2 m_scale = transform.Scale;

    public bool OnUpdate()
    {
        Vector3 pos = m_transform.Position;
        float rot = m_transform.Angle;
        Vector2 scale = m_transform.Scale;
        if (pos == m_pos && rot == m_rot && scale == m_scale) return false;
        (m_pos, m_rot, m_scale) = (pos, rot, scale);
        return true;
    }
}
