namespace Halvanes;

/// <summary>Stays as wide as it was drawn while its area grows with its content.</summary>
public sealed class UICPFixedWSize : Component
{
    private const float BARELY = 0.1f;       // canvas units: smaller changes are none

    private Area m_transform = null!;
    private Vector2 m_vOrgScale;
    private float m_orgWidth, m_sizeWidth;

    protected override void OnCreated()
    {
        m_transform = Object.Get<Area>()!;
        m_vOrgScale = Object.LocalScale;
        m_orgWidth = m_sizeWidth = m_transform.Extent.X;
    }

    protected override void OnFrame()
    {
        float width = m_transform.Extent.X;
        if (MathF.Abs(width - m_sizeWidth) <= BARELY) return;
        m_sizeWidth = width;
        Object.LocalScale = m_vOrgScale * (m_orgWidth / m_sizeWidth);
    }
}
