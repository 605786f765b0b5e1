namespace Halvanes;

/// <summary>Sways about its place.</summary>
public class Mover : Component
{
    public Vector3 m_moveSpeed = Vector3.One;    // times a second
    public Vector3 m_minMovePos, m_maxMovePos = Vector3.One;

    private Vector3 m_orgPos;
    private float m_timer;

    protected override void OnFirstFrame() => m_orgPos = Object.LocalPosition;

    protected override void OnFrame()
    {
        m_timer += Delta;
        Vector3 way = m_minMovePos + (m_maxMovePos - m_minMovePos) * new Vector3(Share(m_moveSpeed.X), Share(m_moveSpeed.Y), Share(m_moveSpeed.Z));
        Object.LocalPosition = m_orgPos + Vector3.Transform(way, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, Object.Angle * MathF.PI / 180f));
    }

    public void SetOrgPos(Vector3 v) => m_orgPos = v;
    public Vector3 GetOrgPos() => m_orgPos;

    private float Share(float speed) => (MathF.Sin(m_timer * speed * 2f * MathF.PI) + 1f) * 0.5f;
}
