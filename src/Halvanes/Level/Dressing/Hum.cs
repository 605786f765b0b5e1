namespace Halvanes;

/// <summary>A machine that one hears from near.</summary>
public sealed class Hum : Component
{
    private const float NEAR = 1.5f, FAR = 8f;    // units between its box and the hero: as loud as can be, and silent

    public string m_sound = "";
    public bool m_rests;                          // it is silent while it stands

    private BoxCollider m_box = null!;
    private Vector3 m_last;

    /// <summary>Its loop is made ready while the level opens: later on that would cost a picture.</summary>
    protected override void OnFirstFrame()
    {
        (m_box, m_last) = (Object.Get<BoxCollider>()!, Object.Position);
        Level.I?.m_hums.Hear(m_sound, 0f);
    }

    protected override void OnFrame()
    {
        bool runs = !m_rests || Object.Position != m_last;
        m_last = Object.Position;
        if (!runs || Player.I is not { } hero || Level.I is not { } level) return;
        Vector2 place = new(hero.Object.Position.X, hero.Object.Position.Y);
        Bounds box = m_box.Bounds;
        float distance = Vector2.Distance(place, Vector2.Clamp(place, box.Min, box.Max));
        if (distance < FAR) level.m_hums.Hear(m_sound, Math.Clamp((FAR - distance) / (FAR - NEAR), 0f, 1f));
    }
}
