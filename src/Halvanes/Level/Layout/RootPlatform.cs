namespace Halvanes;

/// <summary>A segment of a level: shown while the hero is near.</summary>
public partial class RootPlatform : Component
{
    public int m_index;
    public List<CameraMarker> m_cameraMarkers = [];
    public List<Enemy> m_enemys = [];
    public NormalTiledInfo? m_normalTiled;
    public BossEntity? m_boss;

    public readonly List<Enemy> m_appearWhenMeetPlayerList = [];

    public float Left => m_normalTiled!.GetLimitLeftPos().X;
    public float Right => m_normalTiled!.GetLimitRightPos().X;

    public bool IsSpawned() => false;
    public bool IsDirty() => false;
    public void SetDirty(bool dirty) { }
    public void SpawnPlatform() { }
    public void HidePlatform(bool force) { }
    public bool IsFinished() => false;
    public CameraMarker? GetPlayerMarker() => null;
    public void OnMarkerEndActived(int index) { }
    public void OnMarkerFightActived(SceneObject marker) { }
    public Enemy AddEnemy(Template template, Vector3 pos) => null!;
    public void KillAllEnemiesByOwned(SceneObject owned) { }
    public void RemovePickup(Pickup p) { }
    public void CollectGround(List<TiledInfo> found) { }
    public bool IsEnterSecret() => false;
    public void SetEnterSecret() { }
    public bool HasBigEnemyInSecretArea() => false;
    public bool AreAllSecretEnemiesDeath() => false;
}
