namespace Halvanes;

/// <summary>Shows the player's coins in the label beside it.</summary>
public sealed class UICoinText : Component
{
    private Label m_text = null!;
    private int m_coins = -1;

    protected override void OnCreated() => m_text = Object.Get<Label>()!;
    protected override void OnActivated() => Refresh();
    protected override void OnFrame() => Refresh();

    private void Refresh()
    {
        int coins = UserStorageHandler.Instance.GetCoins();
        if (coins == m_coins) return;
        m_coins = coins;
        string text = "";
        KVOHelper.FormatScoreString(ref text, coins);
        m_text.Text = text;
    }
}
