namespace Halvanes;

/// <summary>A level: its segments in order, its markers, its totals.</summary>
public partial class LevelPlatform : Component
{
    public int m_stageIndex, m_mapIndex, m_levelIndex;
    public bool m_extra;
    public int m_maxEnemy, m_maxObjectSmash, m_maxAreaSecret;
    public LevelInfo m_info = new();
    public RootPlatform[] m_rootPlatforms = [];

    public RootPlatform? GetSecretPlatform() => null;
    public CameraMarker? GetOutroMarker() => null;
}
