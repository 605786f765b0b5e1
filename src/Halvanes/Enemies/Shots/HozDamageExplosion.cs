namespace Halvanes;

/// <summary>A blast along the floor. It hurts only at its beginning.</summary>
public class HozDamageExplosion : DamageExplosion
{
    private const float HEIGHT = 1f;    // units up and down
    private const float DRAWN = 3f;     // units to both sides that its effect is drawn for

    public float m_hozSize = 3f;        // units to both sides
    public float m_activeTimer = 0.5f;  // seconds

    public override bool IsInExArea(Vector3 pos) => m_started && m_stateTime <= m_activeTimer
        && MathF.Abs(Object.Position.Y - pos.Y) < HEIGHT && MathF.Abs(Object.Position.X - pos.X) < m_hozSize;

    public override float GetDamageRadius() => m_hozSize;
    protected override float LookScale => m_hozSize / DRAWN;
}
