namespace Halvanes.Tests;

/// <summary>Who guards which level.</summary>
public static class Keepers
{
    /// <summary>At the end of each map.</summary>
    public static readonly string[][] LAST =
    [
        ["Ethereum", "1-8"], ["XR", "2-8"], ["Doge", "3-8"], ["Stellar", "4-8"], ["Catcoin", "5-8"], ["ASH", "6-8"], ["Nullcoin", "7-1"],
    ];

    /// <summary>Also as they are met halfway.</summary>
    public static readonly string[][] ALL =
    [
        ["EthereumMid", "1-4"], ["XRMid", "2-4"], ["DogeMid", "3-4"], ["StellarMid", "4-4"], ["CatcoinMid", "5-4"], ["ASHMid", "6-4"], .. LAST,
    ];
}
