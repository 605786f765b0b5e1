namespace Halvanes;

/// <summary>Switches that a later version may set from outside.</summary>
public partial class RemoteSettingHandle : TSingleton<RemoteSettingHandle>
{
    public static bool TvBoxAds => false;

    public bool GetShowAdsLose() => false;
    public bool GetLocalizer() => false;
    public string GetLocalizerConfig() => "";
}
