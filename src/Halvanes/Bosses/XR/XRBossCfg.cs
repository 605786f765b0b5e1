namespace Halvanes;

/// <summary>The numbers of Driver XR.</summary>
public sealed class XRBossCfg : Record
{
    public int m_HP = 560;
    public int m_lazerAtkDamage = 6, m_normalAtkDamage = 8, m_shootAtkDamage = 5, m_transformAtkDamage = 12, m_rocketAtkDamage = 9, m_footAtkDamage = 8;
    public float m_idleTime = 1.3f, m_timeIdle = 2.5f;          // seconds that he rests, on wheels and standing
    public float m_jumpHeigh = 20f, m_jumpSpeed = 18f;        // of his leap: units per second up, and what each second adds ahead
    public float m_runSpeed = 24f;                            // units per second that each second of his run adds
}
