namespace Halvanes;

/// <summary>Asks for films, whoever has them. Every call answers at once; without a network the answer is no.</summary>
public class KVOAdsHandler : Singleton<KVOAdsHandler>
{
    /// <summary>What became of a film that pays.</summary>
    public enum VIDEO_AD_STATUS { INVALID = -1, WAITTING = 0, FAILED = 1, SUCCESS = 2 }

    public const string FiBAdsCfg_I_MAX = "ads_i_max", FiBAdsCfg_I_MIN = "ads_i_min", FiBAdsCfg_SHOW_I = "ads_i", FiBAdsCfg_SHOW_RV = "ads_rv";

    /// <summary>The player wants none: then no button offers one.</summary>
    public const string FILMS_OFF = "FILMS_OFF";

    private static readonly PerWorld<Pace> s_pace = new(() => new Pace());

    public bool NoBanner, NoInterstitial;
    public bool IgnoreInterstitial;               // lets one chance pass

    public readonly List<KVOAdsEntity> m_adsList = [];

    private int m_ignoreInterstitial = INTERSITIAL_TIME_MAX;    // chances until the next one
    private bool m_showVideoAddFinished, m_showingVideoAdd;
    private VIDEO_AD_STATUS m_videoResult = VIDEO_AD_STATUS.INVALID;

    /// <summary>How often a film comes unasked, and which network goes first.</summary>
    private sealed class Pace
    {
        public int Max = 5, Min = 3;
        public KVOAdsEntity.Ads Interstitial = KVOAdsEntity.Ads.Google, Video = KVOAdsEntity.Ads.Chartboost;
    }

    public static int INTERSITIAL_TIME_MAX => s_pace.Value.Max;
    public static int INTERSITIAL_TIME_MIN => s_pace.Value.Min;
    public static KVOAdsEntity.Ads SHOW_I_TYPE => s_pace.Value.Interstitial;
    public static KVOAdsEntity.Ads SHOW_RV_TYPE => s_pace.Value.Video;

    public bool NoVideo
    {
        get => World.Prefs.Int(FILMS_OFF) != 0;
        set
        {
            World.Prefs.Set(FILMS_OFF, value ? 1 : 0);
            World.Prefs.Save();
        }
    }

    /// <summary>Somebody has films that pay. Else pages don't offer any.</summary>
    public bool HasNetwork => !NoVideo && m_adsList.Exists(static network => network.ServesVideos);

    protected override void OnCreated()
    {
        base.OnCreated();
        if (IsSpare) return;
        InitAd();
        UpdateAdsCfg();
        Object.Add<RewardedVideoListener>();
    }

    protected override void OnFirstFrame() => RequestAds();

    public void InitAd()
    {
        if (m_adsList.Count > 0) return;
        AddNetwork(KVOGoogleAdsHandler.Instance);
        AddNetwork(KVOUnityAdsHandler.Instance);
        AddNetwork(KVOChartboostHandler.Instance);
        AddNetwork(KVOAdcolonyHandler.Instance);
    }

    public void AddNetwork(KVOAdsEntity network)
    {
        network.m_OnVideoResult = OnKVOVideoResult;
        m_adsList.Add(network);
    }

    public static void UpdateAdsCfg()
    {
        Prefs prefs = World.Current.Prefs;
        Pace pace = s_pace.Value;
        pace.Max = prefs.Int(FiBAdsCfg_I_MAX, pace.Max);
        pace.Min = prefs.Int(FiBAdsCfg_I_MIN, pace.Min);
        pace.Interstitial = (KVOAdsEntity.Ads)prefs.Int(FiBAdsCfg_SHOW_I, (int)pace.Interstitial);
        pace.Video = (KVOAdsEntity.Ads)prefs.Int(FiBAdsCfg_SHOW_RV, (int)pace.Video);
    }

    public static int GetIMax() => INTERSITIAL_TIME_MAX;
    public static int GetIMin() => INTERSITIAL_TIME_MIN;
    public static KVOAdsEntity.Ads GetIShow() => SHOW_I_TYPE;
    public static KVOAdsEntity.Ads GetRewardedVideoShow() => SHOW_RV_TYPE;
    public static void SetIMax(int v) => Set(FiBAdsCfg_I_MAX, v);
    public static void SetIMin(int v) => Set(FiBAdsCfg_I_MIN, v);
    public static void SetShowCBI(int v) => Set(FiBAdsCfg_SHOW_I, v);
    public static void SetRewardedVideoShow(int v) => Set(FiBAdsCfg_SHOW_RV, v);

    public void RequestAds()
    {
        RequestInterstitial();
        RequestRewaredVideo();
    }

    public void RequestInterstitial()
    {
        if (NoInterstitial) return;
        foreach (KVOAdsEntity network in m_adsList)
            if (!network.IsInterstitialLoaded()) network.RequestInterstitial();
    }

    public void RequestRewaredVideo()
    {
        if (NoVideo) return;
        foreach (KVOAdsEntity network in m_adsList)
            if (!network.IsRewardedVideoLoaded()) network.RequestRewardBasedVideo();
    }

    public void ShowBanner()
    {
        if (!NoBanner) KVOGoogleAdsHandler.Instance.ShowBanner();
    }

    public void HideBanner()
    {
        if (!NoBanner) KVOGoogleAdsHandler.Instance.HideBanner();
    }

    public bool IsInterstitialLoaded() => !NoInterstitial && m_adsList.Exists(static network => network.IsInterstitialLoaded());
    public bool IsRewardBasedVideoLoaded() => !NoVideo && m_adsList.Exists(static network => network.IsRewardedVideoLoaded());

    /// <summary>After a run: only networks that the document names for that.</summary>
    /// <returns>Whether one was shown.</returns>
    public bool ShowInterstitial(bool bRequestNew) => !NoInterstitial && GetInterstitialByPriority()?.ShowInterstitial(bRequestNew) == true;

    /// <summary>In play: every few chances.</summary>
    /// <param name="mustShow">Also when one was shown a moment ago.</param>
    public bool ShowInterstitial(bool bRequestNew, bool mustShow)
    {
        if (IgnoreInterstitial)
        {
            IgnoreInterstitial = false;
            return false;
        }
        if (!ShouldShowInsterstitial() && !mustShow) return false;
        if (GetIAvailable()?.ShowInterstitial(bRequestNew) != true) return false;
        ResetICount();
        return true;
    }

    /// <summary>Counts a chance.</summary>
    public bool ShouldShowInsterstitial() => !NoInterstitial && --m_ignoreInterstitial <= 0;

    public void ResetICount() => m_ignoreInterstitial = Math.Max(INTERSITIAL_TIME_MAX, INTERSITIAL_TIME_MIN);

    public void ShowRewardBasedVideo(bool bRequestNew = false)
    {
        if (GetRewardVideoByPriority()?.ShowRewardBasedVideo(bRequestNew) != true) return;
        (m_showingVideoAdd, m_showVideoAddFinished, m_videoResult) = (true, false, VIDEO_AD_STATUS.WAITTING);
    }

    public bool IsRewaredVideoShown() => m_videoResult == VIDEO_AD_STATUS.SUCCESS;
    public bool IsRewaredVideoShowing() => m_videoResult == VIDEO_AD_STATUS.WAITTING;
    public bool IsRewaredVideoFinished() => m_showingVideoAdd && m_showVideoAddFinished;

    public void ResetRewardedVideoFlags() => (m_showingVideoAdd, m_showVideoAddFinished, m_videoResult) = (false, false, VIDEO_AD_STATUS.INVALID);

    /// <summary>What comes first, counts: a film that was watched and is then closed was watched.</summary>
    public void OnKVOVideoResult(bool success, bool finished)
    {
        if (m_videoResult == VIDEO_AD_STATUS.WAITTING) m_videoResult = success ? VIDEO_AD_STATUS.SUCCESS : VIDEO_AD_STATUS.FAILED;
        m_showVideoAddFinished = finished;
    }

    public KVOAdsEntity? GetAds(KVOAdsEntity.Ads adsType) => m_adsList.Find(network => network.m_adsType == adsType);

    public KVOAdsEntity? GetIAvailable() => GetAds(SHOW_I_TYPE) is { } first && first.IsInterstitialLoaded()
        ? first : m_adsList.Find(static network => network.IsInterstitialLoaded());

    public KVOAdsEntity? GetRVAvailable() => GetAds(SHOW_RV_TYPE) is { } first && first.IsRewardedVideoLoaded()
        ? first : m_adsList.Find(static network => network.IsRewardedVideoLoaded());

    public KVOAdsEntity? GetInterstitialByPriority() =>
        FindByPriority(AdsConfigManager.Instance?.m_adsPropertiesData?.PriorityInterstitial,
            static network => network.m_adsConfig?.m_insterstitial == true && network.IsInterstitialLoaded());

    /// <summary>Those that need no document come last.</summary>
    public KVOAdsEntity? GetRewardVideoByPriority() =>
        FindByPriority(AdsConfigManager.Instance?.m_adsPropertiesData?.PriorityVideoReward,
            static network => network.m_adsConfig?.m_reward == true && network.IsRewardedVideoLoaded())
        ?? m_adsList.Find(static network => network.m_adsConfig == null && network.IsRewardedVideoLoaded());

    private KVOAdsEntity? FindByPriority(string?[]? names, Predicate<KVOAdsEntity> isReady)
    {
        foreach (string? name in names ?? [])
            if (name is { Length: > 0 } && m_adsList.Find(network => network.m_name == name && isReady(network)) is { } found) return found;
        return null;
    }

    private static void Set(string key, int value)
    {
        World.Current.Prefs.Set(key, value);
        UpdateAdsCfg();
    }
}
