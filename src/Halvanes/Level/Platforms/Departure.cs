namespace Halvanes;

/// <summary>A train's bell: it rings a second before it leaves, and the signals of its station light up.</summary>
public sealed class Departure : Component
{
    private const float WARN_TIME = 1f;    // seconds

    public SceneObject[] m_signals = [];

    private PlatformController m_train = null!;
    private bool m_rings;

    protected override void OnFirstFrame() => m_train = Object.Get<PlatformController>()!;

    protected override void OnFrame()
    {
        bool rings = m_train.TimeToMove is > 0f and <= WARN_TIME;
        if (rings == m_rings) return;
        m_rings = rings;
        foreach (SceneObject signal in m_signals) signal.SetActive(rings);
        if (rings) SoundManager.PlaySoundEvent("event:/gameplay/Effect/Warning");
    }
}
