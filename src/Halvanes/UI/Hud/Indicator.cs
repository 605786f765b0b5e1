namespace Halvanes;

/// <summary>An arrow to what is out of the picture.</summary>
public class Indicator : Component
{
    public void AddIndicator(SceneObject from, SceneObject to) { }
    public SceneObject? GetCurrTarget() => null;
    public void ResetMe() { }
}
