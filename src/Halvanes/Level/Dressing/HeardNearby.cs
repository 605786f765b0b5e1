namespace Halvanes;

/// <summary>Sounds and shakes once whenever the hero comes by, as if somebody knocked from within.</summary>
public sealed class HeardNearby : Component
{
    private const float TIME = 0.5f;               // seconds that it shakes
    private const float ANGLE = 7f, SWINGS = 4f;   // degrees at first; times

    public string m_sound = "event:/gameplay/Effect/VaultKnock";
    public float m_distance = 6f;      // units

    private bool m_isNear;
    private float m_left;              // seconds that it still shakes
    private float m_angle;

    protected override void OnCreated() => m_angle = Object.LocalAngle;

    protected override void OnFrame()
    {
        bool isNear = Player.I is { Object.IsActive: true } hero && Vector3.Distance(Object.Position, hero.Object.Position) <= m_distance;
        if (isNear && !m_isNear)
        {
            SoundManager.PlaySoundEvent(m_sound, 1f, Object);
            m_left = TIME;
        }
        m_isNear = isNear;
        if (m_left <= 0f) return;
        m_left = MathF.Max(m_left - Delta, 0f);
        Object.LocalAngle = m_angle + ANGLE * m_left / TIME * MathF.Sin(m_left / TIME * SWINGS * MathF.Tau);
    }
}
