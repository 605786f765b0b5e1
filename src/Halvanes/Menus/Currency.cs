namespace Halvanes;

/// <summary>What a price is paid in. 0 is reserved.</summary>
public enum Currency
{
    Coin = 1,
}
