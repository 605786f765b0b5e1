namespace Halvanes;

/// <summary>Told when the window has another size.</summary>
public class OnScreenResize : Component
{
    public virtual void OnResize() { }
    public virtual void ResetMe() { }
}
