namespace Halvanes;

/// <summary>The numbers of Operator Stellar.</summary>
public sealed class StellarBossCfg : Record
{
    public int m_HP = 740;
    public int m_attack = 14, m_attack2 = 10, m_attack3 = 10, m_attack4 = 16, m_attack5 = 13, m_shoot = 5, m_shoot2 = 13, m_skill = 12, m_skill2 = 12;    // damages
    public float m_timeIdle1 = 1.5f, m_timeIdle2 = 1f, m_timeIdle3 = 0.75f;    // seconds that he waits for a call: unhurt, hurt, and near his end
    public float m_distanceX1 = 3f, m_distanceY = 4f;                          // units from which the hero is far, and stands elsewhere
    public float m_minGunSpped = 15f, m_maxGunSpeed = 25f;                     // of the telephone, in units per second: to whoever is far, and near
    public float m_minDistance = 5.5f, m_maxDistance = 18f;                    // units, for these
}
