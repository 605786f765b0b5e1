namespace Halvanes;

/// <summary>The land behind the road rises with the camera, so that a high road still has woods behind it. They stand a little lower the higher one is.</summary>
public sealed class Horizon : Component, IUpdatable
{
    private const float REST = 3f;         // height of the camera on the lowest road, about
    private const float SHARE = 0.9f;      // of the camera's way that the land goes with it
    private const float LEAST = 0.002f;    // units; what is below it moves only when somebody would see it

    protected override void OnActivated() => ObjectUpdate.I?.RegisterObject(this);
    protected override void OnDeactivated() => ObjectUpdate.I?.UnRigisterObject(this);

    public void OnUpdate()
    {
        if (CameraFollow.I is not { } camera) return;
        float height = MathF.Max(0f, camera.Object.Position.Y - REST) * SHARE;
        Vector3 place = Object.LocalPosition;
        if (MathF.Abs(place.Y - height) > LEAST) Object.LocalPosition = place with { Y = height };
    }
}
