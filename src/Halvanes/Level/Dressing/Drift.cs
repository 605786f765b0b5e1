namespace Halvanes;

/// <summary>The wind carries what is below it: clouds, birds, leaves. Who leaves the picture on one side comes in on the other.</summary>
public sealed class Drift : Component, IUpdatable
{
    private const float CAMERA = 10f;              // units before the road
    private const float FLUTTER_SPEED = 7f;        // radians per second

    public Vector2 m_speed;                        // units per second, as seen
    public Vector2 m_room = new(24f, 0f);          // units, as seen; without a height they stay at theirs
    public float m_flutter;                        // the share of its height that a thing loses and wins again

    private Vector3[] m_homes = [];
    private Vector2[] m_sizes = [];
    private float m_time;                          // seconds

    protected override void OnCreated()
    {
        m_homes = new Vector3[Object.Children.Count];
        m_sizes = new Vector2[m_homes.Length];
        for (int i = 0; i < m_homes.Length; i++) (m_homes[i], m_sizes[i]) = (Object.Children[i].LocalPosition, Object.Children[i].LocalScale);
    }

    protected override void OnActivated() => ObjectUpdate.I?.RegisterObject(this);
    protected override void OnDeactivated() => ObjectUpdate.I?.UnRigisterObject(this);

    public void OnUpdate()
    {
        if (CameraFollow.I is not { } camera) return;
        m_time += Delta;
        Vector3 eye = camera.Object.Position;
        for (int i = 0; i < m_homes.Length; i++)
        {
            SceneObject thing = Object.Children[i];
            Vector3 home = m_homes[i];
            float larger = (CAMERA + home.Z) / CAMERA;
            home.X = eye.X + Wrap((home.X - eye.X) / larger + m_speed.X * m_time, m_room.X) * larger;
            if (m_room.Y > 0f) home.Y = eye.Y + Wrap((home.Y - eye.Y) / larger + m_speed.Y * m_time, m_room.Y) * larger;
            thing.LocalPosition = home;
            if (m_flutter > 0f) thing.LocalScale = m_sizes[i] with { Y = m_sizes[i].Y * (1f - m_flutter * (0.5f + 0.5f * MathF.Sin(m_time * FLUTTER_SPEED + i * 2f))) };
        }
    }

    /// <summary>From half a room to the left of the middle to half a room to the right.</summary>
    private static float Wrap(float place, float room) => place - MathF.Floor(place / room + 0.5f) * room;
}
