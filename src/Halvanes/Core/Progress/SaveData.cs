namespace Halvanes;

/// <summary>All that is remembered of a player: the root of the save file, whose fields keep their order.</summary>
public class SaveData
{
    public PlayerSaveData m_playerData = new();
    public KeySaveData m_keyData = new();
    public DailyRewardSaveData m_dailyRewardData = new();
    public DailyRewardSaveData m_askFriendsData = new();
    public MissionSaveData m_missionSaveData = new();

    /// <summary>The day on which the player was last asked for a rating.</summary>
    public string m_rateData = "";

    public SaveData() => Reset();

    public void Reset()
    {
        m_playerData.Reset();
        m_keyData.Reset();
        m_dailyRewardData.Reset();
        m_askFriendsData.Reset();
        m_missionSaveData.Reset();
        m_rateData = DateText.Today();
    }

    /// <summary>After every loading, before anybody reads it: mends what a file may lack or have wrong.</summary>
    public void SyncData()
    {
        m_playerData ??= new PlayerSaveData();
        m_keyData ??= new KeySaveData();
        m_dailyRewardData ??= new DailyRewardSaveData();
        m_askFriendsData ??= new DailyRewardSaveData();
        m_missionSaveData ??= new MissionSaveData();
        m_rateData ??= "";

        if (m_keyData.IsMax()) m_keyData.Reset();
        m_keyData.GetNextTimer();
        m_dailyRewardData.SyncData();
        m_askFriendsData.SyncData();
        m_playerData.SyncData();
        m_missionSaveData.OnLoadFinished();
    }
}
