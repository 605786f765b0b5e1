namespace Halvanes;

/// <summary>What the player has reached: everybody asks and changes it here. Changes reach the file with the next save, at the latest when the window is put away or closed.</summary>
public sealed partial class UserStorageHandler : Singleton<UserStorageHandler>
{
    private readonly UserStorage m_storage = new();

    private SaveData Data => m_storage.m_data;
    private PlayerSaveData Player => Data.m_playerData;
    private CharacterSaveData Character => Player.GetCharacterData(-1);

    // The records themselves, to be read or changed in place; then Save().
    public UserStorage GetUserStorage() => m_storage;
    public PlayerSaveData GetPlayerData() => Player;
    public KeySaveData GetKeyData() => Data.m_keyData;
    public DailyRewardSaveData GetDailyRewardData() => Data.m_dailyRewardData;
    public DailyRewardSaveData GetDailyAskFriendsData() => Data.m_askFriendsData;
    public MissionSaveData GetMissionData() => Data.m_missionSaveData;
    public string GetRateData() => Data.m_rateData;
    public CheckPoint GetCheckPointData() => Player.m_myCheckPoint;

    /// <summary>The day of the last question for a rating.</summary>
    public void SetRateData(string day)
    {
        Data.m_rateData = day;
        Save();
    }

    /// <summary>1 when the game runs for the first time.</summary>
    public int GetRunAppNumber() => Player.m_nRunApp;

    public void Save() => m_storage.Save();
    public void Load() => m_storage.Load();
    public void PlayAsGuest() => m_storage.PlayAsGuest();
    public void SetDirty() => m_storage.SetDirty(true);
    public bool IsDirty() => m_storage.IsDirty();

    /// <summary>Everything is forgotten but the hats.</summary>
    public void Reset()
    {
        Data.Reset();
        Save();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (IsSpare) return;
        Load();
        CountVictory();
        World.Suspended += SaveBeforeLeaving;
        World.Quitting += SaveChanges;
    }

    protected override void OnDestroyed()
    {
        World.Suspended -= SaveBeforeLeaving;
        World.Quitting -= SaveChanges;
        base.OnDestroyed();
    }

    private void SaveBeforeLeaving(bool away)
    {
        if (away) SaveChanges();
    }

    private void SaveChanges()
    {
        if (IsDirty()) Save();
    }

    private void Changed(bool bSave)
    {
        SetDirty();
        if (bSave) Save();
    }
}
