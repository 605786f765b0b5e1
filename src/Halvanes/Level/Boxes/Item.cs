namespace Halvanes;

/// <summary>A small thing that is tossed aside when it appears, falls, and lies where it lands.</summary>
public class Item : Component
{
    private const float ASIDE = 7f, UP = 3f;    // units per second: at most, and always
    private const float NEAR = 0.5f;            // units around a box in which it still touches

    public Pickup.TYPE m_itemType;
    public float m_gravity = -20f;              // units per second, each second

    private BoxCollider? m_boxCollider;
    private Controller2D m_controller = null!;
    private Vector2 m_velocity;

    protected override void OnFirstFrame()
    {
        m_controller = Object.Get<Controller2D>()!;
        m_velocity = new Vector2(World.Dice.Float(-ASIDE, ASIDE), UP);
        m_controller.Move(m_velocity * Delta, false);
    }

    protected override void OnFrame()
    {
        m_velocity.Y += m_gravity * Delta;
        m_controller.Move(m_velocity * Delta, false);
        ref CollisionInfo touched = ref m_controller.collisions;
        if (touched.left || touched.right) m_velocity.X = 0f;
        if (touched.above || touched.below) m_velocity = default;
    }

    public BoxCollider GetCollider() => m_boxCollider ??= Object.Get<BoxCollider>()!;
    public bool CheckCollision(BoxCollider coll) => CheckCollision(coll.Bounds.Grown(NEAR));
    public bool CheckCollision(Bounds bounds) => bounds.Touches(GetCollider().Bounds);
}
