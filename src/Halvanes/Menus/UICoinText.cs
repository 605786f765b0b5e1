namespace Halvanes;

/// <summary>Shows the player's coins in the label beside it.</summary>
public sealed class UICoinText : NumberText
{
    private const int MANY = 1_000_000;         // from here on the number is wider than its place
    private const float SMALLER = 0.8f;

    private Label m_text = null!;
    private float m_size;    // of its letters, as the page has it

    protected override int Number => UserStorageHandler.Instance.GetCoins();

    protected override void OnCreated()
    {
        m_text = Object.Get<Label>()!;
        m_size = m_text.Size;
    }

    protected override void Write(int number)
    {
        string text = "";
        KVOHelper.FormatScoreString(ref text, number);
        m_text.Text = text;
        m_text.Size = number < MANY ? m_size : m_size * SMALLER;
    }
}
