namespace Halvanes;

/// <summary>Shows the text whose id stands in the label beside it. Words that are no id stay as they are.</summary>
public class RichTextLocalize : Component
{
    public bool DoNotLocalize;

    private Label? m_text;
    private string m_sOrgText = "";    // the id

    public void UpdateText()
    {
        if (!DoNotLocalize && m_text.Exists() && theLocalizer.GetText(m_sOrgText) is { Length: > 0 } text) m_text.Text = text;
    }

    protected override void OnCreated()
    {
        m_text = Object.Get<Label>();
        m_sOrgText = m_text?.Text ?? "";
    }

    protected override void OnActivated() => UpdateText();
}
