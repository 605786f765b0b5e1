namespace Halvanes;

/// <summary>Shows how many coins the player has, whatever changes them.</summary>
public sealed class CoinHolder : Component
{
    public Label m_coinText = null!;

    private int m_shown = -1;

    protected override void OnActivated() => Refresh();
    protected override void OnFrame() => Refresh();

    private void Refresh()
    {
        int coins = UserStorageHandler.Instance.GetCoins();
        if (coins == m_shown) return;
        m_shown = coins;
        string text = "<size=150%><sprite=0></size>";
        KVOHelper.FormatScoreString(ref text, coins);
        m_coinText.Text = text;
    }
}
