namespace Halvanes;

/// <summary>What something is worth and costs from level to level.</summary>
public sealed class SkillSettings : Record
{
    private const float TOP_PRICE_LEVEL = 1000f;

    public string m_name => Name;
    public float m_minValue;      // at level 0
    public float m_stepValue;     // per level: a share when m_useStep is set, else a sum
    public float m_comboStep;     // for each hit of a running combo
    public float m_maxValue;      // at the highest level
    public float m_maxLevel;
    public float m_priceBase;
    public float m_priceStep;     // per level
    public bool m_useStep;        // grows by shares, not in a line

    /// <summary>Seconds of a support, shots of a weapon.</summary>
    public float GetValue(float lvl)
    {
        if (m_useStep) return Growth.Compound(m_minValue, m_stepValue, (int)lvl);
        float share = (int)m_maxLevel == 0 ? 1f : Math.Clamp(lvl / m_maxLevel, 0f, 1f);
        return MathF.Round(m_minValue + (m_maxValue - m_minValue) * share);
    }

    /// <summary>Damage of a combo, with the worn hat's bonus.</summary>
    /// <param name="combo">Hits before this one.</param>
    public float GetComboValue(float lvl, int combo)
    {
        float value = m_minValue + m_stepValue * Math.Max(Math.Min(lvl, m_maxLevel), 0f) + Math.Max(combo, 0) * m_comboStep;
        return CharacterResource.CurrHat.GetBaseDamage(value);
    }

    /// <summary>Of reaching that level.</summary>
    public int GetPrice(float lvl) => (int)(m_priceBase + m_priceStep * Math.Clamp(Math.Min(lvl, m_maxLevel), 0f, TOP_PRICE_LEVEL));

    public bool IsMaxLevel(float lvl) => lvl >= m_maxLevel;

    /// <summary>It is only unlocked, and has no levels.</summary>
    public bool IsUnlockSkill() => m_maxLevel <= 0f;
}
