namespace Halvanes;

/// <summary>The loading scene of a level: prepares it while a combo is shown.</summary>
public class LoadDataForLevel : Component
{
    private const int COMBOS = 11;
    private const float FLOOR = 238f;    // canvas units below the stage: room for the bar and a tip
    private const float PACE = 1.5f;      // times as fast as in a level: one has come to play
    private const string SHOW_COMBO_KEY = "SHOW_COMBO";

    private static readonly PerWorld<int> s_showCombo = new();
    private static readonly PerWorld<LevelInfo> s_levelSelected = new(() => new LevelInfo());
    private static readonly PerWorld<LevelPlatform?> s_levelPlatformCurrent = new();
    private static readonly PerWorld<Template?> s_template = new();

    public Template[] m_levelPlatforms = [];     // the levels that this scene serves

    private bool m_hurries;                      // a press ends the move: he has seen it

    public static LoadDataForLevel? I { get => Only<LoadDataForLevel>.One; private set => Only<LoadDataForLevel>.One = value; }

    /// <summary>Counts on: every loading shows the next combo that the player has.</summary>
    public static int SHOW_COMBO { get => s_showCombo.Value; set => s_showCombo.Value = value; }

    /// <summary>The level that is loaded next.</summary>
    public static LevelInfo m_levelSelected { get => s_levelSelected.Value; set => s_levelSelected.Value = value; }

    /// <summary>A level that waits for its scene.</summary>
    public static LevelPlatform? m_levelPlatformCurrent { get => s_levelPlatformCurrent.Value; set => s_levelPlatformCurrent.Value = value; }

    protected override void OnCreated()
    {
        if (!I.Exists()) I = this;
        UIHandler.I?.GetMenu(typeof(UIComboPreviewPage));    // the stage comes with it
    }

    protected override void OnFirstFrame()
    {
        KVOAdsHandler.Instance.HideBanner();
        SceneManagerControl.I.ResetPercentLoading();
        MusicManager.Instance.SwitchMusic("event:/gameplay/Music/MusicLoading");
        ShowNextCombo();
        StartRoutine(Load());
    }

    protected override void OnFrame() => m_hurries |= World.Input.WantsToGoOn;

    protected override void OnDeactivated()
    {
        if (I == this) I = null;
    }

    protected override void OnDestroyed() => UIComboPreviewVUZ.I?.Object.SetActive(false);

    /// <summary>Each map has a loading scene of its own.</summary>
    public static SceneEnum GetLoadLevelSceneFromLevelInfo(LevelInfo info) =>
        info.IsArenaLevel ? SceneEnum.LoadLevelArenaScene : SceneEnum.LoadLevelMap01Scene + Math.Max(info.m_mapID, 0);

    public Template? GetLevelPrefab(LevelInfo info)
    {
        string file = LevelPlatform.FileOf(info);
        return Array.Find(m_levelPlatforms, level => level.Name == file);
    }

    /// <summary>Makes a level and lets it wait for the scene that it is played in.</summary>
    /// <param name="info">What it is played as, if that is not the level itself.</param>
    public static void Prepare(Template level, LevelInfo? info = null)
    {
        SceneObject copy = level.Create(active: false);
        copy.Keep();
        LevelPlatform platform = copy.Get<LevelPlatform>()!;
        if (info is not null) (platform.m_stageIndex, platform.m_mapIndex, platform.m_levelIndex) = (info.m_stageID, info.m_mapID, info.m_levelID);
        m_levelPlatformCurrent = platform;
        s_template.Value = level;
        World.Current.Content.Joining = level;
    }

    /// <summary>For a scene that was opened alone; at first the lesson is selected.</summary>
    public static void PrepareSelected()
    {
        if (m_levelPlatformCurrent is null && World.Current.Content.Template(LevelPlatform.FileOf(m_levelSelected)) is { } level) Prepare(level);
    }

    /// <summary>The level that waits goes to its scene.</summary>
    public static LevelPlatform? Take()
    {
        LevelPlatform? level = m_levelPlatformCurrent;
        m_levelPlatformCurrent = null;
        if (level is not null && s_template.Value is { } template) { World.Current.Content.Want(template); World.Current.Content.Joining = null; }
        return level;
    }

    public void GoInGame() => SceneManagerControl.I.LoadSynInGame();

    private static void ShowNextCombo()
    {
        Prefs prefs = World.Current.Prefs;
        UserStorageHandler store = UserStorageHandler.Instance;
        SHOW_COMBO = prefs.Int(SHOW_COMBO_KEY);
        for (int tries = 0; tries < COMBOS && !store.IsComboUnlock(SHOW_COMBO % COMBOS); tries++) SHOW_COMBO++;
        int combo = SHOW_COMBO % COMBOS;
        if (UIComboPreviewVUZ.I is { } stage)
        {
            stage.Object.SetActive(true);
            (stage.Floor, stage.Pace) = (FLOOR, PACE);
            stage.SetCurrCombo((ComboEnum)combo, true);
            stage.SetComboLevelCurrent(store.GetComboLevel(combo));
        }
        SHOW_COMBO++;
        prefs.Set(SHOW_COMBO_KEY, SHOW_COMBO);
    }

    private IEnumerator<Wait> Load()
    {
        if (GetLevelPrefab(m_levelSelected) is { } next) World.Content.Expect(next);    // the move goes on meanwhile
        while (!m_hurries && (!FadeOutScreen.IsFinished(-1) || UIComboPreviewVUZ.I?.IsFinished() == false)) yield return Wait.Frame;
        LevelInfo info = m_levelSelected;
        Template? level = info.IsDailyReward && m_levelPlatforms.Length > 0 ? m_levelPlatforms[World.Dice.Int(0, m_levelPlatforms.Length)] : GetLevelPrefab(info);
        if (level is null)
        {
            World.Report($"There is no level \"{LevelPlatform.FileOf(info)}\" in {World.Scenes.Active}.");
            FadeOutScreen.LoadSceneAsync((info.IsNormalLevel ? SceneEnum.Stage001Scene : SceneEnum.HomeScene).ToString(), 2f);
            yield break;
        }
        Prepare(level, info.IsDailyReward ? info : null);
        GoInGame();
    }
}
