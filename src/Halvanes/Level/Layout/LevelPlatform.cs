namespace Halvanes;

/// <summary>A level: its segments in order, its markers, its totals.</summary>
public partial class LevelPlatform : Component
{
    private static readonly Comparison<CameraMarkerInfo> BY_PLACE = static (a, b) => a.m_marker!.Object.Position.X.CompareTo(b.m_marker!.Object.Position.X);

    public int m_stageIndex, m_mapIndex, m_levelIndex;
    public bool m_extra;
    public float m_par;                                // seconds of a good run
    public int m_maxAreaSecret;
    public string m_soundEnviroment = "";              // the loop that is always heard
    public RootPlatform[] m_rootPlatforms = [];        // left to right
    public List<TutorialHandler> m_stories = [];
    public CameraMarker? m_extraLevelMarker;

    public readonly LevelInfo m_info = new();
    public int m_maxEnemy, m_maxObjectSmash;
    public readonly List<FightWaveHandler> m_waveHandlerList = [];    // fights that go on
    public RootPlatform? m_secretAreaPlatform;
    public CameraMarker? m_outroMarker;

    private bool m_started;

    /// <summary>The top of the lowest ground, in units.</summary>
    public float LowestGround { get; private set; }

    protected override void OnCreated()
    {
        (m_info.m_stageID, m_info.m_mapID, m_info.m_levelID, m_info.m_extra) = (m_stageIndex, m_mapIndex, m_levelIndex, m_extra);
        if (m_stories.Count == 0) Object.GetAllBelow(m_stories);
        GetMarkers();
        LowestGround = float.MaxValue;
        foreach (RootPlatform segment in m_rootPlatforms)
        {
            LowestGround = MathF.Min(LowestGround, segment.m_normalTiled!.Object.Position.Y);
            m_maxEnemy += segment.m_enemys.Count;
            foreach (Pickup pickup in segment.m_pickups)
                if (pickup.m_type == Pickup.TYPE.Box && pickup.Object.Get<Box>() is not { m_videoAds: true }) m_maxObjectSmash++;
        }
    }

    protected override void OnFirstFrame() => OnStart();

    /// <summary>A level's file is called by map and number, as players say it: "1-3". The lesson is "0-0", a second half "1-3b".</summary>
    public static string FileOf(LevelInfo info) =>
        info.IsTUT ? "0-0" : info.IsArenaLevel ? "Arena" : $"{info.m_mapID + 1}-{info.m_levelID + 1}{(info.m_extra ? "b" : "")}";

    /// <summary>The level's hub calls it first.</summary>
    public void OnStart()
    {
        if (m_started) return;
        m_started = true;
        SetNextBeginMarker();
        SetNextEndMarker(true);
        SetNextCheckPoint();
        SetNextTutorial();
        SetNextFeature();
        foreach (RootPlatform segment in m_rootPlatforms)
        {
            if (segment.IsSecretArea()) m_secretAreaPlatform = segment;
            m_outroMarker ??= segment.GetOutroMarker();
        }
        Level.I?.ShowTutorialGoGo();
    }

    protected override void OnFrame()
    {
        foreach (RootPlatform segment in m_rootPlatforms)
            if (segment.IsSpawned()) segment.OnUpdate();
        for (int i = m_waveHandlerList.Count - 1; i >= 0; i--)
            if (m_waveHandlerList[i].OnUpdate()) m_waveHandlerList.RemoveAt(i);
    }

    public void SaveSeg(int indexSeg) => UserStorageHandler.Instance.SetLevelCheckPoint(m_info, indexSeg);

    public void OnEnemyDeath(Enemy e)
    {
        foreach (FightWaveHandler fight in m_waveHandlerList) fight.OnEnemyDeath(e);
    }

    public TutorialHandler? GetDataTutorialByName(string? nameIn) => m_stories.Find(story => story.Exists() && story.Object.Name == nameIn);

    /// <returns>The segment to begin with.</returns>
    public int RevertToCheckPoint()
    {
        int toSegment = m_info.IsNormalLevel ? UserStorageHandler.Instance.GetCheckPoint(m_info) : 0;
        if (toSegment <= 0 || toSegment >= m_rootPlatforms.Length) return 0;
        RootPlatform segment = m_rootPlatforms[toSegment];
        if (m_secretAreaPlatform is { } secret && secret.m_index < toSegment) m_secretAreaPlatform = null;
        if (segment.GetMarker(CameraMarker.PointType.CheckPoint) is not { } point) return 0;
        point.Object.Get<CheckPointSkel>()?.OpenCheckPoint(false);
        GetMarkers();    // the first ones were taken already, and may stand behind this point
        RemoveAllMarkers(toSegment);
        if (Player.I is { } hero) hero.Object.Position = (segment.GetPlayerMarker() ?? point).Object.Position;

        SceneObject begin = World.Create("BeginMarkerNew", segment.Object);
        begin.Position = new Vector3(segment.Left, 0f, 0f);
        CameraMarker marker = begin.Add<CameraMarker>();
        marker.point = CameraMarker.PointType.Begin;
        m_beginMarker = new CameraMarkerInfo { m_marker = marker, m_platformIndex = toSegment };
        CameraFollow.I?.SetBeginMarker(begin);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/CheckpointSave");
        SetNextCheckPoint();
        SetNextEndMarker(true);
        SetNextTutorial();
        SetNextFeature();
        return toSegment;
    }
}
