namespace Halvanes;

/// <summary>Grass and vines that sway in the wind. Grass makes way for the hero. They stand from left to right.</summary>
public sealed class Meadow : Component, IUpdatable
{
    private const float VIEW = 15f;                    // units to each side of the camera
    private const float SWAY = 4f, SWAY_SPEED = 1.7f;  // degrees; radians per second
    private const float REACH = 0.9f, BEND = 22f;      // units from the hero; degrees
    private const float EASE = 0.18f;                  // of the way, each step

    public float m_wind;                               // units per second

    private int m_first;                               // the leftmost in view
    private float m_time;                              // seconds

    protected override void OnActivated() => ObjectUpdate.I?.RegisterObject(this);
    protected override void OnDeactivated() => ObjectUpdate.I?.UnRigisterObject(this);

    public void OnUpdate()
    {
        if (CameraFollow.I is not { } camera || Player.I is not { } hero) return;
        m_time += Delta;
        float left = camera.Object.Position.X - VIEW, right = left + 2f * VIEW;
        IReadOnlyList<SceneObject> tufts = Object.Children;
        while (m_first > 0 && tufts[m_first - 1].LocalPosition.X > left) m_first--;
        while (m_first < tufts.Count && tufts[m_first].LocalPosition.X < left) m_first++;
        Vector3 feet = hero.Object.Position;
        float time = m_time * SWAY_SPEED, lean = -Math.Clamp(m_wind * 3f, -9f, 9f);
        for (int i = m_first; i < tufts.Count && tufts[i].LocalPosition.X < right; i++)
        {
            SceneObject tuft = tufts[i];
            Vector3 place = tuft.LocalPosition;
            float wanted = lean + MathF.Sin(time - place.X * 0.6f) * (SWAY + MathF.Abs(lean) * 0.5f), away = place.X - feet.X;
            if (MathF.Abs(away) < REACH && MathF.Abs(place.Y - feet.Y) < 0.5f) wanted = (away < 0f ? BEND : -BEND) * (1f - MathF.Abs(away) / REACH * 0.5f);
            float angle = tuft.LocalAngle;
            if (angle > 180f) angle -= 360f;
            tuft.LocalAngle = angle + (wanted - angle) * EASE;
        }
    }
}
