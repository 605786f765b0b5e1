namespace Halvanes;

/// <summary>Shows the player's coins in the label beside it.</summary>
public sealed class UICoinText : Component
{
    private const int MANY = 1_000_000;         // from here on the number is wider than its place
    private const float SMALLER = 0.8f;

    private Label m_text = null!;
    private float m_size;    // of its letters, as the page has it
    private int m_coins = -1;

    protected override void OnCreated()
    {
        m_text = Object.Get<Label>()!;
        m_size = m_text.Size;
    }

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
        m_text.Size = coins < MANY ? m_size : m_size * SMALLER;
    }
}
