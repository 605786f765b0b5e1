namespace Halvanes;

/// <summary>Somebody sleeps.</summary>
public sealed class Breathing : Component
{
    public float m_reach = 0.03f;            // of the height
    public float m_time = 2f;                // seconds for a breath

    protected override void OnFrame()
    {
        float wave = (float)Math.Sin(Object.Clock.Now * Math.Tau / m_time);
        Object.LocalScale = Object.LocalScale with { Y = 1f + m_reach * wave };
    }
}
