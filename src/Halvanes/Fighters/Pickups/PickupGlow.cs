namespace Halvanes;

/// <summary>The light behind a pickup comes and goes.</summary>
public sealed class PickupGlow : Component
{
    private const float PACE = 2.5f * MathF.PI;    // 0.8 seconds from one light to the next

    public Colour m_glowCol = Colour.White;
    public Picture m_renderer = null!;

    protected override void OnFrame()
    {
        float light = MathF.Sin((float)Object.Clock.Now * PACE) * 0.5f + 0.5f;
        m_renderer.Colour = m_glowCol = m_glowCol with { A = (byte)(light * byte.MaxValue) };
    }
}
