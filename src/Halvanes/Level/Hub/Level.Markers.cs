namespace Halvanes;

/// <summary>What happens where the hero passes a marker. Each fires once.</summary>
public partial class Level
{
    private const float ROOM_REST = 2f, HURT_REST = 3.5f;    // seconds for the last coins before the arena's next room; for the heart, from wherever he is
    private const float LEAST_REST = 1f, AT_GATE = 2f;       // seconds in which he lets go of the key he fought with; units
    private const float TOO_LATE = 10f;                      // units behind the place of an advice: the next run hears it

    private static readonly Vector3 POST_HEIGHT = new(0f, 2.8f, 0f);

    private float m_roomRest;              // since the last one in this room is down

    public void OnMarkerEndActived(int index)
    {
        foreach (RootPlatform segment in m_LevelPlatform.m_rootPlatforms) segment.OnMarkerEndActived(index);
    }

    public void OnMarkerFightActived(SceneObject marker)
    {
        foreach (RootPlatform segment in m_LevelPlatform.m_rootPlatforms) segment.OnMarkerFightActived(marker);
    }

    private void WalkMarkers()
    {
        FollowHero();
        CheckMarkers();
        float x = m_player.Object.Position.X;
        CheckPoint(x);
        CheckFightMarkers(x);
        LetSpeechesWait(x);
        CheckTutorialPoint(x);
        CheckShowFeaturePoint(x);
    }

    private void CheckMarkers()
    {
        if (m_LevelPlatform.m_endMarker is { } end && end.m_platformIndex == m_highestPlatform && IsFinishedUpTo(m_highestPlatform) && IsRested(end.m_marker!.Object)) OpenWay(end);
        if (m_LevelPlatform.GetNextBeginMarker() is { } begin && CameraFollow.I is { } camera
            && camera.m_leftMarker.GetPos().X > begin.m_marker!.Object.Position.X) m_LevelPlatform.SetNextBeginMarker();
        if (m_LevelPlatform.m_extraLevelMarker is { } extra && m_player.Object.Position.X >= extra.Object.Position.X) EnterExtraLevel();
    }

    private bool IsFinishedUpTo(int last)
    {
        for (int i = 0; i <= last; i++)
            if (!m_LevelPlatform.m_rootPlatforms[i].IsFinished()) return false;
        return true;
    }

    /// <summary>In the arena he is taken to the next room. First he may gather what lies about, or run on into the open gate.</summary>
    private bool IsRested(SceneObject gate)
    {
        if (!Info.IsArenaLevel || m_currentPlatform == m_LevelPlatform.m_rootPlatforms.Length - 1) return true;
        if (m_roomRest == 0f)
        {
            ShowBanner("MENU_ROOM_CLEAR");
            gate.GetBelow<RoadGate>()?.Open();
        }
        m_roomRest += Delta;
        bool goesOn = m_roomRest > LEAST_REST && m_player.m_directionalInput.X > 0f && gate.Position.X - m_player.Object.Position.X < AT_GATE;
        if (!goesOn && m_roomRest < (m_player.IsHealthFull() ? ROOM_REST : HURT_REST)) return false;
        m_roomRest = 0f;
        return true;
    }

    /// <summary>All up to here are down: the gate of this stretch opens.</summary>
    private void OpenWay(CameraMarkerInfo end)
    {
        OnMarkerEndActived(end.m_platformIndex);
        end.m_marker!.Object.GetBelow<RoadGate>()?.Open();
        m_LevelPlatform.SetNextEndMarker(false);
        UpdateCurrentPlatform();
        ShowTutorialGoGo();
        RootPlatform[] segments = m_LevelPlatform.m_rootPlatforms;
        if (Info.IsArenaLevel && m_currentPlatform + 1 < segments.Length && segments[m_currentPlatform + 1].GetPlayerMarker() is { } place)
        {
            m_player.PutDown(place.Object.Position);
            CameraFollow.I?.ResetPos();
        }
        KVOAdsHandler.Instance.RequestInterstitial();
        if (m_pickupTutorial is not { } lesson) return;
        m_pickupTutorial = null;
        OnBoxBreak(lesson);
        m_activeListItem.Remove(lesson);
        World.Destroy(lesson.Object);
    }

    private void EnterExtraLevel()
    {
        m_LevelPlatform.m_extraLevelMarker = null;
        LoadDataForLevel.m_levelSelected.m_extra = true;
        UIHandler.I?.HideAllMenus();
        FadeOutScreen.LoadSceneAsync(LoadDataForLevel.GetLoadLevelSceneFromLevelInfo(Info).ToString(), 2f);
    }

    private void CheckPoint(float x)
    {
        if (!m_LevelPlatform.m_hasNextCheckPoint || m_LevelPlatform.m_checkPoint is not { } point || x <= point.m_marker!.Object.Position.X) return;
        if (point.m_marker.Object.Get<CheckPointSkel>()?.OpenCheckPoint(true) == true)
            TextPopupHandler.I?.ShowText(point.m_marker.Object.Position + POST_HEIGHT, theLocalizer.GetText("CHECKPOINT_CONTENT"), new Colour(0, 255, 255));
        m_LevelPlatform.m_hasNextCheckPoint = false;
        if (m_LevelPlatform.DetectCheckPointNext()) m_LevelPlatform.SetNextCheckPoint();
        SaveAtCheckPoint(point.m_platformIndex);
    }

    private void SaveAtCheckPoint(int seg)
    {
        if (!Info.IsNormalLevel) return;
        m_LevelPlatform.SaveSeg(seg);
        SaveData();
    }

    private void CheckFightMarkers(float x)
    {
        List<CameraMarkerInfo> fights = m_LevelPlatform.m_fightMarkers, waves = m_LevelPlatform.m_fightWaveMarkers;
        for (int i = fights.Count - 1; i >= 0; i--)
        {
            SceneObject marker = fights[i].m_marker!.Object;
            if (marker.Position.X >= x) continue;
            fights.RemoveAt(i);
            OnMarkerFightActived(marker);
        }
        for (int i = waves.Count - 1; i >= 0; i--)
        {
            SceneObject marker = waves[i].m_marker!.Object;
            if (marker.Position.X >= x) continue;
            waves.RemoveAt(i);
            if (marker.Get<FightWaveHandler>() is not { } fight) continue;
            fight.OnStart();
            m_LevelPlatform.m_waveHandlerList.Add(fight);
        }
        for (int i = m_currentPlatform - 1; i <= m_currentPlatform; i++)
            if (i >= 0 && i >= m_lowestPlatform && i <= m_highestPlatform) BringIn(m_LevelPlatform.m_rootPlatforms[i].m_appearWhenMeetPlayerList, x);
    }

    private void BringIn(List<Enemy> hidden, float x)
    {
        bool any = false;
        for (int i = hidden.Count - 1; i >= 0; i--)
        {
            Enemy enemy = hidden[i];
            if (enemy.Exists() && enemy.Object.Position.X >= x) continue;
            hidden.RemoveAt(i);
            if (!enemy.Exists()) continue;
            enemy.KeepAwayFrom(x);
            SpawnEnemySudden(enemy);
            any = true;
        }
        if (any) SoundManager.PlaySoundEvent("event:/gameplay/Effect/SupriseAppear");
    }

    private void CheckTutorialPoint(float x)
    {
        if (m_LevelPlatform.m_Tutorial is not { } point || x <= point.m_marker!.Object.Position.X) return;
        TutorialManager manager = TutorialManager.Instance;
        if (m_LevelPlatform.GetDataTutorialByName(point.m_marker.GetTutorialHandler()?.GetTutorialName()) is not { } lesson) return;
        if (manager.IsShowing() || manager.IsShowingButtonTUT()) return;    // one thing at a time
        bool advises = lesson.m_tutorialType == TutorialType.Speech && Info.IsNormalLevel && Boss is null;
        if (advises && !m_player.IsNoEnemyTracing()) return;    // not while he fights
        if (advises && (x > point.m_marker.Object.Position.X + TOO_LATE || !IsNews(lesson.m_tutorialName)))
        {
            m_LevelPlatform.SetNextTutorial();
            return;
        }
        if (advises) m_advice = lesson.m_tutorialName;
        manager.m_isShow = manager.m_isFinish = false;
        if (lesson.m_tutorialType == TutorialType.Speech) Speak(lesson);
        else if (lesson is TutorialButtonHandler { m_tutPressButton: var button }) manager.ShowTutBtnPress(button);
        m_LevelPlatform.SetNextTutorial();
    }

    /// <summary>Advice is given once.</summary>
    public static bool IsNews(string speech)
    {
        List<string> shown = UserStorageHandler.Instance.GetPlayerData().m_tutsShown;
        if (shown.Contains(speech)) return false;
        shown.Add(speech);
        return true;
    }

    /// <summary>In the last segment it is the boss who speaks.</summary>
    private void Speak(TutorialHandler lesson)
    {
        TutorialSpeech? speech = lesson.Object.Get<TutorialSpeechHandler>()?.GetTutorial();
        TUTScene? scene = TutorialManager.GetTUTScene(lesson.m_tutorialName);
        if (m_currentPlatform == m_LevelPlatform.m_rootPlatforms.Length - 1 && Boss is { } boss)
        {
            PlayMusicBattleBoss();
            m_isMeetBoss = m_isBattleWithBoss = true;
            EnableHud(false);
            PlayerInput? input = m_player.GetInput();
            m_player.m_skelHanlder.SetAnimation(PlayerSkel.State.Idle, false);
            input?.OnKeyUp(Key.Right);
            input?.OnKeyUp(Key.Left);
            input?.OnKeyUp(Key.Up);
            m_player.m_skelHanlder.IsReady = false;
            boss.MeetHero(speech, scene);
        }
        else if (scene is not null)
        {
            TutorialManager.Instance.ShowImageStory(scene);
        }
        else if (speech is not null)
        {
            StartRoutine(TutorialManager.Instance.TutorialSpeech(speech.m_listSpeeches, 0f));
        }
    }

    private void CheckShowFeaturePoint(float x)
    {
        if (m_LevelPlatform.m_ShowFeatue is not { } point || x <= point.m_marker!.Object.Position.X) return;
        if (point.m_marker.Object.Get<ShowFeatureHandler>() is not { } feature) return;
        feature.IsBeginCheckCondition = true;
        m_LevelPlatform.SetNextFeature();
    }
}
