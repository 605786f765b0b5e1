namespace Halvanes;

/// <summary>A shot that stands in the level, aimed, and flies straight on as soon as it is switched on.</summary>
public sealed class BossBullet : Component
{
    private const int DAMAGE = 5;
    private const float NOSE = 0.1f;    // units before it that it feels

    public int m_collisionMasks;        // layers that stop it
    public float m_speed = 10f;         // units per second
    public Vector3 m_direction = -Vector3.UnitX;

    protected override void OnFrame()
    {
        Object.Position += m_direction * (m_speed * Delta);
        Vector3 place = Object.Position;
        if (World.Physics.Ray(new Vector2(place.X, place.Y), new Vector2(m_direction.X, m_direction.Y), NOSE, m_collisionMasks, out RayHit hit, Object.Get<BoxCollider>()))
        {
            Object.SetActive(false);
            if (Player.I is { } hero && hit.Box == hero.GetCollider())
                hero.TakeHit(new Hit { By = Hit.Kind.Blow, Damage = DAMAGE, Way = new Vector3(m_direction.X, 0f, 1f), Place = place, From = Object });
        }
        else if (CameraFollow.I?.IsOutSideScreen(place, 0f) == true)
        {
            Object.SetActive(false);
        }
    }
}
