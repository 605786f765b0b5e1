namespace Halvanes;

/// <summary>A level: its segments in order, its markers, its totals.</summary>
public partial class LevelPlatform : Component
{
    public int m_stageIndex, m_mapIndex, m_levelIndex;
    public bool m_extra;
    public int m_maxEnemy, m_maxObjectSmash, m_maxAreaSecret;
    public string m_soundEnviroment = "";
    public RootPlatform[] m_rootPlatforms = [];

    public readonly LevelInfo m_info = new();
    public CameraMarkerInfo? m_beginMarker, m_endMarker, m_checkPoint, m_Tutorial, m_ShowFeatue;
    public CameraMarker? m_outroMarker, m_extraLevelMarker;
    public RootPlatform? m_secretAreaPlatform;
    public bool m_hasNextCheckPoint;
    public readonly List<CameraMarkerInfo> m_fightMarkers = [], m_fightWaveMarkers = [];
    public readonly List<FightWaveHandler> m_waveHandlerList = [];

    /// <summary>The top of the lowest ground, in units.</summary>
    public float LowestGround => 0f;

    public void OnStart() { }
    public int RevertToCheckPoint() => 0;
    public void SaveSeg(int seg) { }
    public void SetNextEndMarker(bool reset) { }
    public CameraMarkerInfo? GetNextBeginMarker() => null;
    public void SetNextBeginMarker() { }
    public bool DetectCheckPointNext() => false;
    public void SetNextCheckPoint() { }
    public void SetNextTutorial() { }
    public void SetNextFeature() { }
    public TutorialHandler? GetDataTutorialByName(string? name) => null;
    public void OnEnemyDeath(Enemy e) { }
}
