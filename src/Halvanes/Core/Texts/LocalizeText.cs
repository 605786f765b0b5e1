namespace Halvanes;

/// <summary>A label that holds the id of its text. One without an id keeps what it is given.</summary>
public sealed class LocalizeText : Label
{
    public bool DoNotLocalize;

    private string m_sOrgText = "";    // the id

    public void UpdateText()
    {
        if (!DoNotLocalize && m_sOrgText.Length > 0) Text = theLocalizer.GetText(m_sOrgText);
    }

    protected override void OnCreated() => m_sOrgText = Text;
    protected override void OnActivated() => UpdateText();
}
