namespace Halvanes;

/// <summary>A blast along the floor. It hurts only at its beginning.</summary>
public class HozDamageExplosion : DamageExplosion
{
    private const float HEIGHT = 1f;    // units up and down
    private const float DRAWN = 3f;     // units to both sides that its effect is drawn for
    private const float CREST = 0.6f;   // units before and behind the crest of one that runs

    public float m_hozSize = 3f;        // units to both sides
    public float m_activeTimer = 0.5f;  // seconds
    public int m_floors;                // layers: its crests end where these do. 0: they go on
    public float m_speed;               // of its crests in units per second: they hurt where they are drawn. 0: it is everywhere at once

    public override bool IsInExArea(Vector3 pos)
    {
        float away = MathF.Abs(Object.Position.X - pos.X);
        return m_started && m_stateTime <= m_activeTimer && MathF.Abs(Object.Position.Y - pos.Y) < HEIGHT
            && away < m_hozSize && (m_speed == 0f || MathF.Abs(away - m_speed * m_stateTime) < CREST);
    }

    public override float GetDamageRadius() => m_hozSize;
    protected override float LookScale => m_speed == 0f ? m_hozSize / DRAWN : 1f;

    protected override void GoOff()
    {
        base.GoOff();
        if (m_floors != 0) m_effect?.KeepBetween(FloorEnd(-1f), FloorEnd(1f));
    }

    private float FloorEnd(float side)
    {
        const float STEP = 0.25f, UP = 0.5f, DEEP = 1f;    // units
        Vector3 place = Object.Position;
        for (float away = 2f * STEP; away < m_hozSize; away += STEP)
            if (!World.Physics.Ray(new Vector2(place.X + side * away, place.Y + UP), -Vector2.UnitY, DEEP, m_floors, out _)) return place.X + side * (away - STEP);
        return side * float.PositiveInfinity;
    }
}
