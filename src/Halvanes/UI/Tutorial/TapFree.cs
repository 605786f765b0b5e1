namespace Halvanes;

/// <summary>Somebody holds the hero: a sound tells the player to hammer away.</summary>
public sealed class TapFree : Component
{
    public float m_time = 0.25f;    // seconds between two sounds

    private float m_countTime;

    protected override void OnFrame()
    {
        m_countTime += Delta;
        if (m_countTime <= m_time) return;
        m_countTime = 0f;
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/TutorialFree");
    }
}
