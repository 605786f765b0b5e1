namespace Halvanes;

/// <summary>Blinks, once the player has had time to read.</summary>
public sealed class TapToContinueText : Component
{
    public float m_delayTimer = 1.25f;    // seconds

    private Label m_text = null!;
    private float m_time;

    protected override void OnCreated() => m_text = Object.Get<Label>()!;
    protected override void OnActivated() => ResetMe();
    protected override void OnDeactivated() => ResetMe();

    protected override void OnFrame()
    {
        m_time += World.RealClock.Delta;
        Show(m_time <= m_delayTimer ? 0f : 1f - Math.Clamp(MathF.Sin((m_time - m_delayTimer) * MathF.PI + MathF.PI / 2f), 0f, 1f));
    }

    public bool IsShowing() => m_time > m_delayTimer + 0.1f;

    public void ResetMe()
    {
        m_time = 0f;
        Show(0f);
    }

    private void Show(float alpha) => m_text.Colour = m_text.Colour with { A = (byte)(alpha * byte.MaxValue) };
}
