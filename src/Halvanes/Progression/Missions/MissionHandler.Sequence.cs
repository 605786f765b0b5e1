namespace Halvanes;

// Which missions the player has, and what their stars are worth.
public partial class MissionHandler
{
    /// <summary>Every slot without a mission gets the next one, if there is one yet. Finished ones stay until their stars are paid.</summary>
    public void OnValidate()
    {
        if (MissionManager.I is not { } all || all.IsReachMaxLevel()) return;
        MissionDesc[] slots = GetMissionData().m_desc;
        for (int i = 0; i < slots.Length; i++)
        {
            if (!slots[i].IsValid() || slots[i].IsNoMission()) slots[i] = all.GetNextMisison(GetLastMission()) ?? slots[i];
        }
    }

    /// <summary>Puts the next mission in the place of that one.</summary>
    public MissionDesc? GetNewMission(MissionDesc currentDesc)
    {
        MissionDesc[] slots = GetMissionData().m_desc;
        int slot = Array.IndexOf(slots, currentDesc);
        if (slot < 0 || MissionManager.I?.GetNextMisison(GetLastMission()) is not { } next) return null;
        return slots[slot] = next;
    }

    // The row of stars that the player is filling.
    public int GetLevel() => MissionManager.I is null ? 1 : GetMissionData().m_level;
    public int GetLevelStar() => MissionManager.I?.GetLevelStar(GetLevel()) ?? 0;
    public string GetLevelName() => MissionManager.I?.GetLevelName(GetLevel()) ?? "";
    public int GetCurrentStar() => GetMissionData().m_currStar;
    public bool IsMaxLevel() => MissionManager.I?.IsMaxLevel(GetLevel()) ?? false;

    /// <summary>A full row of stars is paid once, whenever the game ends: coins, booster and the new row reach the file together.</summary>
    /// <returns>Whether that was the last one.</returns>
    public bool LevelUp()
    {
        if (MissionManager.I is not { } all) return false;
        UserStorageHandler store = UserStorageHandler.Instance;
        MissionSaveData data = GetMissionData();
        if (all.GetBoosterReward(data.m_level) is var booster and not PlayerManager.Booster.Invalid) store.GetPlayerData().m_boosters[(int)booster]++;
        store.AddCoins((uint)all.GetCoinsReward(data.m_level), false);
        data.OnIncreaseLevel();
        return IsMaxLevel();
    }

    /// <summary>A star leaves the finished mission for the row, so that none is lost or paid twice.</summary>
    public void TakeStar(MissionDesc mission)
    {
        mission.STAR--;
        GetMissionData().m_currStar++;
        UserStorageHandler.Instance.SetDirty();
    }

    /// <summary>The one that was handed out last.</summary>
    private MissionDesc? GetLastMission()
    {
        MissionDesc? last = null;
        foreach (MissionDesc mission in GetMissionData().m_desc)
        {
            if (mission.IsValid() && (last is null || (mission.ID_MAP, mission.ID).CompareTo((last.ID_MAP, last.ID)) > 0)) last = mission;
        }
        return last;
    }
}
