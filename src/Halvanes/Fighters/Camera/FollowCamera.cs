namespace Halvanes;

/// <summary>Goes along with the picture: its place counts from the camera.</summary>
public sealed class FollowCamera : Component
{
    protected override void OnFirstFrame()
    {
        if (CameraFollow.I is { } camera) Object.SetParent(camera.Object, stay: false);
    }
}
