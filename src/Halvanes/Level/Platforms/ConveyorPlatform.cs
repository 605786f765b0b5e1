namespace Halvanes;

/// <summary>A belt that carries whoever stands on it.</summary>
public class ConveyorPlatform : Component
{
    public bool m_isHaveController;

    public void CalculatePassengerMovement(SceneObject hitTransform) { }
    public void RemoveTransform(SceneObject transform) { }
    public bool IsNullController() => true;
}
