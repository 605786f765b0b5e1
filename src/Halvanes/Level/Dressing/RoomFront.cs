namespace Halvanes;

/// <summary>The dark before a room over the road: from below one sees that somebody is in there. It clears for whoever comes in.</summary>
public sealed class RoomFront : Component
{
    private const float DARK = 0.72f, SPEED = 3f;    // how much it hides; shares a second
    private const float BEFORE = 1f;                 // units before its open side and below its floor, where it clears already

    private static readonly Colour INK = new(0x1c, 0x16, 0x38);

    public Vector2 m_size;    // units, from its upper left corner

    private Picture m_wall = null!;
    private float m_share = 1f;

    protected override void OnCreated()
    {
        m_wall = Object.GetBelow<Picture>()!;
        Show();
    }

    protected override void OnFrame()
    {
        if (Player.I is not { } hero) return;
        Vector3 way = hero.Object.Position - Object.Position;
        bool isIn = way.X > -BEFORE && way.X < m_size.X && way.Y < 0f && way.Y > -m_size.Y - BEFORE;
        float goal = isIn ? 0f : 1f;
        if (m_share == goal) return;
        m_share = Math.Clamp(m_share + (isIn ? -SPEED : SPEED) * Delta, 0f, 1f);
        Show();
    }

    private void Show() => m_wall.Colour = INK with { A = (byte)(m_share * DARK * byte.MaxValue) };
}
