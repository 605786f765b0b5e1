namespace Halvanes;

/// <summary>A stream, flame or beam that carries its owner's striking box.</summary>
public class ParticleBullet : Component
{
    public void Shot(Entity owned, Vector3 pos) { }
    public void Stop() { }
    public void Deactive() { }
}
