namespace Halvanes;

/// <summary>Switches that a later version may set from outside. Until it has woken, all are off.</summary>
public class RemoteSettingHandle : TSingleton<RemoteSettingHandle>
{
    private static readonly PerWorld<bool> s_tvBoxAds = new(), s_showAdsLose = new(), s_localizer = new();

    public bool DefaultTVBoxAds = true, DefaultShowAdsLose = true, DefaultLocalizer;

    public static bool TvBoxAds { get => s_tvBoxAds.Value; set => s_tvBoxAds.Value = value; }
    public static bool ShowAdsLose { get => s_showAdsLose.Value; set => s_showAdsLose.Value = value; }
    public static bool Localizer { get => s_localizer.Value; set => s_localizer.Value = value; }

    protected override void OnCreated()
    {
        base.OnCreated();
        (TvBoxAds, ShowAdsLose, Localizer) = (DefaultTVBoxAds, DefaultShowAdsLose, DefaultLocalizer);
    }

    public bool GetShowAdsLose() => ShowAdsLose;
    public bool GetLocalizer() => DefaultLocalizer;
    public string GetLocalizerConfig() => "";
}
