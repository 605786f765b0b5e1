namespace Halvanes;

/// <summary>One coin of the shower.</summary>
public sealed class UICoinDrop : Component
{
    public float m_gravity = -500f, m_gravityVar = 50f;    // canvas units per second, each second

    private Vector2 m_vel;
    private float m_currGravity, m_delayTimer;

    /// <param name="delay">It lets the others go first, for up to a second.</param>
    public void Spawn(float x, float y, bool delay)
    {
        float spread = MathF.Abs(m_gravityVar);
        m_currGravity = m_gravity + World.Dice.Float(-spread, spread);
        Object.LocalPosition = new Vector3(x, y, 0f);
        m_vel = Vector2.Zero;
        m_delayTimer = delay ? World.Dice.Float(0f, 1f) : 0f;
    }

    /// <returns>Whether it has landed.</returns>
    public bool OnUpdate(float limitY)
    {
        m_delayTimer -= Delta;
        if (m_delayTimer > 0f) return false;
        m_vel.Y += m_currGravity * Delta;
        Object.LocalPosition += new Vector3(m_vel * Delta, 0f);
        return Object.LocalPosition.Y <= limitY;
    }
}
