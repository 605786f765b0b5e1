using KVO;

namespace Halvanes;

/// <summary>The arena's lobby opens once the boards know the player. It hands in the score of the run that has just ended.</summary>
public sealed class ArenaSenceHandler : Component
{
    private const int NONE = -1;

    private static readonly PerWorld<(int Score, string Owner)> s_last = new(() => (NONE, ""));

    public UIArenaPage m_arenaUI = null!;
    public UILeaderboardPage m_leaderboardUI = null!;
    public UIUpdatingPage m_updatingUI = null!;

    private bool m_started;

    /// <summary>Enemies beaten in the last run, or -1.</summary>
    public static int LAST_SCORE { get => s_last.Value.Score; set => s_last.Value = (value, PlayfabBackendHandler.Instance.playFabId); }

    protected override void OnCreated() => PlayfabBackendHandler.Instance.m_isBusy = false;

    protected override void OnFirstFrame()
    {
        UIHandler.I?.HideAllMenus();
        FadeOutScreen.ResetMe(1f, -1);
        if (!GameManager.I.IsPlayfabInfoSync()) m_updatingUI.Enable(true);
    }

    protected override void OnFrame()
    {
        if (!m_started && !m_updatingUI.IsEnabled()) Open();
        GameManager.I.CheckReward();
    }

    private void Open()
    {
        m_started = true;
        if (LAST_SCORE != NONE && s_last.Value.Owner == PlayfabBackendHandler.Instance.playFabId) GameManager.I.SubmitScore(LAST_SCORE);
        LAST_SCORE = NONE;
        m_arenaUI.Enable(true);
        m_leaderboardUI.Enable(true);
    }
}
