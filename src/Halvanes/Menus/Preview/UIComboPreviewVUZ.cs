namespace Halvanes;

/// <summary>A small stage on which the hero shows a combo: he presses his buttons himself, and an enemy suffers. Kept from scene to scene, and switched off when nobody looks.</summary>
public sealed partial class UIComboPreviewVUZ : Component, IStage
{
    private const float REPLAY_TIME = 1.5f;     // seconds after the end
    private const float SETTLE_TIME = 0.5f;     // seconds after the end until a loading screen may go on
    private const float LONGEST_TIME = 4f;      // seconds: a loading screen waits no longer
    private const float FOLLOW_SIZE = 25f;      // units, beside a mission
    private const float FOLLOW_SINK = -6f;
    private const float JUMP = 0.9f;            // of a full jump

    public Enemy m_enemy = null!;
    public Player m_player = null!;
    public Camera m_camera = null!;
    public UIComboPreviewPlatform? m_platform;
    public PlatformCombo[] m_listPlatform = [];
    public ComboEnum type;                      // shown beside its mission

    public bool m_isPreview;                    // every move is the hero's, at the level that is shown
    public float m_stateTimer;                  // seconds since the last press
    public bool m_started, m_finished, m_playOnce;
    public ComboEnum m_currCombo;
    public int m_comboLevelCurrent;
    public float m_time;                        // seconds since it was switched on

    private float m_floor;
    private float m_orgFOV, m_originCameraSize;    // units from the middle to the upper edge of a usual screen
    private Vector3 m_originCameraPos, m_followPos;

    /// <summary>1 is as fast as in a level.</summary>
    public float Pace { get => Object.Clock.Scale; set => Object.Clock.Scale = value; }

    /// <summary>Canvas units from the lower edge of the screen up to the floor.</summary>
    public float Floor
    {
        get => m_floor;
        set
        {
            m_floor = value;
            FitCamera();
        }
    }

    Player IStage.Hero => m_player;
    int? IStage.ShownLevel => m_comboLevelCurrent;
    float IStage.JumpFactor => JUMP;

    public static UIComboPreviewVUZ? I { get => Only<UIComboPreviewVUZ>.One; private set => Only<UIComboPreviewVUZ>.One = value; }

    protected override void OnCreated()
    {
        m_originCameraPos = m_camera.Object.Position;
        m_originCameraSize = m_camera.FlatHeight / 2f;
        if (I.Exists())
        {
            World.Destroy(Object);
            return;
        }
        I = this;
        Object.Clock = World.Clock.NewChild();
        m_orgFOV = m_originCameraSize;
        Object.Keep();
    }

    protected override void OnActivated()
    {
        m_player.OnStart();
        m_enemy.SetUseForCombo();
        m_time = 0f;
        m_isPreview = m_platform is not null;    // a combo may have been chosen while it was off
        World.Screen.Resized += FitCamera;
        FitCamera();
    }

    protected override void OnDeactivated()
    {
        m_isPreview = false;
        World.Screen.Resized -= FitCamera;
    }

    protected override void OnDestroyed()
    {
        if (I == this) I = null;
    }

    /// <summary>Hits come before presses: a press answers what the last one has done.</summary>
    protected override void OnFrame() => UpdateHits();
    protected override void OnLateFrame() => UpdateScript();

    /// <summary>Begins a combo from its start.</summary>
    /// <param name="playOnce">Else it is shown again and again.</param>
    public void SetCurrCombo(ComboEnum combo, bool playOnce)
    {
        StopRoutines();
        m_player.GetInput()?.ResetAllButtons();    // the last one may have been cut short with a button held
        m_player.UpdateSkelGraphic();
        m_player.m_skelHanlder.OnStart();          // another hero than last time
        m_player.ChangeDir(Entity.FaceDir.Right);
        (m_currCombo, m_playOnce) = (combo, playOnce);
        ResetMe();
        ClearShots();
        foreach (PlatformCombo entry in m_listPlatform)
        {
            if (entry.m_currCombo != combo) continue;
            m_platform = PlatformOf(entry);
            SetUpButtons(entry);
            break;
        }
        m_isPreview = Object.IsActive;
        if (m_platform is { } platform)
        {
            platform.Object.SetActive(true);
            m_player.Object.Position = platform.m_playerMarker.Position;
            m_enemy.Object.Position = platform.m_enemyMarker.Position;
        }
        m_player.ResetMe();
        m_enemy.ResetMe();
        m_enemy.ChangeDir(Entity.FaceDir.Left);
        m_stateTimer = 0f;
        m_started = m_finished = false;
        m_buttonCounter = 0;
        m_player.ResetCombo();
        m_player.SetSkillPartToHide(Player.SkillPart.None);
        m_player.SetSkillPartToHide(LostFor(combo));
    }

    /// <summary>The moves change at once, the places with the next combo.</summary>
    public void SetComboLevelCurrent(int levelIn) => m_comboLevelCurrent = levelIn;
    Bullet? IStage.Shot(Vector3 pos, Entity.FaceDir faceDir, GunDesc gun) => m_player.m_effHandler.Shot(pos, faceDir, gun);
    DamageExplosion? IStage.ExplosionAt(Vector3 pos, string exName) => m_player.m_effHandler.ExplosionAt(pos, exName);

    public int GetComboLevelCurrent() => m_comboLevelCurrent;
    public ComboEnum GetComboCurrent() => m_currCombo;

    public bool IsFinished() => (m_finished && m_stateTimer > SETTLE_TIME) || m_time > LONGEST_TIME;

    public void SetFinished()
    {
        m_finished = true;
        m_stateTimer = 0f;
    }

    /// <summary>Hides all places and all buttons.</summary>
    public void ResetMe()
    {
        foreach (ButtonPreviewActive button in m_listButtonPreview) button.Object.SetActive(false);
        foreach (PlatformCombo combo in m_listPlatform)
        {
            foreach (PlatformByLevelSkill level in combo.m_listLevel) level.m_platfom.Object.SetActive(false);
        }
    }

    /// <summary>Shows its combo once, beside a mission on the screen.</summary>
    public void FollowObj(Vector3 followObj)
    {
        if (I is not { } stage) return;
        Object.SetActive(true);
        Vector3 place = m_camera.ToWorld(new Vector2(followObj.X, followObj.Y), -m_originCameraPos.Z);
        m_camera.Object.Position = m_followPos = new Vector3(-place.X, FOLLOW_SINK * place.Y, m_originCameraPos.Z);
        stage.SetCurrCombo(type, true);
        stage.m_comboLevelCurrent = UserStorageHandler.Instance.GetComboLevel((int)type);
        m_camera.FlatHeight = FOLLOW_SIZE * 2f;
    }

    public void UnFollowObj()
    {
        Object.SetActive(false);
        m_camera.FlatHeight = m_originCameraSize * 2f;
        m_camera.Object.Position = m_originCameraPos;
    }

    private UIComboPreviewPlatform PlatformOf(PlatformCombo combo)
    {
        PlatformByLevelSkill[] levels = combo.m_listLevel;
        if (levels.Length == 1) return levels[0].m_platfom;
        m_comboLevelCurrent = Math.Clamp(m_comboLevelCurrent, 0, levels.Length - 1);
        return levels[m_comboLevelCurrent].m_platfom;
    }

    private static Player.SkillPart LostFor(ComboEnum combo) => combo switch
    {
        ComboEnum.COMBO_HE_F or ComboEnum.COMBO_RANGE_02 => Player.SkillPart.Hand,
        ComboEnum.COMBO_F or ComboEnum.COMBO_RANGE_03 => Player.SkillPart.Head,
        _ => Player.SkillPart.None,
    };

    /// <summary>The floor meets the drawings of the page, however high the window is.</summary>
    private void FitCamera()
    {
        float unit = m_orgFOV * 2f / Screen.LEAST.Y, height = World.Screen.CanvasSize.Y;
        m_camera.FlatHeight = height * unit;
        m_camera.Object.LocalPosition = m_originCameraPos with { Y = (height / 2f - m_floor) * unit };
    }
}
