namespace Halvanes;

/// <summary>Names a level by stage, map and number, each from 0.</summary>
public class LevelInfo
{
    private const int TUTORIAL = -1, DAILY_REWARD = -2, ARENA = -3;    // each in all three ids
    private const int LAST_MAP = 6;

    public int m_stageID = -1;
    public int m_mapID = -1;
    public int m_levelID = -1;

    /// <summary>The level's second half was entered.</summary>
    public bool m_extra;

    public LevelInfo() { }

    public LevelInfo(int stage, int map, int level, bool extra = false)
    {
        m_stageID = stage;
        m_mapID = map;
        m_levelID = level;
        m_extra = extra;
    }

    /// <summary>Ten rooms without a story.</summary>
    public static LevelInfo Arena => new(ARENA, ARENA, ARENA);

    public bool IsTUT => IsAll(TUTORIAL);
    public bool IsDailyReward => IsAll(DAILY_REWARD);
    public bool IsArenaLevel => IsAll(ARENA);
    public bool IsNormalLevel => !IsTUT && !IsDailyReward && !IsArenaLevel;

    /// <summary>Takes over what the other one names.</summary>
    public void GetInfo(LevelInfo info)
    {
        m_stageID = info.m_stageID;
        m_mapID = info.m_mapID;
        m_levelID = info.m_levelID;
        m_extra = info.m_extra;
    }

    public bool IsSame(LevelInfo l) => IsSame(l.m_stageID, l.m_mapID, l.m_levelID, l.m_extra);

    public bool IsSame(int stage, int map, int level, bool extra) =>
        m_stageID == stage && m_mapID == map && m_levelID == level && m_extra == extra;

    public bool IsEndOfStage(int stageIndex) => m_stageID == stageIndex && m_mapID == LAST_MAP && m_levelID == 0;

    /// <summary>As analytics know it: "Level_1_3".</summary>
    public string GetLevelNameID() => $"{theLocalizer.GetText("MENU_STAGE")}_{m_mapID + 1}_{m_levelID + 1}";

    /// <summary>As the player reads it: "Level 1-3".</summary>
    public static string GetLevelNameID(int mapID, int levelID) => $"{theLocalizer.GetText("MENU_STAGE")} {mapID + 1}-{levelID + 1}";

    /// <summary>As the headers of pages have it: "LEVEL-1-3", "ARENA".</summary>
    public string GetTitle()
    {
        string text = theLocalizer.GetText(IsTUT ? "MENU_TUTORIAL" : IsDailyReward ? "MENU_DAILY_REWARD_TITLE" : IsArenaLevel ? "MENU_ARENA" : "MENU_STAGE");
        return IsNormalLevel ? $"{text}-{m_mapID + 1}-{m_levelID + 1}" : text;
    }

    /// <summary>Its own name, "Clocking Off": what is said of it on the map begins with that, in colour. Empty: it has none.</summary>
    public string GetName()
    {
        string note = IsNormalLevel ? theLocalizer.GetText($"LOC_{m_mapID + 1}_{m_levelID + 1}_DESC") : "";
        int begin = note.IndexOf('>', StringComparison.Ordinal) + 1, end = note.IndexOf(".</color>", StringComparison.Ordinal);
        return end > begin ? note[begin..end] : "";
    }

    private bool IsAll(int id) => m_stageID == id && m_mapID == id && m_levelID == id;
}
