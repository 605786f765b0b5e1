namespace Halvanes;

/// <summary>A mission that the player has.</summary>
public partial class MissionDesc
{
    public Mission.TYPE TYPE;
    public bool ONE_GAME;       // within one run
    public float VALUE;         // how much
    public int STAR;            // what it pays
    public EnemyType ID_ENEMY;
    public ComboEnum ID_COMBO;
    public WeaponType ID_WEAPON;
    public BossType ID_BOSS;
    public SupportType ID_HELPER;
    public int ID_MAP;          // the group that it comes from, and its place there
    public int ID;
    public float CurrentValue;
    public bool IsFinished;

    public MissionDesc(Mission.TYPE type) => TYPE = type;

    /// <summary>For the save file: what it lacks stays 0.</summary>
    [System.Text.Json.Serialization.JsonConstructor]
    internal MissionDesc() { }

    public bool IsValid() => TYPE is >= 0 and <= Mission.TYPE.COUNT;
    public bool IsNoMission() => TYPE == Mission.TYPE.COUNT;
    public float GetPercentage() => VALUE <= 0f ? 1f : Math.Clamp(CurrentValue / VALUE, 0f, 1f);
    public bool CheckFinished() => IsFinished |= CurrentValue >= VALUE;

    public bool SetFinished()
    {
        CurrentValue = VALUE;
        return CheckFinished();
    }

    public static string GetHelperIcon(SupportType sType) => Icon((int)sType + 1);
    public static string GetWeaponIcon(WeaponType wType) => Icon((int)wType + 5);

    private static string Icon(int number) => $"<size=250%><sprite={number}></size>";
}
