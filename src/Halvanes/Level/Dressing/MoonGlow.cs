namespace Halvanes;

/// <summary>Lets a light breathe.</summary>
public class MoonGlow : Component
{
    private const float PERIOD = 4f;                   // seconds
    private const float MIDDLE = 0.8f, CHANGE = 0.2f;  // of its alpha

    private Visual m_renderer = null!;
    private Colour m_color;

    protected override void OnCreated()
    {
        m_renderer = Object.Get<Visual>()!;
        m_color = m_renderer.Colour;
    }

    protected override void OnFrame()
    {
        float alpha = MIDDLE + CHANGE * MathF.Sin((float)(Object.Clock.Now % PERIOD) / PERIOD * 2f * MathF.PI);
        m_renderer.Colour = m_color with { A = (byte)MathF.Round(alpha * 255f) };
    }
}
