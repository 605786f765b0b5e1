namespace Halvanes;

/// <summary>The fourth network: it pays for whole films. One closed before its end is over as well, so that nobody waits for it.</summary>
public sealed class KVOAdcolonyHandler : KVOAdsEntity
{
    private static readonly PerWorld<KVOAdcolonyHandler> _instance = new(() => new KVOAdcolonyHandler());

    private KVOAdcolonyHandler() { }

    public static KVOAdcolonyHandler Instance => _instance.Value;

    public void ConfigAdcolonyAds()
    {
        if (!Configure(Ads.Adcolony)) return;
        RequestInterstitial();
        RequestRewardBasedVideo();
    }

    protected override void OnTold(bool pays, AdsClient.Step step)
    {
        if (!pays) return;
        if (step == AdsClient.Step.Rewarded) m_OnVideoResult?.Invoke(true, true);
        if (step == AdsClient.Step.Closed) m_OnVideoResult?.Invoke(false, true);
    }
}
