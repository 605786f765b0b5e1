namespace Halvanes;

/// <summary>A hat and what it does for whoever wears it.</summary>
public sealed class HatItemCfg : Record
{
    public Sprite? m_icon;
    public int m_price;
    public float m_coinChancePercentage;    // a share: 0.2 is a fifth more
    public float m_supportPercentage;
    public PlayerManager.Skill m_support;
    public float m_weaponPercentage;
    public PlayerManager.Weapon m_weapon;
    public float m_baseDamagePercentage;

    public float GetCoinChance(float v) => v * (1f + m_coinChancePercentage);
    public float GetSupportDuration(float v, PlayerManager.Skill s) => s == m_support ? Raise(v, m_supportPercentage) : v;
    public float GetWeaponAmount(float v, PlayerManager.Weapon w) => w == m_weapon ? MathF.Round(Raise(v, m_weaponPercentage)) : v;
    public float GetBaseDamage(float v) => MathF.Round(Raise(v, m_baseDamagePercentage));

    private static float Raise(float value, float percentage) => value * (1f + percentage / 100f);
}
