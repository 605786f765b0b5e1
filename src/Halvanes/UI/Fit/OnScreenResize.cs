namespace Halvanes;

/// <summary>Told when the window has another size, and once at the beginning.</summary>
public class OnScreenResize : Component
{
    private Vector2 m_lastScreen = -Vector2.One;    // pixels

    protected override void OnActivated()
    {
        World.Screen.Resized += Check;
        Check();
    }

    protected override void OnDeactivated() => World.Screen.Resized -= Check;

    /// <summary>Overriding classes call the base first.</summary>
    public virtual void OnResize() => m_lastScreen = World.Screen.Size;

    /// <summary>As if the window had just opened.</summary>
    public virtual void ResetMe()
    {
        m_lastScreen = -Vector2.One;
        Check();
    }

    private void Check()
    {
        if (World.Screen.Size != m_lastScreen) OnResize();
    }
}
