namespace Halvanes;

/// <summary>A strip at the lower edge, with a line of the house's.</summary>
public sealed class BannerView
{
    private SceneObject? m_strip;
    private string m_text = "";
    private bool m_isWanted;

    public BannerView(string unit) => ServiceClient.Download(ServiceSettings.Storage is { } storage ? new Uri(storage, $"ads/{Uri.EscapeDataString(unit)}.json") : null, answer =>
    {
        m_text = answer.Text("banner");
        if (m_isWanted) Show();
    });

    public void Show()
    {
        m_isWanted = true;
        if (m_text.Length == 0) return;
        if (!m_strip.Exists()) m_strip = World.Current.Content.Template("FilmBanner")?.Create();
        if (m_strip?.GetBelow<Label>() is { } label) label.Text = m_text;
        m_strip?.SetActive(true);
    }

    public void Hide()
    {
        m_isWanted = false;
        m_strip?.SetActive(false);
    }
}
