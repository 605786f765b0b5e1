namespace Halvanes;

/// <summary>The numbers of Nullcoin.</summary>
public sealed class FinalBossCfg : Record
{
    public int m_HP = 2500;
    public int m_handAtk = 10, m_handCenterAtk = 12, m_windAtk = 7, m_shoot1Atk = 6, m_shoot2Atk = 8, m_biteAtk = 6;
    public float m_timeIdle = 0.5f, m_damageTime = 5f;    // seconds that he rests, and that his head stays down
    public float m_biteRange = 1.3f;                      // and nearer still he bites
    public float m_centerRange = 2.4f;                    // units from him; nearer he claps
}
