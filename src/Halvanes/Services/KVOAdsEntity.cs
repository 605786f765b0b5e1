namespace Halvanes;

/// <summary>A network that can show adverts. There is none yet.</summary>
public abstract class KVOAdsEntity
{
    /// <summary>Told once a video has ended: watched to its end or not.</summary>
    public Action<bool>? m_OnVideoResult;

    public abstract bool IsInterstitialLoaded();
    public abstract bool IsRewardBasedVideoLoaded();
    public abstract void RequestInterstitial();
    public abstract void RequestRewardBasedVideo();

    /// <returns>True when it really shows.</returns>
    public abstract bool ShowInterstitial();
    public abstract bool ShowRewardBasedVideo();
}
