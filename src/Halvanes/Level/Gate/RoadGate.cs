namespace Halvanes;

/// <summary>Bars at the edge where the picture stops: one sees that the road is closed, and when it opens they go up.</summary>
public sealed class RoadGate : Component
{
    private const float HEIGHT = 14f;                    // units: it hangs from above the picture
    private const float SPEED = 4f, PUSH = 40f;          // units per second at first, and how fast that grows
    private const float WIDTH = 0.64f, EDGE = 0.7f;      // units, as drawn; from the picture's edge to its left side
    private const float LOCK = 2.7f;                     // units above the floor

    private float m_speed;                               // 0: closed

    /// <param name="end">The marker at which the picture stops.</param>
    public static void Hang(Road road, Element end)
    {
        Element gate = road.Add(end, "Object", ("at", new Vector2(-EDGE, 0f)));
        road.Add(gate, nameof(RoadGate));
        Element bars = road.Add(gate, "Object", ("at", new Vector2(0f, HEIGHT)), ("size", new Vector2(WIDTH, HEIGHT)), ("pivot", new Vector2(0f, 1f)));
        string colour = Easel.Mix(road.Wood, Colour.White, 0.3f);
        road.Add(bars, "Picture", ("sprite", "level/bars"), ("tiled", true), ("depth", "Objects"), ("colour", colour));
        road.Add(road.Add(gate, "Object", ("at", new Vector2(WIDTH / 2f, 0f))), "Picture", ("sprite", "level/bars-foot"), ("depth", "Objects"), ("order", 1), ("colour", colour));
        road.Add(road.Add(gate, "Object", ("at", new Vector2(WIDTH / 2f, LOCK))), "Picture", ("sprite", "level/bars-lock"), ("depth", "Objects"), ("order", 2));
    }

    public void Open()
    {
        if (m_speed > 0f) return;
        m_speed = SPEED;
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/CheckpointEnabled");
    }

    protected override void OnFrame()
    {
        if (m_speed == 0f) return;
        m_speed += PUSH * Delta;
        Object.LocalPosition += new Vector3(0f, m_speed * Delta, 0f);
        if (Object.LocalPosition.Y > HEIGHT) Object.SetActive(false);
    }
}
