namespace Halvanes;

/// <summary>Shows the text whose id stands in the label beside it.</summary>
public class RichTextLocalize : Component
{
    public bool DoNotLocalize;

    private Label? m_text;
    private string m_sOrgText = "";    // the id

    public void UpdateText()
    {
        if (!DoNotLocalize && m_text.Exists()) m_text.Text = theLocalizer.GetText(m_sOrgText);
    }

    protected override void OnCreated()
    {
        m_text = Object.Get<Label>();
        m_sOrgText = m_text?.Text ?? "";
    }

    protected override void OnActivated() => UpdateText();
}
