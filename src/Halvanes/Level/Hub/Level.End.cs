namespace Halvanes;

/// <summary>How a run is won, and where it leads back to.</summary>
public partial class Level
{
    private const float NEARLY_NORMAL = 0.999f;       // the speed of time at which slow motion counts as over
    private const float SCREEN_GATE = 1.86f;          // units above the picture's middle
    private const float FLIGHT_SPEED = 5f;            // units per second
    private const float BANNER_TIME = 1.25f;
    private const float GATE_SIZE = 1.5f;             // units from its middle to its rim
    private const float CLOSING_SHARE = 1f;           // seconds of the closing gate that the win page may cover

    private bool m_isEndTold;

    private bool IsFinalLevel => Info is { m_stageID: 0, m_mapID: 6, m_levelID: 0 };

    /// <summary>The gate home, as soon as it is there.</summary>
    public Bounds? WayOut => m_outro && m_gateServer.Object.Position is var gate
        ? Bounds.Around(new Vector2(gate.X, gate.Y), new Vector2(2f * GATE_SIZE))
        : null;

    public void Outro()
    {
        if (m_outro) return;
        m_outro = true;
        if (Beaten is not null) SaveVictory();
        World.Content.Expect(nameof(UIWinPage));
        TellEnd();
        m_LevelPlatform.m_endMarker?.m_marker?.Object.GetBelow<RoadGate>()?.Open();    // no lock behind the way home
        EnableHud(true);
        TutorialManager.Instance.ShowImageStory(TutorialManager.GetTUTScene(m_LevelPlatform.m_outroMarker?.m_storyName));
        StartRoutine(OnOutro());
    }

    /// <param name="auto">There was no gate to walk to.</param>
    public void Finished(bool auto)
    {
        if (m_finished) return;
        if (Info.IsArenaLevel) ArenaSenceHandler.LAST_SCORE = m_stats.m_amountEnemiesKill;
        SoundManager.StopAllSoundLoop();
        EnableHudPage(false);
        UserStorageHandler.Instance.SetLevelFinised(Info);
        LogCoins();
        if (Info.IsTUT) UserStorageHandler.Instance.GetPlayerData().m_tutFinished = true;
        SaveData();
        UserStorageHandler.Instance.GetLevelOrCreateNew(Info).KeepBest();
        UserStorageHandler.Instance.SetDirty();    // saved as soon as the gate comes; the last level has none
        m_finished = true;
        if (!IsFinalLevel) StartRoutine(CheckShowGate(auto));
        else if (UserStorageHandler.Instance.WasGot7Diamonds()) StartRoutine(EndGame(1f));
        else StartRoutine(DropDiamon());
    }

    /// <summary>With a keeper's last blow: nobody beats him twice because the power went. It counts at the gate, or at the next start if he never gets there.</summary>
    private void SaveVictory()
    {
        if (!Info.IsNormalLevel) return;
        UserStorageHandler.Instance.NoteVictory(Info);
        SaveData();
    }

    /// <summary>Whoever closes the game between the last blow and the gate has won all the same.</summary>
    private void KeepVictory()
    {
        if (m_outro && !m_finished && !m_player.IsDeath()) SaveVictory();
    }

    public void SaveData()
    {
        m_stats.UpdateTotalScore();
        LevelSaveInfo saved = UserStorageHandler.Instance.GetLevelOrCreateNew(Info);
        saved.m_amountTimePlay = m_stats.m_amountTime;
        saved.m_amountEnemiesKill = m_stats.m_amountEnemiesKill;
        saved.m_amountObjectsSmash = m_stats.m_amountObjSmash;
        saved.m_amountAreaSecret = m_stats.m_amountAreaSecret;
        saved.m_timeMax = m_stats.m_timeMax;
        saved.m_enemiesMax = m_stats.m_enemiesMax;
        saved.m_objectSmashMax = m_stats.m_objSmashMax;
        saved.m_areaSecretMax = m_stats.m_areaSecretMax;
        UserStorageHandler.Instance.Save();
    }

    public void ShowPanelWin()
    {
        if (Info.IsTUT)
        {
            MissionHandler.I.OnMissionReset();
            FadeOutScreen.LoadSceneAsync(nameof(SceneEnum.HomeScene), 2f);
            return;
        }
        if (m_uiWinPage is not { } page) return;
        page.m_rewarBonus?.SetCoinReward(m_stats.GetCoins());
        page.Show(false);
        page.Enable(true);
        page.Show(true);
    }

    /// <summary>A video covers the game.</summary>
    public void OnVideoShow() => ClearPlayer();

    public void OnVideoShown()
    {
        ClearPlayer();
        Resume();
    }

    /// <summary>Once a run: who falls on his way to the gate has still played one game.</summary>
    private void TellEnd()
    {
        if (m_isEndTold || !Info.IsNormalLevel) return;
        m_isEndTold = true;
        MissionHandler.I.OnGameEnd();
    }

    private void LogCoins()
    {
        HAnalytics.LogEvent(AK.CURRENCY, HAnalytics.GetParameter(AK.GetString(AK.ADD, AK.COINS), m_stats.GetCoins()));
        HAnalytics.LogEvent(AK.GetString(AK.CURRENCY, AK.ADD, AK.COINS), HAnalytics.GetParameter(AK.INGAME, m_stats.GetCoins()));
    }

    private IEnumerator<Wait> OnOutro()
    {
        while (World.Clock.Scale <= NEARLY_NORMAL || m_paused) yield return Wait.Frame;
        if (TutorialManager.Instance.IsShowing())
        {
            yield return Wait.Seconds(1f);
            while (TutorialManager.Instance.IsShowing()) yield return Wait.Frame;
            yield return Wait.Seconds(0.5f);
        }
        if (m_player.IsDeath()) yield break;    // with his next life it begins anew
        ShowBanner(Info.IsTUT ? "MENU_TUT_DONE" : "GAME_COMPLETE");
        if (m_LevelPlatform.m_outroMarker is not { } marker || IsFinalLevel)
        {
            Finished(true);
            yield break;
        }
        m_gateServer.StartOuttro(marker.Object.Position + GATE_HEIGHT);
        m_gateServer.PlayEffectWait(default);
    }

    private IEnumerator<Wait> CheckShowGate(bool auto)
    {
        yield return Wait.EndOfFrame;
        m_player.m_directionalInput.X = 0f;
        SaveData();
        EnableHudPage(false);
        m_player.m_OnOuttro = false;
        if (auto)
        {
            Vector3 place = m_player.Object.Position;
            float y = CameraFollow.I?.Object.Position.Y ?? place.Y;
            m_gateServer.StartOuttro(place with { Y = y + SCREEN_GATE });
        }
        StopRoutines();
        StartRoutine(PlayerMoveToServer(0.01f));
    }

    private IEnumerator<Wait> PlayerMoveToServer(float timeWait)
    {
        yield return Wait.Seconds(timeWait);
        PlayerSkel skel = m_player.m_skelHanlder;
        SceneObject hero = m_player.Object;
        skel.IsReady = false;
        m_player.m_OnOuttro = true;
        Vector3 gate = m_gateServer.Object.Position with { Z = hero.Position.Z };
        skel.SetAnimation(PlayerSkel.State.Idle, true);
        yield return Wait.Seconds(0.25f);

        m_gateServer.m_effectWait?.Stop(false);
        m_gateServer.PlayEffectMoveUp(default);
        SoundManager.PlaySoundEvent("event:/gameplay/player/VUZ_FlyUp");
        skel.SetAnimation(PlayerSkel.State.JumpLoop, true);
        while (hero.Position != gate)
        {
            Vector3 way = gate - hero.Position;
            float step = FLIGHT_SPEED * Delta;
            hero.Position = way.Length() <= step ? gate : hero.Position + Vector3.Normalize(way) * step;
            yield return Wait.Frame;
        }
        m_gateServer.m_effectMoveUp?.Stop(false);
        hero.SetActive(false);
        m_gateServer.GateClose();
        yield return Wait.Seconds(m_gateServer.GetTimeFinishOuttro() - CLOSING_SHARE);
        m_gateServer.Hide();
        ShowPanelWin();
    }

    /// <summary>The last diamond falls for the last keeper. The story ends with it or without.</summary>
    private IEnumerator<Wait> DropDiamon()
    {
        yield return Wait.Seconds(1.5f);
        Pickup? diamond = AddPickup(Pickup.TYPE.Diamond, (m_player.m_centerPos.Position + GATE_HEIGHT) with { Z = 0f });
        diamond?.Object.Get<DiamondPickup>()?.SetNumber(UserStorageHandler.Instance.GetDiamondIndex(Info.m_mapID) + 1);
        UserStorageHandler.Instance.SetDiamondGot(Info);
        StartRoutine(EndGame(2f));
    }

    private static IEnumerator<Wait> EndGame(float timeWait)
    {
        yield return Wait.Seconds(timeWait);
        FadeOutScreen.LoadSceneAsync(nameof(SceneEnum.EndScene), 0.5f);
    }

    /// <summary>Where a run leads back to.</summary>
    public static SceneEnum ExitScene(LevelInfo info) =>
        info.IsDailyReward || info.IsTUT ? SceneEnum.HomeScene : info.IsArenaLevel ? SceneEnum.ArenaScene : SceneEnum.Stage001Scene;
}
