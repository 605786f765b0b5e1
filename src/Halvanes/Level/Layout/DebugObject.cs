namespace Halvanes;

/// <summary>An object that only helps while a level is built.</summary>
public sealed class DebugObject : Component
{
    protected override void OnCreated() => Object.SetActive(false);
}
