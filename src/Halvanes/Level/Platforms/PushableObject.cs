namespace Halvanes;

/// <summary>A block that falls until it stands.</summary>
public class PushableObject : Component
{
    public float m_gravity = 12f;    // units per second, each second

    private Controller2D m_controller = null!;
    private Vector3 m_velocity;

    protected override void OnCreated() => m_controller = Object.Get<Controller2D>()!;

    protected override void OnFrame()
    {
        m_velocity.Y -= m_gravity * Delta;
        m_controller.Move(new Vector2(m_velocity.X, m_velocity.Y) * Delta, false);
        if (m_controller.collisions.below) m_velocity = default;
    }

    /// <returns>How far it really went.</returns>
    public Vector2 Push(Vector2 amount) => m_controller.Move(amount, false);
}
