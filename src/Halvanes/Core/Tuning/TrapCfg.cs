namespace Halvanes;

/// <summary>What traps do to the hero's health.</summary>
public sealed class TrapCfg : Record
{
    public int m_waveDamage = 5;
    public int m_fanDamage = 5;
    public int m_lazerDamage = 5;
    public int m_spikeDamage = 5;
    public int m_boomDamage = 5;
    public int m_bigfanDamage = 5;
    public int m_pendulumDamage = 5;
    public int m_massDamage = 5;
    public int m_automationGunDamage = 5;
}
