namespace Halvanes;

/// <summary>A picture, and what is to be said about it.</summary>
public sealed class UIComposePage : UIPage
{
    public Picture m_picture = null!;
    public TextField m_words = null!;

    private Action<string?>? m_done;

    /// <param name="done">Gets the words. Null: the player has changed his mind.</param>
    public void Ask(byte[] png, string words, Action<string?> done)
    {
        m_done = done;
        Enable(true);
        m_picture.Instead = World.Content.SpriteFrom(png);
        m_words.Text = words;
    }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        if (!IsButtonClicked(button, "PostButton")) return;
        Enable(false);
        Finish(m_words.Text);
    }

    protected override void Close()
    {
        base.Close();
        Finish(null);
    }

    private void Finish(string? words)
    {
        Action<string?>? done = m_done;
        m_done = null;
        done?.Invoke(words);
    }
}
