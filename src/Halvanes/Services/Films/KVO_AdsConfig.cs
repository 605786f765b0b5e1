namespace Halvanes;

/// <summary>What one network may show, and under which names it finds that.</summary>
public sealed class KVO_AdsConfig
{
    public KVOAdsEntity.Ads m_adsType;
    public string? m_adsName;
    public bool m_reward, m_banner, m_insterstitial;
    public string? m_android_app_id, m_android_app_key, m_android_banner_id, m_android_reward_id, m_android_interstitial_id;

    public string GetAppID() => m_android_app_id ?? "";
    public string GetAppKey() => m_android_app_key ?? "";
    public string GetBannerID() => m_banner ? m_android_banner_id ?? "" : "";
    public string GetInsterstitialID() => m_insterstitial ? m_android_interstitial_id ?? "" : "";
    public string GetRewardID() => m_reward ? m_android_reward_id ?? "" : "";
}
