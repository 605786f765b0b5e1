namespace Halvanes;

/// <summary>Eight numbers that the service may change: how often films come, how many revives there are, what places on the boards earn.</summary>
public sealed class RUvIManager : FiBManager
{
    public const string ADS_CHECK_POINT = "ADS_CHECK_POINT", MAX_REVIVE = "MAX_REVIVE", DAILY_RANK_REWARED = "DAILY_RANK_REWARED", WEEKY_RANK_REWARED = "WEEKY_RANK_REWARED";

    private static readonly PerWorld<int> s_adsCheckPoint = new(), s_daily = new(() => 500), s_weekly = new(() => 5000);

    /// <summary>Not 0: a check point shows a film.</summary>
    public static int SHOW_ADS_CHECK_POINT { get => s_adsCheckPoint.Value; set => s_adsCheckPoint.Value = value; }
    public static int DAILY_RANK_REWARED_COIN { get => s_daily.Value; set => s_daily.Value = Math.Max(0, value); }
    public static int WEEKY_RANK_REWARED_COIN { get => s_weekly.Value; set => s_weekly.Value = Math.Max(0, value); }

    public static void Create()
    {
        if (!instance.Exists()) World.Current.Create(nameof(RUvIManager)).Add<RUvIManager>();
    }

    /// <summary>The numbers of the last run.</summary>
    protected override void PreSetupFirebase()
    {
        Level.MAX_REVIVE = World.Prefs.Int(MAX_REVIVE, Level.MAX_REVIVE);
        SHOW_ADS_CHECK_POINT = World.Prefs.Int(ADS_CHECK_POINT, SHOW_ADS_CHECK_POINT);
        DAILY_RANK_REWARED_COIN = World.Prefs.Int(DAILY_RANK_REWARED, DAILY_RANK_REWARED_COIN);
        WEEKY_RANK_REWARED_COIN = World.Prefs.Int(WEEKY_RANK_REWARED, WEEKY_RANK_REWARED_COIN);
    }

    protected override void InitializeFirebase()
    {
        base.InitializeFirebase();
        HRemoteCfg.FetchData(OnRemoteCfgComplete);
    }

    private void OnRemoteCfgComplete()
    {
        KVOAdsHandler.SetIMax(HRemoteCfg.GetInt(KVOAdsHandler.FiBAdsCfg_I_MAX, KVOAdsHandler.GetIMax()));
        KVOAdsHandler.SetIMin(HRemoteCfg.GetInt(KVOAdsHandler.FiBAdsCfg_I_MIN, KVOAdsHandler.GetIMin()));
        KVOAdsHandler.SetShowCBI(HRemoteCfg.GetInt(KVOAdsHandler.FiBAdsCfg_SHOW_I, (int)KVOAdsHandler.GetIShow()));
        KVOAdsHandler.SetRewardedVideoShow(HRemoteCfg.GetInt(KVOAdsHandler.FiBAdsCfg_SHOW_RV, (int)KVOAdsHandler.GetRewardedVideoShow()));
        SHOW_ADS_CHECK_POINT = HRemoteCfg.GetInt(ADS_CHECK_POINT, SHOW_ADS_CHECK_POINT);
        DAILY_RANK_REWARED_COIN = HRemoteCfg.GetInt(DAILY_RANK_REWARED, DAILY_RANK_REWARED_COIN);
        WEEKY_RANK_REWARED_COIN = HRemoteCfg.GetInt(WEEKY_RANK_REWARED, WEEKY_RANK_REWARED_COIN);
        Level.MAX_REVIVE = HRemoteCfg.GetInt(MAX_REVIVE, Level.MAX_REVIVE);
        World.Prefs.Set(MAX_REVIVE, Level.MAX_REVIVE);
        World.Prefs.Set(ADS_CHECK_POINT, SHOW_ADS_CHECK_POINT);
    }
}
