namespace Halvanes;

/// <summary>Asks for adverts, whoever has them. Every call answers at once; without a network the answer is no.</summary>
public class KVOAdsHandler : Singleton<KVOAdsHandler>
{
    private const int MOST_SKIPPED = 3;    // chances for an advert that pass without one

    public readonly List<KVOAdsEntity> m_adsList = [];

    private int m_ignoreInterstitial;
    private bool? m_videoResult;
    private bool m_showingVideoAdd;

    /// <summary>Without one there are no films, and pages don't offer any.</summary>
    public bool HasNetwork => m_adsList.Count > 0;

    public void AddNetwork(KVOAdsEntity network)
    {
        network.m_OnVideoResult = watched => m_videoResult = watched;
        m_adsList.Add(network);
    }

    public void RequestInterstitial()
    {
        foreach (KVOAdsEntity network in m_adsList)
            if (!network.IsInterstitialLoaded()) network.RequestInterstitial();
    }

    public void RequestRewaredVideo()
    {
        foreach (KVOAdsEntity network in m_adsList)
            if (!network.IsRewardBasedVideoLoaded()) network.RequestRewardBasedVideo();
    }

    public void ShowBanner() { }
    public void HideBanner() { }

    public bool IsInterstitialLoaded() => m_adsList.Exists(network => network.IsInterstitialLoaded());
    public bool IsRewardBasedVideoLoaded() => m_adsList.Exists(network => network.IsRewardBasedVideoLoaded());

    public bool ShowInterstitial(bool bRequestNew)
    {
        bool shown = m_adsList.Find(network => network.IsInterstitialLoaded())?.ShowInterstitial() == true;
        if (bRequestNew) RequestInterstitial();
        return shown;
    }

    /// <param name="mustShow">Also when one was shown a moment ago.</param>
    public bool ShowInterstitial(bool bRequestNew, bool mustShow)
    {
        m_ignoreInterstitial--;
        if (!mustShow && m_ignoreInterstitial > 0) return false;
        if (!ShowInterstitial(bRequestNew)) return false;
        m_ignoreInterstitial = MOST_SKIPPED;
        return true;
    }

    /// <returns>True when a video has really started.</returns>
    public bool ShowRewardBasedVideo()
    {
        ResetRewardedVideoFlags();
        return m_showingVideoAdd = m_adsList.Find(network => network.IsRewardBasedVideoLoaded())?.ShowRewardBasedVideo() == true;
    }

    public bool IsRewaredVideoFinished() => m_showingVideoAdd && m_videoResult != null;
    public bool IsRewaredVideoShown() => m_videoResult == true;

    public void ResetRewardedVideoFlags()
    {
        m_showingVideoAdd = false;
        m_videoResult = null;
    }
}
