using System.Text;
using System.Text.Json.Nodes;

namespace Halvanes;

/// <summary>Switches that the service may turn. Until this has woken, all are off; then the last ones hold that were heard of.</summary>
public class RemoteSettingHandle : TSingleton<RemoteSettingHandle>
{
    public const string KEY_TVBOXADS = "TVBOXADS", KEY_SHOWADSLOSE = "SHOW_ADS_LOSE", KEY_LOCALIZER = "LOCALIZER", KEY_LOCALLIZER_LANGUAGE = "LOCALIZER_CONFIG";

    private const string DOCUMENT = "remote-settings.json";

    private static readonly PerWorld<bool> s_tvBoxAds = new(), s_showAdsLose = new(), s_localizer = new();

    public bool DefaultTVBoxAds = true, DefaultShowAdsLose = true, DefaultLocalizer;

    private Answer m_values = Answer.NONE;

    /// <summary>Whether boxes with films stand in the levels.</summary>
    public static bool TvBoxAds { get => s_tvBoxAds.Value; set => s_tvBoxAds.Value = value; }

    /// <summary>Whether a lost run may end with a film.</summary>
    public static bool ShowAdsLose { get => s_showAdsLose.Value; set => s_showAdsLose.Value = value; }
    public static bool Localizer { get => s_localizer.Value; set => s_localizer.Value = value; }

    public bool GetShowAdsLose() => ShowAdsLose;
    public bool GetLocalizer() => Read(KEY_LOCALIZER, DefaultLocalizer);
    public string GetLocalizerConfig() => m_values.Text(KEY_LOCALLIZER_LANGUAGE);

    protected override void OnCreated()
    {
        base.OnCreated();
        Take(new PlayerFile(World, DOCUMENT).Read() ?? "");
    }

    protected override void OnFirstFrame() => ServiceSettings.WhenThere(this, () => HStorage.Instance.Download(DOCUMENT, text =>
    {
        if (text == null || text == Encoding.UTF8.GetString(m_values.Bytes)) return;
        new PlayerFile(World, DOCUMENT).Write(() => text);    // the next start has them at once
        Take(text);
    }));

    private void Take(string text)
    {
        m_values = new Answer(200, Encoding.UTF8.GetBytes(text));
        TvBoxAds = Read(KEY_TVBOXADS, DefaultTVBoxAds);
        Localizer = Read(KEY_LOCALIZER, DefaultLocalizer);
        ShowAdsLose = Read(KEY_SHOWADSLOSE, DefaultShowAdsLose);
    }

    private bool Read(string key, bool or) => (m_values.Json as JsonObject)?[key] is JsonValue value && value.TryGetValue(out bool set) ? set : or;
}
