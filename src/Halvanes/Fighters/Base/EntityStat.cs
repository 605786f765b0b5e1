namespace Halvanes;

/// <summary>A value between two bounds: health, shots left.</summary>
public class EntityStat
{
    public float m_fMinValue, m_fMaxValue, m_fCurrValue;

    public EntityStat() { }
    public EntityStat(float fMin, float fMax, float fCurr) => Init(fMin, fMax, fCurr);

    public void Init(float fMin, float fMax, float fCurr) => (m_fMinValue, m_fMaxValue, m_fCurrValue) = (fMin, fMax, fCurr);
    public void Reset(float fPercent) => m_fCurrValue = m_fMaxValue * fPercent;
    public void Clamp() => m_fCurrValue = MathF.Max(m_fMinValue, MathF.Min(m_fCurrValue, m_fMaxValue));

    public void Add(float fValue)
    {
        m_fCurrValue += fValue;
        Clamp();
    }

    public void Minus(float fValue) => Add(-fValue);

    public bool IsReachMax() => m_fCurrValue >= m_fMaxValue;
    public bool IsReachMin() => m_fCurrValue <= m_fMinValue && m_fCurrValue <= 0f;

    /// <summary>The minimum is not taken off the current value.</summary>
    public float GetPercentage() => m_fMinValue == m_fMaxValue ? 1f : Math.Clamp(m_fCurrValue / (m_fMaxValue - m_fMinValue), 0f, 1f);

    public void FloorValue() => Init(MathF.Floor(m_fMinValue), MathF.Floor(m_fMaxValue), MathF.Floor(m_fCurrValue));
    public float RandomValue() => m_fMinValue + (m_fMaxValue - m_fMinValue) * KVO.Math.RandomGetFloat();

    public static EntityStat operator +(EntityStat a, EntityStat b) =>
        new(a.m_fMinValue + b.m_fMinValue, a.m_fMaxValue + b.m_fMaxValue, a.m_fCurrValue + b.m_fCurrValue);
}
