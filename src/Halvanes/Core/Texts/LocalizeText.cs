namespace Halvanes;

/// <summary>A label that holds the id of its text. Words that are no id stay as they are.</summary>
public sealed class LocalizeText : Label
{
    public bool DoNotLocalize;

    private string m_sOrgText = "";    // the id

    public void UpdateText()
    {
        if (!DoNotLocalize && theLocalizer.GetText(m_sOrgText) is { Length: > 0 } text) Text = text;
    }

    /// <summary>From now on this text.</summary>
    public void Show(string id)
    {
        m_sOrgText = id;
        UpdateText();
    }

    protected override void OnCreated() => m_sOrgText = Text;
    protected override void OnActivated() => UpdateText();
}
