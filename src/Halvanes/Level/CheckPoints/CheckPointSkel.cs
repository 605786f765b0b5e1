namespace Halvanes;

/// <summary>The post that marks a check point: it wakes when the hero comes by.</summary>
public class CheckPointSkel : Component
{
    public enum State { IdleLoop = 0, PreCheckpoint = 1, CheckPointLoop = 2 }

    public SkelHelper m_skel = null!;

    private bool m_started;

    protected override void OnFirstFrame()
    {
        if (!m_started) Play(State.IdleLoop, true);
    }

    /// <param name="showAds">False when a run begins here.</param>
    /// <returns>False when it was open before.</returns>
    public bool OpenCheckPoint(bool showAds)
    {
        if (m_started) return false;
        Object.SetActive(true);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/CheckpointEnabled");
        m_started = true;
        Play(State.PreCheckpoint, false);
        StartRoutine(Waitting(showAds));
        return true;
    }

    private void Play(State state, bool loop)
    {
        m_skel ??= Object.GetBelow<SkelHelper>()!;
        m_skel.SetAnimation(0, state.ToString(), loop);
    }

    private IEnumerator<Wait> Waitting(bool showAds)
    {
        yield return Wait.EndOfFrame;
        while (m_skel.IsAnimationRunning) yield return Wait.Frame;
        Play(State.CheckPointLoop, true);
        if (RUvIManager.SHOW_ADS_CHECK_POINT == 0 || !showAds || !UserStorageHandler.Instance.ShouldShowAds() || Level.I is not { } level || level.IsFinshed()) yield break;
        if (!KVOAdsHandler.Instance.ShowInterstitial(true, true)) yield break;
        level.ClearPlayer();
        level.m_hud.OnPauseButtonClicked();    // he goes on when he is back
    }
}
