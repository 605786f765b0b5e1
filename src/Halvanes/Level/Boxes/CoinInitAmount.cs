namespace Halvanes;

/// <summary>How many coins a box holds.</summary>
public class CoinInitAmount : Component
{
    public int m_amountMin, m_amountMax;    // the upper one is never reached

    public int GetAmountMin() => m_amountMin;
    public int GetAmountMax() => m_amountMax;
}
