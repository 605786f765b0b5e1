namespace Halvanes;

/// <summary>Shakes one object towards the picture and back.</summary>
public sealed class ShakeCamera : Component
{
    private const float INTENSITY = 0.03f, DECAY = 0.1f, WAY = 4f;    // units; per step; times the intensity

    public Vector3 originPosition;
    public float originRotation;    // degrees
    public float shake_decay, shake_intensity;

    public static ShakeCamera? Instance { get => Only<ShakeCamera>.One; private set => Only<ShakeCamera>.One = value; }

    protected override void OnCreated() => Instance = this;
    protected override void OnFirstFrame() => Remember();

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    protected override void OnFrame()
    {
        if (shake_intensity > 0f)
        {
            Object.Position = originPosition + new Vector3(0f, 0f, World.Dice.InSphere().Z * WAY * shake_intensity);
            shake_intensity -= shake_decay;
            return;
        }
        Object.Position = originPosition;
        Object.LocalAngle = originRotation;
    }

    public void Shake() => Shake(INTENSITY, DECAY);

    public void Shake(float intensity, float decay)
    {
        if (shake_intensity <= 0f) Remember();    // not the place of a shake
        (shake_intensity, shake_decay) = (intensity, decay);
    }

    private void Remember() => (originPosition, originRotation) = (Object.Position, Object.LocalAngle);
}
