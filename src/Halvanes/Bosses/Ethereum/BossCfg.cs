namespace Halvanes;

/// <summary>The numbers of Warden Ethereum.</summary>
public sealed class BossCfg : Record
{
    public int m_HP = 450;
    public int m_lazerAtkDamage = 6, m_fireBulletAtkDamage = 5, m_transformAtkDamage = 10, m_boomerangAtkDamage = 8, m_footAtkDamage = 8;
    public float m_timeIdle = 1f, m_timeMove = 2.2f;                   // seconds that he rests, and that a charge takes with its warning
    public float m_chargeSpeed = 10f;                                  // units per second
    public float m_minRange = 5f;                                      // units from the hero; nearer he backs off first
    public float m_rangeLazerAttack = 9f, m_rangeTransformAttack = 10f, m_rangeBulletAttack = 9f, m_rangeBoomerAttack = 8f;
}
