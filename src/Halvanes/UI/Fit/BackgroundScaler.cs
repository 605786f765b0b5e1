namespace Halvanes;

/// <summary>A picture that always covers what a flat camera shows.</summary>
public sealed class BackgroundScaler : OnScreenResize
{
    private Picture m_sprite = null!;
    private float m_fCameraOrthographicSize = -1f;    // the height that the camera showed last

    protected override void OnCreated() => m_sprite = Object.Get<Picture>()!;

    protected override void OnFrame()
    {
        if (World.Find<Camera>() is { } camera && camera.FlatHeight != m_fCameraOrthographicSize) OnResize();
    }

    public override void OnResize()
    {
        base.OnResize();
        if (World.Find<Camera>() is not { } camera || m_sprite.Sprite is not { } sprite) return;
        m_fCameraOrthographicSize = camera.FlatHeight;
        float width = World.Screen.Size.X / World.Screen.Size.Y * camera.FlatHeight;
        Object.LocalScale = new Vector2(MathF.Max(width / sprite.Size.X, camera.FlatHeight / sprite.Size.Y));
    }
}
