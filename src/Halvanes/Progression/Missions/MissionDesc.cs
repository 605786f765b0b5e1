namespace Halvanes;

/// <summary>A mission: as content hands it out, or as the player has it. Saved: the fields keep their order.</summary>
public partial class MissionDesc
{
    private const string ONE_GAME_SUFFIX = "IN_ONE_GAME_TEXT";

    public Mission.TYPE TYPE = Mission.TYPE.INVALID;
    public bool ONE_GAME = true;                    // within one run
    public float VALUE = 1f;                        // how much
    public int STAR = 1;                            // what it pays. A finished one counts down while its stars leave
    public EnemyType ID_ENEMY = EnemyType.Invalid;
    public ComboEnum ID_COMBO = ComboEnum.INVALID;
    public WeaponType ID_WEAPON = WeaponType.Invalid;
    public BossType ID_BOSS = BossType.Invalid;
    public SupportType ID_HELPER = SupportType.Invalid;
    public int ID_MAP;                              // the group that it comes from, and its place there
    public int ID;
    public float CurrentValue;
    public bool IsFinished;

    public MissionDesc(Mission.TYPE type) => TYPE = type;

    [System.Text.Json.Serialization.JsonConstructor]
    internal MissionDesc() { }

    /// <summary>A mission for the player, made from the one in the content.</summary>
    public static MissionDesc CreateMission(MissionDesc org)
    {
        MissionDesc mission = (MissionDesc)org.MemberwiseClone();
        mission.OnGetNew();
        return mission;
    }

    public bool IsValid() => TYPE == Mission.TYPE.COUNT || MissionKind.RowOf(TYPE) is not null;

    /// <summary>The next map has the next one; or there is none left at all.</summary>
    public bool IsNoMission() => TYPE == Mission.TYPE.COUNT || MissionManager.I?.IsReachMaxLevel() == true;
    public bool IsEndMission() => MissionManager.I?.IsEndMission(this) ?? true;

    /// <summary>It waits for its stars to be paid.</summary>
    public bool IsMissionFinished() => IsValid() && !IsNoMission() && IsFinished;

    public float GetPercentage() => VALUE <= 0f ? 1f : Math.Clamp(CurrentValue / VALUE, 0f, 1f);

    public bool CheckFinished()
    {
        if (IsFinished || CurrentValue < VALUE) return IsFinished;
        IsFinished = true;
        OnMissionComplete(this);
        return true;
    }

    public bool SetFinished()
    {
        CurrentValue = VALUE;
        return CheckFinished();
    }

    /// <summary>Begins anew. What can't be done any more counts as done.</summary>
    public void OnGetNew()
    {
        CurrentValue = 0f;
        IsFinished = false;
        if (TYPE == Mission.TYPE.ASK_X_FRIENDS) VALUE = 1f;
        bool done = TYPE == Mission.TYPE.UNLOCK_COMBO_X ? UserStorageHandler.Instance.IsComboMax((int)ID_COMBO) : MissionKind.Of(TYPE).IsDone?.Invoke() == true;
        if (done) SetFinished();
    }

    private static void OnMissionComplete(MissionDesc desc)
    {
        MissionHandler.HAVE_MISSION_COMPLETE = true;
        if (!UserStorageHandler.Instance.IsBeginner()) UIHandler.I?.GetMenu<MissionComplete>()?.ShowMission(desc);
        UserStorageHandler.Instance.Save();
    }

    /// <summary>The sentence that the player reads.</summary>
    public string GetDesc()
    {
        if (IsNoMission()) return theLocalizer.GetText("MISSION_UNAVAILABLE");
        string words = MissionKind.Of(TYPE).Words, id = TYPE.ToString();
        object[] values = new object[words.Length];
        for (int i = 0; i < values.Length; i++) values[i] = Word(words[i]);
        string text = words.Length == 0 ? theLocalizer.GetText(id) : theLocalizer.Format(id, values);
        return ONE_GAME ? $"{text} {theLocalizer.GetText(ONE_GAME_SUFFIX)}" : text;
    }

    public Sprite? GetIcon() => MissionKind.RowOf(TYPE) is { } row ? MissionManager.I?.m_sprite[row] : null;

    public static string GetHelperIcon(SupportType sType) => Icon((int)sType + 1);
    public static string GetWeaponIcon(WeaponType wType) => Icon((int)wType + 5);
    public static string GetComboIcon(ComboEnum combo) => Icon((int)combo + 10);
    public static string GetEnemyIcon(EnemyType eType) => Icon((int)eType + 21);
    public static string GetBossIcon(BossType bType) => Icon((int)bType + 51);

    private object Word(char word) => word switch
    {
        'E' => GetEnemyIcon(ID_ENEMY),
        'W' => GetWeaponIcon(ID_WEAPON),
        'C' => GetComboIcon(ID_COMBO),
        'H' => GetHelperIcon(ID_HELPER),
        'B' => GetBossIcon(ID_BOSS),
        _ => VALUE,
    };

    private static string Icon(int number) => $"<size=250%><sprite={number}></size>";
}
