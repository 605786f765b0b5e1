namespace Halvanes;

/// <summary>Pictures of any shape keep it in the same frame: the longer side fits.</summary>
public sealed class UIFixedSize : Component
{
    private Picture m_image = null!;
    private Vector2 m_vOrgScale;
    private Sprite? m_overrideSprite;        // seen last

    protected override void OnCreated()
    {
        m_image = Object.Get<Picture>()!;
        m_vOrgScale = Object.LocalScale;
    }

    protected override void OnFrame()
    {
        if ((m_image.Instead ?? m_image.Sprite) is not { } sprite || sprite == m_overrideSprite) return;
        m_overrideSprite = sprite;
        Object.LocalScale = m_vOrgScale * sprite.Size / MathF.Max(sprite.Size.X, sprite.Size.Y);
    }
}
