namespace Halvanes;

/// <summary>Asks for adverts. There is no network here that has any.</summary>
public partial class KVOAdsHandler : Singleton<KVOAdsHandler>
{
    public bool IsRewardBasedVideoLoaded => false;

    public bool ShowInterstitial(bool bRequestNew) => false;
    public bool ShowInterstitial(bool bRequestNew, bool mustShow) => false;
    public void RequestInterstitial() { }
    public void RequestRewaredVideo() { }
    public void ResetRewardedVideoFlags() { }
    public void ShowBanner() { }
    public void HideBanner() { }
}
