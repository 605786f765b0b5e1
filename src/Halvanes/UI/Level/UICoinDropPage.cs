namespace Halvanes;

/// <summary>Coins rain over everything.</summary>
public class UICoinDropPage : UIPage
{
    private static readonly PerWorld<UICoinDropPage?> s_i = new();

    public static UICoinDropPage? I { get => s_i.Value; private set => s_i.Value = value; }

    public void ShowCoins(int coins) { }
}
