namespace Halvanes;

/// <summary>The third network: it looks for its next film by itself, and reports once, when all is over.</summary>
public sealed class KVOUnityAdsHandler : KVOAdsEntity
{
    private static readonly PerWorld<KVOUnityAdsHandler> _instance = new(() => new KVOUnityAdsHandler());

    private bool m_isWatched;

    private KVOUnityAdsHandler() { }

    public static KVOUnityAdsHandler Instance => _instance.Value;

    public void ConfigUnityAds()
    {
        if (Configure(Ads.Unity)) LoadAll();
    }

    protected override void OnTold(bool pays, AdsClient.Step step)
    {
        if (step == AdsClient.Step.Opened) m_isWatched = false;
        m_isWatched |= step == AdsClient.Step.Rewarded;
        if (step != AdsClient.Step.Closed) return;
        if (pays) m_OnVideoResult?.Invoke(m_isWatched, true);
        LoadAll();
    }

    private void LoadAll()
    {
        RequestInterstitial();
        RequestRewardBasedVideo();
    }
}
