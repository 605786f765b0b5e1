namespace Halvanes;

// Levels, check point and diamonds.
public sealed partial class UserStorageHandler
{
    private const int LAST_MAP = 6;
    private const int LAST_LEVEL = GameDef.LEVELS_PER_MAP - 1;

    public StageSaveData? GetStage(int index, bool createNewIfNot) =>
        createNewIfNot ? Player.m_stages.GetOrAdd(index) : Player.m_stages.Find(index);

    public MapSaveData? GetMap(LevelInfo info, bool createNewIfNot) =>
        GetStage(info.m_stageID, createNewIfNot)?.GetMap(info.m_mapID, createNewIfNot);

    public LevelSaveInfo GetLevelOrCreateNew(LevelInfo info) => GetMap(info, true)!.GetLevel(info.m_levelID, true)!;
    public LevelSaveInfo? GetLevel(LevelInfo info) => GetMap(info, false)?.GetLevel(info.m_levelID, false);

    /// <summary>The highest of the level's map.</summary>
    public LevelSaveInfo? GetLastLevel(LevelInfo info) => GetMap(info, false)?.GetLastLevel();

    // How far the player has come.
    public StageSaveData? GetLastStage() => Player.m_stages.Last();
    public MapSaveData? GetLastMap() => GetLastStage()?.GetLastMap();
    public MapSaveData? GetLastMap(LevelInfo info) => GetStage(info.m_stageID, false)?.GetLastMap();
    public LevelSaveInfo? GetLastLevel() => GetLastMap()?.GetLastLevel();

    public bool IsLevelFinished(LevelInfo info) => GetLevel(info) is { m_finishedCount: not 0 };

    /// <summary>The first one, and everything up to the level after the last one won.</summary>
    public bool IsLevelUnlock(LevelInfo info)
    {
        if (info is { m_stageID: 0, m_mapID: 0, m_levelID: 0 }) return true;
        MapSaveData? map = GetLastMap();
        if (GetLastLevel() is not { m_id: not -1 } level || map == null)
            return map is { m_finised: true } && info.m_levelID == 0 && info.m_mapID == map.m_id + 1;

        int stage = GetLastStage()!.m_id;
        if (info.m_stageID != stage) return info.m_stageID < stage;
        if (info.m_mapID < map.m_id) return true;
        if (info.m_mapID > map.m_id + (map.m_finised ? 1 : 0)) return false;
        if (info.m_levelID == 0) return true;
        return info.m_mapID == map.m_id && info.m_levelID <= level.m_id + (level.m_finishedCount > 0 ? 1 : 0);
    }

    /// <summary>Levels counted through all maps.</summary>
    /// <param name="lvlFinished">Without the last one while it isn't won.</param>
    public int GetLastLevelID(bool lvlFinished)
    {
        if (GetLastMap() is not { } map || map.GetLastLevel() is not { } level) return 0;
        int id = level.m_id + GameDef.LEVELS_PER_MAP * map.m_id;
        return lvlFinished && level.m_finishedCount == 0 ? id - 1 : id;
    }

    /// <summary>A level was won.</summary>
    public void SetLevelFinised(LevelInfo info)
    {
        LevelSaveInfo level = GetLevelOrCreateNew(info);
        string name = info.GetLevelNameID();
        if (level.m_finishedCount == 0)
        {
            MapHandler.NEW_UNLOCK |= info.IsNormalLevel;    // the lesson opens nothing
            HAnalytics.LogEvent(AK.LAST_LEVEL_FINISHED, HAnalytics.GetParameter(name, ""));
        }
        level.m_finishedCount++;
        HAnalytics.LogEvent(name, HAnalytics.GetParameter(AK.LEVEL_FINISHED, level.m_finishedCount));
        HAnalytics.LogEvent(AK.LEVEL_FINISHED, HAnalytics.GetParameter(name, level.m_finishedCount));
        if (GetLastLevel(info) is { m_id: LAST_LEVEL }) FinishMap(info);
        if (info.IsNormalLevel) GetCheckPointData().ResetCheckPoint();    // lesson and arena leave his flag alone
        Player.m_victory = null;
        Changed(true);
    }

    /// <summary>All are beaten, and he is still on the way to the gate. Should the game end before that, the next start counts it. Doesn't save.</summary>
    public void NoteVictory(LevelInfo info)
    {
        Player.m_victory = new CheckPoint { m_state = info.m_stageID, m_map = info.m_mapID, m_level = info.m_levelID };
        Changed(false);
    }

    /// <summary>He has fallen on that way, or left.</summary>
    public void ForgetVictory()
    {
        if (Player.m_victory is null) return;
        Player.m_victory = null;
        Changed(true);
    }

    private void CountVictory()
    {
        if (Player.m_victory is { m_state: 0, m_map: >= 0 and <= LAST_MAP, m_level: >= 0 and <= LAST_LEVEL } won)
            SetLevelFinised(new LevelInfo(won.m_state, won.m_map, won.m_level));
    }

    private void FinishMap(LevelInfo info)
    {
        MapSaveData map = GetMap(info, true)!;
        if (!map.m_finised) HAnalytics.LogEvent(AK.MAP_FINISHED, HAnalytics.GetParameter(AK.MAP, $"{info.m_mapID + 1:D3}"));
        map.m_finised = true;
    }

    /// <summary>Until his second win nothing asks the player, blinks or pops up: he has enough to learn.</summary>
    public bool IsBeginner() => GetLastLevelID(true) < 1;

    /// <summary>Beginners see none: they start with the fourth level.</summary>
    public bool ShouldShowAds() =>
        GetLastMap() is { } map && (GetLastStage()!.m_id > 0 || map.m_id > 0 || map.GetLastLevel() is { m_id: > 2 });

    /// <summary>Doesn't save.</summary>
    public void SaveCheckPoint(int stateIn, int mapIn, int levelIn, int segmentIn)
    {
        CheckPoint point = GetCheckPointData();
        point.m_state = stateIn;
        point.m_map = mapIn;
        point.m_level = levelIn;
        point.m_segment = segmentIn;
    }

    public void SetLevelCheckPoint(LevelInfo info, int segmentIndex)
    {
        SaveCheckPoint(info.m_stageID, info.m_mapID, info.m_levelID, segmentIndex);
        Save();
    }

    public bool CheckExistCheckPoint() => GetCheckPointData().IsValid();

    /// <summary>The segment to start from, or -1. A level that was never started clears the check point.</summary>
    public int GetCheckPoint(LevelInfo info)
    {
        if (GetLevel(info) == null) GetCheckPointData().ResetCheckPoint();
        return GetCheckPointData().GetCheckPointSeg(info);
    }

    /// <summary>The machine failed between the last keeper's fall and his diamond. It is the player's now, and the ending is still to come.</summary>
    public bool TakeMissedEnding()
    {
        LevelInfo last = new(0, 6, 0);
        if (!IsLevelFinished(last) || WasDiamondGet(last)) return false;
        SetDiamondGot(last);
        return true;
    }

    // Each map has one diamond.
    public int GetDiamondIndex(int mapID) => mapID;
    public bool IsDiamondOwned(int index) => IsMarked(Player.m_diamonds, index);
    public bool WasDiamondGet(LevelInfo info) => IsDiamondOwned(info.m_mapID);
    public bool WasGot7Diamonds() => GetDiamondCount() > 6;

    /// <summary>Doesn't save.</summary>
    public void SetDiamondOwned(int index) => Mark(Player.m_diamonds, index);

    public int GetDiamondCount()
    {
        int count = 0;
        foreach (bool owned in Player.m_diamonds) count += owned ? 1 : 0;
        return count;
    }

    public void SetDiamondGot(LevelInfo info)
    {
        GetLevelOrCreateNew(info).m_diamondGot = true;
        SetDiamondOwned(info.m_mapID);
        Changed(true);
        HAnalytics.LogEvent(AK.DIAMOND, HAnalytics.GetParameter(AK.GOT, info.m_mapID));
        HAnalytics.LogEvent(AK.DIAMOND, HAnalytics.GetParameter(AK.COUNT, GetDiamondCount()));
    }
}
