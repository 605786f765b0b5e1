namespace Halvanes;

/// <summary>How a carrier moves somebody in this step.</summary>
public readonly struct PassengerMovement(SceneObject _transform, Vector3 _velocity, bool _standingOnPlatform, bool _moveBeforePlatform)
{
    public readonly SceneObject transform = _transform;
    public readonly Vector3 velocity = _velocity;    // units
    public readonly bool standingOnPlatform = _standingOnPlatform;
    public readonly bool moveBeforePlatform = _moveBeforePlatform;
    public readonly Controller2D? controller2D = _transform.Get<Controller2D>();
}
