namespace Halvanes.Engine;

/// <summary>One piece. Lengths are those of the world or canvas; of the object, if it follows that.</summary>
internal struct Particle
{
    public Vector3 Place, Speed;
    public Vector2 Scale;            // signed: negative x mirrors
    public float Age, Life;          // seconds
    public float Angle, Spin;        // degrees, and degrees per second
    public int Number;               // since Play
}
