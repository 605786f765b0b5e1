namespace Halvanes;

/// <summary>A ring that opens where a star lands.</summary>
public sealed class CircleEffect : Component
{
    private const float TIME = 1.25f;    // seconds

    public Picture m_image = null!;

    private float m_timer;

    protected override void OnFrame()
    {
        m_timer += Delta;
        float scale = MathF.Pow(Math.Clamp(m_timer / TIME, 0f, 1f), 0.25f);
        Object.LocalScale = new Vector2(scale);
        m_image.Colour = m_image.Colour with { A = (byte)((1f - scale) * byte.MaxValue) };
        if (m_timer >= TIME) Object.SetActive(false);
    }

    public void StartEffect(Vector3 pos)
    {
        Object.Position = pos;
        Object.LocalScale = Vector2.Zero;
        m_timer = 0f;
        Object.SetActive(true);
    }
}
