namespace Halvanes;

/// <summary>The first network: it knows how far each of its films has come. Only this one has banners.</summary>
public sealed class KVOGoogleAdsHandler : KVOAdsEntity
{
    private const string UNUSED = "unused";    // a banner that is switched off

    private static readonly PerWorld<KVOGoogleAdsHandler> _instance = new(() => new KVOGoogleAdsHandler());

    public bool NoVideo;

    private AdStatus m_interstitialStatus = AdStatus.Invalid, m_videoStatus = AdStatus.Invalid;

    private KVOGoogleAdsHandler() { }

    public static KVOGoogleAdsHandler Instance => _instance.Value;

    public BannerView? bannerView { get; private set; }

    public void ConfigGoogleAds()
    {
        if (!Configure(Ads.Google)) return;
        RequestBanner();
        RequestInterstitial();
        RequestRewardBasedVideo();
    }

    /// <summary>It stays hidden until a page asks for it.</summary>
    public void RequestBanner()
    {
        if (m_adsConfig?.GetBannerID() is { Length: > 0 } unit and not UNUSED) bannerView = new BannerView(unit);
    }

    public void ShowBanner() => bannerView?.Show();
    public void HideBanner() => bannerView?.Hide();

    public override void RequestInterstitial()
    {
        if (ShouldGetNewAd(m_interstitialStatus)) base.RequestInterstitial();
    }

    public override bool RequestRewardBasedVideo() => !NoVideo && ShouldGetNewAd(m_videoStatus) && base.RequestRewardBasedVideo();
    public override bool ShowInterstitial(bool bRequestNew) => (bRequestNew || IsInterstitialLoaded()) && base.ShowInterstitial(bRequestNew);
    public override bool ShowRewardBasedVideo(bool bRequestNew) => (bRequestNew || IsRewardedVideoLoaded()) && base.ShowRewardBasedVideo(bRequestNew);

    /// <summary>Whether the last one is over and done with.</summary>
    public static bool ShouldGetNewAd(AdStatus nStatus) => nStatus is AdStatus.Invalid or AdStatus.FailedToLoad or AdStatus.Closed or AdStatus.LeavingApplication;

    protected override void OnTold(bool pays, AdsClient.Step step)
    {
        AdStatus status = step switch
        {
            AdsClient.Step.Loaded => AdStatus.Loaded,
            AdsClient.Step.FailedToLoad => AdStatus.FailedToLoad,
            AdsClient.Step.Opened => AdStatus.Opened,
            AdsClient.Step.Started => AdStatus.Started,
            AdsClient.Step.Rewarded => AdStatus.Shown,
            _ => AdStatus.Closed,
        };
        if (!pays)
        {
            m_interstitialStatus = status;
            return;
        }
        m_videoStatus = status;
        if (status == AdStatus.Shown) m_OnVideoResult?.Invoke(true, false);
        if (status == AdStatus.Closed) m_OnVideoResult?.Invoke(false, true);
    }
}
