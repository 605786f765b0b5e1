namespace Halvanes;

/// <summary>All missions of the game, and which one comes next.</summary>
public sealed class MissionManager : Component
{
    private const int COINS = 200;    // of a level without a row

    public MissionCfg m_missionCfg = null!;
    public MissionGroup[] m_missionGroups = [];
    public Sprite[] m_sprite = [];    // by Mission.TYPE

    public static MissionManager? I { get => Only<MissionManager>.One; private set => Only<MissionManager>.One = value; }

    protected override void OnCreated()
    {
        I = this;
        m_missionGroups = [.. World.Content.Records<MissionGroup>()];
        foreach (MissionGroup group in m_missionGroups)
            for (int i = 0; i < group.MISSION_DESC.Length; i++) (group.MISSION_DESC[i].ID_MAP, group.MISSION_DESC[i].ID) = (group.ID, i);
    }

    /// <summary>Now the progress is there. No run outlives the game.</summary>
    protected override void OnFirstFrame()
    {
        MissionHandler.I.OnGameStart();
        MissionHandler.I.OnValidate();
    }

    protected override void OnDestroyed()
    {
        if (I == this) I = null;
    }

    /// <summary>Their numbers run from 0 without gaps; what lies beyond is none.</summary>
    public MissionGroup? GetGroup(int mapID) => mapID < m_missionGroups.Length ? Array.Find(m_missionGroups, group => group.ID == mapID) : null;

    public bool IsEndMission(MissionDesc desc) => GetGroup(desc.ID_MAP) is { } group && desc.ID == group.MISSION_DESC.Length;

    /// <summary>The missions of a map wait until the player has come there.</summary>
    public MissionDesc? GetNextMisison(MissionDesc? lastMission)
    {
        MissionDesc? next = GetGroup(lastMission?.ID_MAP ?? 0)?.GetNextMission(lastMission);
        if (next is not { TYPE: Mission.TYPE.COUNT } || UserStorageHandler.Instance.GetLastMap() is not { } map || map.m_id <= next.ID_MAP) return next;
        return GetGroup(next.ID_MAP + 1)?.GetNextMission(null) ?? next;
    }

    // What a level of missions asks for and pays.
    public int GetLevelStar(int lvl) => Row(lvl)?.STAR ?? -1;
    public string GetLevelName(int lvl) => Row(lvl)?.NAME ?? "";
    public int GetCoinsReward(int lvl) => Row(lvl)?.COINS ?? COINS;
    public PlayerManager.Booster GetBoosterReward(int lvl) => Row(lvl)?.BOOSTER ?? PlayerManager.Booster.Invalid;

    public bool IsMaxLevel(int lvl) => lvl > m_missionCfg.GetMaxLevel();

    /// <summary>The player has filled the last row of stars: there are no more missions.</summary>
    public bool IsReachMaxLevel() => IsMaxLevel(UserStorageHandler.Instance.GetMissionData().m_level);

    private MissionLvl? Row(int lvl) => Array.Find(m_missionCfg.m_levels, row => row.LEVEL == lvl);
}
