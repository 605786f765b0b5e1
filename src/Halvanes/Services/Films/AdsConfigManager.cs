using System.Text.Json;

namespace Halvanes;

/// <summary>Learns from the service which networks there are, once a run.</summary>
public sealed class AdsConfigManager : TSingleton<AdsConfigManager>
{
    private const string DOCUMENT = "AdsConfig.json";
    private const int MOST_TRIES = 3;
    private const float PAUSE = 2f;    // seconds between two tries: the service may still be starting

    public AdsPropertiesData? m_adsPropertiesData;
    public bool m_isConfig;            // a document was taken

    private int m_downloadCfgCount;    // tries that have failed

    public bool ConfigAvailable() => m_isConfig && m_adsPropertiesData?.m_adsConfigs is { Count: > 0 };

    public KVO_AdsConfig? GetAdsConfigByType(KVOAdsEntity.Ads m_adsType) => m_adsPropertiesData?.m_adsConfigs?.Find(config => config?.m_adsType == m_adsType);

    protected override void OnFirstFrame() => ServiceSettings.WhenThere(this, Download);

    private void Download() => HStorage.Instance.Download(DOCUMENT, OnDownloadResult);

    /// <param name="text">Null: it didn't come.</param>
    public void OnDownloadResult(string? text)
    {
        if (text == null)
        {
            if (++m_downloadCfgCount < MOST_TRIES) After(PAUSE, Download);
        }
        else if (Read(text) is { } data) Apply(data);
    }

    public void Apply(AdsPropertiesData data)
    {
        (m_adsPropertiesData, m_isConfig) = (data, true);
        foreach (KVO_AdsConfig? config in data.m_adsConfigs ?? [])
        {
            switch (config?.m_adsType)
            {
                case KVOAdsEntity.Ads.Chartboost: KVOChartboostHandler.Instance.ConfigChartboostAds(); break;
                case KVOAdsEntity.Ads.Unity: KVOUnityAdsHandler.Instance.ConfigUnityAds(); break;
                case KVOAdsEntity.Ads.Adcolony: KVOAdcolonyHandler.Instance.ConfigAdcolonyAds(); break;
                case null or KVOAdsEntity.Ads.Vungle: break;
                default: KVOGoogleAdsHandler.Instance.ConfigGoogleAds(); break;
            }
        }
        KVOAdsHandler.Instance.RequestAds();
    }

    /// <summary>Null when it makes no sense: then there are no films in this run.</summary>
    private static AdsPropertiesData? Read(string text)
    {
        try
        {
            return JsonSerializer.Deserialize(text, AdsJson.Default.AdsPropertiesData);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
