namespace Halvanes;

/// <summary>A level's run. It steps the enemies, shots and blasts, settles every hit, follows the hero from segment to segment and ends the run.</summary>
public partial class Level : Component, IStage
{
    private static readonly PerWorld<int> s_maxRevive = new(() => 3);

    private static readonly Vector3 GATE_HEIGHT = new(0f, 3f, 0f);    // units above whoever comes through

    public PlatformHandler m_platform = null!;
    public EffectHandler m_effectHandler = null!;
    public ShootHandler m_shootHandler = null!;
    public CategoryPool m_pickupPools = null!;
    public GateServer m_gateServer = null!;
    public Player m_player = null!;
    public UIHud m_hud = null!;
    public UIRevivePage? m_reviveUI;
    public UIWinPage? m_uiWinPage;
    public BossHealthUI? m_bossHealthUI;
    public Indicator? m_indicator;
    public UIDailyRewardClock? m_dailyRewardCanvas;

    public LevelPlatform m_LevelPlatform = null!;
    public readonly LevelStats m_stats = new();
    public readonly Hums m_hums = new();
    public readonly List<Enemy> m_activeList = [];               // take part: stepped and hit
    public readonly List<Trap> m_activeTraps = [];               // in view; they come and go by themselves
    public readonly List<Trap> m_destroyableTraps = [];
    public readonly List<Box> m_activeListBox = [];
    public readonly List<Pickup> m_activeListItem = [];
    public string m_musicCurrent = "";
    public bool m_paused;

    private bool m_playerCanCombo = true, m_isEnableHud = true;
    private bool m_intro, m_outro, m_finished;

    public static Level? I { get => Only<Level>.One; private set => Only<Level>.One = value; }

    /// <summary>Revives in one run.</summary>
    public static int MAX_REVIVE { get => s_maxRevive.Value; set => s_maxRevive.Value = value; }

    /// <summary>What is said when the hero first finds a secret area.</summary>
    public TutorialSpeechHandler? SecretAreaTutorial { get; set; }

    /// <summary>The time of all that lives in the level. A pause stops it.</summary>
    public Clock LevelClock { get; private set; } = null!;

    /// <summary>The time of enemies and of all that they let loose: slower while the hero slows it.</summary>
    public Clock EnemyClock { get; private set; } = null!;

    /// <summary>Who may strike at the hero now.</summary>
    public Turns Turns { get; private set; } = null!;

    Player IStage.Hero => m_player;

    private LevelInfo Info => m_LevelPlatform.m_info;

    protected override void OnCreated()
    {
        I = this;
        LevelClock = World.Clock.NewChild();
        EnemyClock = LevelClock.NewChild();
        Turns = new Turns(EnemyClock, m_player);
        m_search = new Search(m_player, m_indicator, m_activeList);
        m_LevelPlatform = m_platform.m_levelPlatform;
        m_LevelPlatform.Object.Clock = m_shootHandler.Object.Clock = m_effectHandler.Object.Clock = m_pickupPools.Object.Clock = m_gateServer.Object.Clock = LevelClock;
        if (ObjectUpdate.I is { } furniture) furniture.Object.Clock = LevelClock;
        DamageExplosion.CURR_ID = 0;
        World.Quitting += KeepVictory;
    }

    protected override void OnDestroyed()
    {
        World.Quitting -= KeepVictory;
        LevelClock.End();
        base.OnDestroyed();
    }

    protected override void OnFirstFrame()
    {
        m_player.SetStatic();
        m_player.OnStart();
        m_player.m_fullSkill = false;
        UIHandler.I?.HideAllMenus();
        m_LevelPlatform.OnStart();
        SetFirstPlatform();
        UpdateHud(true);
        KVOAdsHandler.Instance.HideBanner();
        KVOAdsHandler.Instance.RequestRewaredVideo();
        KVOAdsHandler.Instance.RequestInterstitial();
        EnableHudPage(false);
        GetDataInfoLevel();
        m_gateServer.StartIntro(m_player.Object.Position + GATE_HEIGHT);
        m_player.Object.SetActive(false);    // the gate brings him in
        if (CameraFollow.I is { } camera)
        {
            camera.Object.Position = m_player.Object.Position with { Z = camera.Object.Position.Z };
            camera.ResetPos();
        }
        m_intro = true;
        HAnalytics.SetCurrentScreen("IngameScreen");
        MissionHandler.I.OnGameStart();
        if (m_LevelPlatform.m_soundEnviroment.Length > 0) SoundManager.PlaySoundLoop(m_LevelPlatform.m_soundEnviroment);
        PlayMusicGame();
        SetupUI();
        World.Content.Expect(nameof(MissionNotifi));
        World.Content.Expect(nameof(UIPausePage));    // with the sheets that all pages share
    }

    protected override void OnDeactivated()
    {
        if (I == this) I = null;
        SoundManager.StopAllSoundLoop();
    }

    Bullet? IStage.Shot(Vector3 pos, Entity.FaceDir faceDir, GunDesc gun) => m_shootHandler.Shot(pos, faceDir, gun, false);
    DamageExplosion? IStage.ExplosionAt(Vector3 pos, string exName) => m_shootHandler.ExplosionAt(pos, exName);

    public bool IsFinshed() => m_finished;
    public bool IsCanCombo() => m_playerCanCombo;
    public void EnablePlayerCombo(bool b) => m_playerCanCombo = b;
    public bool IsEnableHud() => m_isEnableHud;
    public void SetEnableHud(bool isEnableHud) => m_isEnableHud = isEnableHud;
    public float GetTimer() => m_timer;
    public int GetCurrentPlatform() => m_currentPlatform;

    public void EnableHud(bool b)
    {
        EnableHudPage(b);
        m_isEnableHud = b;
    }

    public void UpdateHud(bool reset) => m_hud.UpdateStats(this, reset);

    public void SetupUI()
    {
        if (Info.IsArenaLevel)
        {
            m_hud.SetupUIForArena();
            StartRoutine(ShowTextArena());
        }
        else if (Info.IsTUT) m_hud.SetupUIForTutorial();
        else m_hud.SetupUIStoryGame();
        m_dailyRewardCanvas?.Object.SetActive(Info.IsDailyReward);
    }

    /// <summary>A gift run has the third map's; where nothing else is fixed, it is any.</summary>
    public void PlayMusicGame() =>
        SwitchMusic(MapCfg.Of(Info.IsArenaLevel || Info.IsTUT ? World.Dice.Int(0, MapCfg.ALL.Length) : Info.IsDailyReward ? 2 : Info.m_mapID).Music);

    public void PlayMusicBattleBoss() => SwitchMusic(MapCfg.Of(Info.m_mapID).BossMusic);

    private void SwitchMusic(string path)
    {
        m_musicCurrent = path;
        MusicManager.Instance.SwitchMusic(path);
    }

    private void EnableHudPage(bool b)
    {
        m_hud.Enable(b);
        if (!b) m_player.GetInput()?.ResetAllButtons();
    }

    private void GetDataInfoLevel()
    {
        m_stats.SetObjectSmashMax(m_LevelPlatform.m_maxObjectSmash);
        m_stats.SetEnemiesMax(m_LevelPlatform.m_maxEnemy);
        m_stats.SetAreaSecretMax(m_LevelPlatform.m_maxAreaSecret);
    }

    private static void ShowBanner(string textId) => TextPopupHandler.I?.m_textNotifi.ShowText(default, textId);
}
