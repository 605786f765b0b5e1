namespace Halvanes;

/// <summary>Pictures of any size are as wide as the first one.</summary>
public sealed class UIFixedWSize : Component
{
    private Picture m_image = null!;
    private Vector2 m_vOrgScale;
    private float m_orgWidth;
    private Sprite? m_overrideSprite;        // seen last

    protected override void OnCreated()
    {
        m_image = Object.Get<Picture>()!;
        m_vOrgScale = Object.LocalScale;
        m_orgWidth = m_image.Sprite?.Size.X ?? 0f;
    }

    protected override void OnFrame()
    {
        if ((m_image.Instead ?? m_image.Sprite) is not { } sprite || sprite == m_overrideSprite) return;
        m_overrideSprite = sprite;
        Object.LocalScale = m_vOrgScale * (m_orgWidth / sprite.Size.X);
    }
}
