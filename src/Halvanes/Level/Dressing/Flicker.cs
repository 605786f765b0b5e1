namespace Halvanes;

/// <summary>A light with a loose contact: it goes out twice, then it burns for a while.</summary>
public sealed class Flicker : Component
{
    private const float ROUND = 2.5f;    // seconds
    private const byte DIM = 40;

    public float m_begin;                // seconds that it is ahead of others

    private Visual m_light = null!;

    protected override void OnCreated() => m_light = Object.Get<Visual>()!;

    protected override void OnFrame()
    {
        float time = (float)((Object.Clock.Now + m_begin) % ROUND);
        m_light.Colour = m_light.Colour with { A = time is < 0.08f or (> 0.2f and < 0.34f) or (> 0.42f and < 0.48f) ? DIM : byte.MaxValue };
    }
}
