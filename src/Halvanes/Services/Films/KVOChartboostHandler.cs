namespace Halvanes;

/// <summary>The second network: it reports a film's end, and then that it was closed.</summary>
public sealed class KVOChartboostHandler : KVOAdsEntity
{
    private static readonly PerWorld<KVOChartboostHandler> _instance = new(() => new KVOChartboostHandler());

    private KVOChartboostHandler() { }

    public static KVOChartboostHandler Instance => _instance.Value;

    public void ConfigChartboostAds()
    {
        if (!Configure(Ads.Chartboost)) return;
        RequestRewardBasedVideo();
        RequestInterstitial();
    }

    protected override void OnTold(bool pays, AdsClient.Step step)
    {
        if (!pays) return;
        if (step == AdsClient.Step.Rewarded) m_OnVideoResult?.Invoke(true, false);
        if (step == AdsClient.Step.Closed) m_OnVideoResult?.Invoke(false, true);
    }
}
