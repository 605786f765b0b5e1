namespace Halvanes;

/// <summary>One mission and how far the player has come with it. Saved: the fields keep their order.</summary>
public partial class MissionDesc
{
    public Mission.TYPE TYPE;
    public bool ONE_GAME;
    public float VALUE;
    public int STAR;
    public EnemyType ID_ENEMY;
    public ComboEnum ID_COMBO;
    public WeaponType ID_WEAPON;
    public BossType ID_BOSS;
    public SupportType ID_HELPER;
    public int ID_MAP;
    public int ID;
    public float CurrentValue;
    public bool IsFinished;

    public MissionDesc(Mission.TYPE type) => TYPE = type;

    /// <summary>For the save file: what it lacks stays 0.</summary>
    [System.Text.Json.Serialization.JsonConstructor]
    internal MissionDesc() { }

    public static string GetHelperIcon(SupportType sType) => Icon((int)sType + 1);
    public static string GetWeaponIcon(WeaponType wType) => Icon((int)wType + 5);

    private static string Icon(int number) => $"<size=250%><sprite={number}></size>";
}
