namespace Halvanes;

/// <summary>How a run is lost, and how it is taken up again.</summary>
public partial class Level
{
    private const float REVIVE_TIME = 0.75f;          // seconds
    private const float LEAST_BANNER = 0.25f;         // before a press ends it

    private int m_reviveCount;
    private bool m_freeVideoreviveUsed, m_revivePending;

    public int GetReviveCount() => m_reviveCount;
    public bool CanRevive() => m_reviveCount < MAX_REVIVE && !Info.IsDailyReward;
    public bool ShouldReviveFree() => Info.IsTUT && !UserStorageHandler.Instance.GetPlayerData().m_tutFinished;

    public void Lose()
    {
        if (m_finished) return;
        m_finished = true;
        TutorialManager tutorial = TutorialManager.Instance;
        if (tutorial.IsShowing() && !tutorial.IsShowingButtonTUT()) tutorial.HideTutorial();    // nobody speaks over the fallen; but a lesson still holds him when he is back
        TimerHandler.Instance.DoSlowMotion();
        EnableHudPage(false);
        m_player.m_skelHanlder.IsReady = false;
        StartRoutine(OnLose());
    }

    public void GameOver()
    {
        SoundManager.StopAllSoundLoop();
        int losses = ++UserStorageHandler.Instance.GetLevelOrCreateNew(Info).m_loseCount;
        TellEnd();
        string name = Info.GetLevelNameID();
        HAnalytics.LogEvent(name, HAnalytics.GetParameter(AK.LEVEL_FAILED, losses));
        HAnalytics.LogEvent(AK.LEVEL_FAILED, HAnalytics.GetParameter(name, losses));
        LogCoins();
        MissionHandler.I.OnMissionReset();    // saves: the run's coins are his, even if the window is closed now
        StartRoutine(OnGameOver());
    }

    public void Revive(bool free, bool video)
    {
        if (m_revivePending || !m_finished) return;
        m_revivePending = true;
        if (Info.IsNormalLevel && MissionHandler.I.OnRevive(1)) m_effectHandler.MissionCountEffect(m_player.m_centerPos.Position);
        m_freeVideoreviveUsed |= video;
        m_reviveUI?.Enable(false);
        ShowBanner(free ? "MENU_FREE_REVIVE" : "MENU_REVIVE");
        if (free) m_reviveCount = -1;
        After(REVIVE_TIME, StartRevive);
    }

    private void StartRevive()
    {
        m_revivePending = m_finished = m_outro = false;
        m_reviveCount++;
        m_player.Revive();
        m_player.m_skelHanlder.IsReady = true;
        SoundManager.PlaySoundEvent("event:/gameplay/player/PlayerRevival");
        SoundManager.PlaySoundEvent("event:/gameplay/player/PlayerPowerFull");
        UpdateHud(true);
        m_reviveUI?.Enable(false);
        Resume();
        m_freeReviveActivated = false;
        m_inRevive = true;
    }

    /// <summary>Nobody can fail the lesson.</summary>
    private void ReviveInTutorial()
    {
        if (!ShouldReviveFree() || !m_player.IsDeath() || m_freeReviveActivated || m_player.m_skelHanlder.m_skel.IsAnimationRunning) return;
        m_freeReviveActivated = true;
        Revive(true, false);
    }

    private IEnumerator<Wait> OnLose()
    {
        while (World.Clock.Scale < 0.99f) yield return Wait.Frame;
        yield return Wait.EndOfFrame;
        if (Info.IsTUT)
        {
            Revive(true, false);
            yield break;
        }
        if (TSingleton<RemoteSettingHandle>.Instance?.GetShowAdsLose() == true) KVOAdsHandler.Instance.ShowInterstitial(true);
        if (CanRevive() && m_reviveUI is { } page)
        {
            page.Enable(true);
        }
        else if (Info.IsDailyReward)    // its time is over: that is no loss
        {
            UserStorageHandler.Instance.Save();
            ShowBanner("MENU_TIMEOUT");
            StartRoutine(ShowPanelDailyReward(BANNER_TIME));
        }
        else
        {
            GameOver();
        }
    }

    private static IEnumerator<Wait> ShowPanelDailyReward(float timeWait)
    {
        yield return Wait.Seconds(timeWait);
        UIHandler.I?.GotoMenu(typeof(UIDailyRewardPage));
    }

    private IEnumerator<Wait> OnGameOver()
    {
        if (Info.IsArenaLevel && m_uiWinPage is { } result)
        {
            ArenaSenceHandler.LAST_SCORE = m_stats.m_amountEnemiesKill;
            m_stats.UpdateTotalScore();
            result.Enable(true);
            result.ShowPanelCountScore();
            yield break;
        }
        TutorialManager.Instance.ShowImageStory(TutorialManager.GetTUTScene(GetGameOverTUT()));
        if (TutorialManager.Instance.IsShowing())
        {
            while (TutorialManager.Instance.IsShowing()) yield return Wait.Frame;
            yield return Wait.Seconds(0.35f);
        }
        ShowBanner("MENU_GAMEOVER");
        bool hurries = false;
        for (float time = 0f; time < (hurries ? LEAST_BANNER : BANNER_TIME); time += Delta)
        {
            yield return Wait.Frame;
            hurries |= World.Input.WantsToGoOn;
        }
        UIHandler.I?.HideAllMenus();
        FadeOutScreen.LoadSceneAsync(ExitScene(Info).ToString(), 2f);
        KVOAdsHandler.Instance.HideBanner();
    }

    /// <summary>Who lost against a keeper hears about it: by map, first against him halfway, then at the end.</summary>
    private string? GetGameOverTUT() => Info.m_stageID != 0 || !m_meetBoss ? null : Info.m_levelID switch
    {
        3 => MapCfg.Of(Info.m_mapID).LostHalf,
        7 => MapCfg.Of(Info.m_mapID).LostEnd,
        _ => null,
    };
}
