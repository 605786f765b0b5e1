namespace Halvanes;

/// <summary>Trembles between a little smaller and a little larger.</summary>
public sealed class Scaler : Component
{
    private const float REACH = 0.15f;       // of its size
    private const float PACE = 90f;          // radians per second

    public float m_speedFactor = 1f;

    private Vector2 m_orgScale;

    protected override void OnCreated() => m_orgScale = Object.LocalScale;
    protected override void OnFrame() => Object.LocalScale = m_orgScale * (1f + REACH * MathF.Sin((float)(Object.Clock.Now * PACE * m_speedFactor % Math.Tau)));
}
