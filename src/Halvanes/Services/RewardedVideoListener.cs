namespace Halvanes;

/// <summary>Shows a video and gives what was promised for it. The player's own sound switches stay as they are.</summary>
public class RewardedVideoListener : Singleton<RewardedVideoListener>
{
    public enum PLACE { SHOP, STAMINA, REVIVE, CHECK_POINT, TV_ADS, ADS_DOUBLECOIN, ADS_SPIN, SKIP_MISSION, HEART_SHOP_INGAME }

    private const int BOX_COINS = 100;

    private PLACE m_adsPlace;
    private Vector3 m_rewardedPos;
    private Action<bool>? m_done;
    private bool m_waittingForVideo;

    protected override void OnCreated()
    {
        base.OnCreated();
        Object.Clock = World.RealClock;    // the film has stopped the game's
    }

    /// <summary>In the step in which the film ends: whoever presses something in the next one has his reward already.</summary>
    protected override void OnLateFrame()
    {
        KVOAdsHandler ads = KVOAdsHandler.Instance;
        if (!m_waittingForVideo || !ads.IsRewaredVideoFinished()) return;
        m_waittingForVideo = false;
        bool watched = ads.IsRewaredVideoShown();
        ads.ResetRewardedVideoFlags();
        Mute(false);
        Level.I?.OnVideoShown();
        if (watched && m_adsPlace == PLACE.TV_ADS) Level.I?.AddPickupCoins(BOX_COINS, m_rewardedPos);
        Action<bool>? done = m_done;
        m_done = null;
        done?.Invoke(watched);
        ads.RequestRewaredVideo();
    }

    /// <param name="done">Told whether it was watched to its end.</param>
    /// <returns>False when there is no video to show: nothing waits, and nothing is muted.</returns>
    public static bool ShowVideo(PLACE place, Vector3 pos = default, Action<bool>? done = null) => Instance.Show(place, pos, done);

    private bool Show(PLACE place, Vector3 pos, Action<bool>? done)
    {
        KVOAdsHandler ads = KVOAdsHandler.Instance;
        if (!ads.IsRewardBasedVideoLoaded())
        {
            ads.RequestRewaredVideo();
            return false;
        }
        ads.ResetRewardedVideoFlags();
        ads.ShowRewardBasedVideo();
        if (!ads.IsRewaredVideoShowing()) return false;
        HAnalytics.LogEvent(AK.VIDEOADS, HAnalytics.GetParameter(place.ToString(), ""));
        (m_adsPlace, m_rewardedPos, m_done, m_waittingForVideo) = (place, pos, done, true);
        Level.I?.OnVideoShow();
        Mute(true);
        return true;
    }

    private void Mute(bool on)
    {
        World.Sounds.Muted = on;
        SoundManager.SetPauseSoundLoop(on);
    }
}
