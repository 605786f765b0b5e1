namespace Halvanes;

/// <summary>A blade that flies straight on, spins, and hurts the hero in its way. Nothing stops it.</summary>
public class BoomerangWeapon : Component
{
    private const int DAMAGE = 5;
    private const float REACH = 0.1f;    // units ahead

    public float m_speed = 10f;          // units per second
    public float m_angle = 10f;          // degrees per step
    public int m_collisionMasks;
    public Vector3 m_direction = -Vector3.UnitX;

    protected override void OnFrame()
    {
        Object.Position += m_direction * m_speed * Delta;
        Object.LocalAngle += m_angle;
        Vector3 place = Object.Position;
        Vector2 way = new(m_direction.X, m_direction.Y);
        if (!World.Physics.Ray(new Vector2(place.X, place.Y), way, REACH, m_collisionMasks, out RayHit hit)) return;
        if (hit.Box.Object.Get<Player>() is { } hero) hero.TakeDamage(DAMAGE, new Vector3(m_direction.X, 0f, 1f), PlayerSkel.DamageType.Normal, false, true);
    }
}
