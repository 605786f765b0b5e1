namespace Halvanes;

/// <summary>Somebody holds the hero: a sign and a sound tell the player to hammer away, and on which key.</summary>
public sealed class TapFree : Component
{
    public float m_time = 0.25f;    // seconds between two sounds
    public SceneObject? m_key;      // what names it

    private float m_countTime;

    protected override void OnActivated() => FaceThePlayer();

    protected override void OnFrame()
    {
        FaceThePlayer();
        m_countTime += Delta;
        if (m_countTime <= m_time) return;
        m_countTime = 0f;
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/TutorialFree");
    }

    /// <summary>The hero's left is no mirror for letters.</summary>
    private void FaceThePlayer()
    {
        m_key?.SetActive(KeyCap.KeysInUse);
        if (Object.Parent is { } hero) Object.LocalScale = new Vector2(hero.Scale.X < 0f ? -1f : 1f, 1f);
    }
}
