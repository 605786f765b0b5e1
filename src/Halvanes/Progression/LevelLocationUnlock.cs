namespace Halvanes;

/// <summary>The lid of a closed level breaks and falls to both sides.</summary>
public sealed class LevelLocationUnlock : Component
{
    private const float TIME = 1.5f;    // seconds

    public Puppet m_skel = null!;

    private double m_startTimer = -1;
    private bool m_started;

    protected override void OnFirstFrame()
    {
        if (!m_started) Object.SetActive(false);
    }

    public void UnlockNewLevel()
    {
        Object.SetActive(true);
        m_skel.Play("inside");
        (m_started, m_startTimer) = (true, World.Clock.Now);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/UnlockNewLevel");
    }

    public bool IsFinished() => !m_started || World.Clock.Now - m_startTimer > TIME;
    public void ResetMe() => m_started = false;
}
