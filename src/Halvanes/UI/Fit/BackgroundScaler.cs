namespace Halvanes;

/// <summary>A picture that always covers what a flat camera shows.</summary>
public sealed class BackgroundScaler : OnScreenResize
{
    private Picture m_sprite = null!;
    private Camera? m_camera;
    private float m_fCameraOrthographicSize = -1f;    // the height that the camera showed last

    protected override void OnCreated() => m_sprite = Object.Get<Picture>()!;

    protected override void OnFrame()
    {
        if (!m_camera.Exists() || m_camera.FlatHeight != m_fCameraOrthographicSize) OnResize();
    }

    public override void OnResize()
    {
        base.OnResize();
        if (!m_camera.Exists() || !m_camera.Object.IsActive) m_camera = World.Find<Camera>();
        if (!m_camera.Exists() || m_sprite.Sprite is not { } sprite) return;
        m_fCameraOrthographicSize = m_camera.FlatHeight;
        float width = World.Screen.Size.X / World.Screen.Size.Y * m_camera.FlatHeight;
        Object.LocalScale = new Vector2(MathF.Max(width / sprite.Size.X, m_camera.FlatHeight / sprite.Size.Y));
    }
}
