namespace Halvanes;

/// <summary>A segment of a level: shown while the hero is near.</summary>
public partial class RootPlatform : Component
{
    public int m_index;
    public List<CameraMarker> m_cameraMarkers = [];
    public NormalTiledInfo? m_normalTiled;
    public BossEntity? m_boss;

    public bool IsSpawned() => false;
    public bool IsEnterSecret() => false;
    public void SetEnterSecret() { }
}
