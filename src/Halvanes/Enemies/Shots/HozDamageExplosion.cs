namespace Halvanes;

/// <summary>A blast along the floor. It hurts only at its beginning.</summary>
public class HozDamageExplosion : DamageExplosion
{
    private const float HEIGHT = 1f;    // units up and down
    private const float DRAWN = 3f;     // units to both sides that its effect is drawn for
    private const float CREST = 0.6f;   // units before and behind the crest of one that runs

    public float m_hozSize = 3f;        // units to both sides
    public float m_activeTimer = 0.5f;  // seconds
    public float m_speed;               // of its crests in units per second: they hurt where they are drawn. 0: it is everywhere at once

    public override bool IsInExArea(Vector3 pos)
    {
        float away = MathF.Abs(Object.Position.X - pos.X);
        return m_started && m_stateTime <= m_activeTimer && MathF.Abs(Object.Position.Y - pos.Y) < HEIGHT
            && away < m_hozSize && (m_speed == 0f || MathF.Abs(away - m_speed * m_stateTime) < CREST);
    }

    public override float GetDamageRadius() => m_hozSize;
    protected override float LookScale => m_speed == 0f ? m_hozSize / DRAWN : 1f;
}
