namespace Halvanes;

/// <summary>A network that shows films. Which ones there are, and what they show, stands in a document of the service.</summary>
public abstract class KVOAdsEntity
{
    public enum Ads { Invalid = -1, Google = 0, Chartboost = 1, Unity = 2, Vungle = 3, Adcolony = 4 }

    public Ads m_adsType = Ads.Invalid;
    public KVO_AdsConfig? m_adsConfig;    // null until it is configured
    public string? m_name;                // as the document calls it

    /// <summary>Told of a film that pays: whether it was watched, and whether it is over.</summary>
    public Action<bool, bool>? m_OnVideoResult;

    protected readonly AdsClient m_client = new();

    protected KVOAdsEntity() => m_client.Told += (unit, step) => OnTold(unit == Video, step);

    /// <summary>It has films that pay, or will have them.</summary>
    public virtual bool ServesVideos => m_adsConfig?.m_reward == true;

    private string Interstitial => m_adsConfig?.GetInsterstitialID() ?? "";
    private string Video => m_adsConfig?.GetRewardID() ?? "";

    public virtual void RequestInterstitial() => m_client.Load(Interstitial);

    /// <returns>Whether it looks for one.</returns>
    public virtual bool RequestRewardBasedVideo()
    {
        m_client.Load(Video);
        return Video.Length > 0;
    }

    /// <param name="bRequestNew">For those who don't always look for the next one by themselves.</param>
    /// <returns>True when it really shows.</returns>
    public virtual bool ShowInterstitial(bool bRequestNew)
    {
        if (IsInterstitialLoaded()) return m_client.Show(Interstitial, pays: false);
        RequestInterstitial();
        return false;
    }

    public virtual bool ShowRewardBasedVideo(bool bRequestNew)
    {
        if (IsRewardedVideoLoaded()) return m_client.Show(Video, pays: true);
        RequestRewardBasedVideo();
        return false;
    }

    public virtual bool IsInterstitialLoaded() => m_client.IsReady(Interstitial);
    public virtual bool IsRewardedVideoLoaded() => m_client.IsReady(Video);

    /// <summary>Something has become of a film.</summary>
    /// <param name="pays">It is one for a reward.</param>
    protected virtual void OnTold(bool pays, AdsClient.Step step) { }

    /// <summary>Takes over its record of the document.</summary>
    /// <returns>False: there is none.</returns>
    protected bool Configure(Ads type)
    {
        m_adsType = type;
        if (AdsConfigManager.Instance is not { } manager || !manager.ConfigAvailable() || manager.GetAdsConfigByType(type) is not { } config) return false;
        (m_adsConfig, m_name) = (config, config.m_adsName);
        return true;
    }
}
