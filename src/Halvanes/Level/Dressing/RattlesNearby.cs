namespace Halvanes;

/// <summary>Shakes while the hero stands before it and a box near it is whole, as if somebody knocked from within.</summary>
public sealed class RattlesNearby : Component
{
    private const float DISTANCE = 2.2f;           // units
    private const float TIME = 0.5f, EVERY = 2f;   // seconds of one shake, and from one to the next
    private const float ANGLE = 7f, SWINGS = 4f;   // degrees at first; times in one shake

    private float m_time = EVERY;                  // since the last one began
    private float m_angle;

    protected override void OnCreated() => m_angle = Object.LocalAngle;

    protected override void OnFrame()
    {
        m_time += Delta;
        if (m_time >= EVERY
            && Player.I is { Object.IsActive: true } hero && Vector3.Distance(Object.Position, hero.Object.Position) < DISTANCE
            && Level.I?.IsBoxNear(Object.Position) == true)
        {
            m_time = 0f;
            SoundManager.PlaySoundEvent("event:/gameplay/Effect/coffer_pre_open", 1f, Object);
        }
        float left = MathF.Max(1f - m_time / TIME, 0f);
        Object.LocalAngle = m_angle + ANGLE * left * MathF.Sin(m_time / TIME * SWINGS * MathF.Tau);
    }
}
