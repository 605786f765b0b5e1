namespace Halvanes;

/// <summary>Plays its sound whenever the hero comes by.</summary>
public sealed class HeardNearby : Component
{
    public string m_sound = "";
    public float m_distance = 5f;      // units

    private bool m_isNear;

    protected override void OnFrame()
    {
        bool isNear = Player.I is { Object.IsActive: true } hero && Vector3.Distance(Object.Position, hero.Object.Position) <= m_distance;
        if (isNear && !m_isNear) SoundManager.PlaySoundEvent(m_sound, 1f, Object);
        m_isNear = isNear;
    }
}
