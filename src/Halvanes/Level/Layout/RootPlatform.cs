namespace Halvanes;

/// <summary>A segment of a level. What is in it lives only while the hero is near. Lists that content leaves empty are what stands below it.</summary>
public partial class RootPlatform : Component
{
    private const float NEAR = 0.5f;    // units around a hidden piece that reveal it

    public NormalTiledInfo? m_normalTiled;             // its ground, from edge to edge
    public List<TiledInfo> m_movedTileds = [];         // what else can be stood on
    public List<Enemy> m_enemys = [];                  // the living
    public List<Pickup> m_pickups = [];
    public List<Trap> m_traps = [];
    public List<CameraMarker> m_cameraMarkers = [];
    public BossEntity? m_boss;
    public float m_fightLeft = float.MinValue;         // one may run past whoever lives left of it

    public readonly List<Enemy> m_appearWhenMeetPlayerList = [];    // wait until the hero has passed them
    public int m_index;

    private readonly List<TiledInfo> m_hiddenPlatforms = [];
    private CameraMarker? m_outroMarker;
    private bool m_spawned, m_dirty = true, m_secretArea, m_enterSecret, m_hasBigEnemy;

    public float Left => m_normalTiled!.GetLimitLeftPos().X;
    public float Right => m_normalTiled!.GetLimitRightPos().X;

    protected override void OnCreated()
    {
        Collect();
        foreach (Trap trap in m_traps) trap.OnAwake();
        m_outroMarker = GetMarker(CameraMarker.PointType.Outro);
        foreach (TiledInfo tile in m_movedTileds)
        {
            tile.SetUp(false);    // hidden ones must know where they are
            if (tile.m_showWhenFinished || tile.m_isHidden) tile.Object.SetActive(false);
            if (tile.m_isHidden) m_hiddenPlatforms.Add(tile);
        }
        foreach (Enemy enemy in m_enemys)
        {
            enemy.OnAwake();
            enemy.m_originPlatform = m_index;
            if (enemy.Object.Position.X < m_fightLeft) enemy.LetStay();
            m_secretArea |= enemy.IsSecretArea();
            m_hasBigEnemy |= enemy.IsSecretArea() && enemy.IsBigEnemy();
            if (enemy.Object.Get<EnemyOverrideSettings>() is not { FIGHT_WHEN_MEET_PLAYER: true }) continue;
            enemy.SetActived(false);
            m_appearWhenMeetPlayerList.Add(enemy);
        }
    }

    protected override void OnFirstFrame()
    {
        if (m_boss is not null) m_boss.m_platformIndex = m_index;
        foreach (Pickup pickup in m_pickups) pickup.m_originPlatform = m_index;
        foreach (Enemy enemy in m_enemys) enemy.m_originPlatform = m_index;
        HidePlatform(true);
    }

    /// <summary>Shows hidden pieces that the hero comes near to.</summary>
    public void OnUpdate()
    {
        if (m_hiddenPlatforms.Count == 0 || Player.I is not { } hero) return;
        for (int i = m_hiddenPlatforms.Count - 1; i >= 0; i--)
        {
            TiledInfo tile = m_hiddenPlatforms[i];
            float left = tile.GetLimitLeftPos().X - NEAR, right = tile.GetLimitRightPos().X + NEAR;
            float bottom = tile.GetBototmPos().Y - NEAR, top = tile.GetTopPos().Y + NEAR;
            if (!hero.GetBoxHelper().IsOverlap(left, bottom, right, top)) continue;
            m_hiddenPlatforms.RemoveAt(i);
            tile.m_isHidden = false;
            Reveal(tile);
            SoundManager.PlaySoundEvent("event:/gameplay/Effect/SupriseAppear");
        }
    }

    public bool IsSpawned() => m_spawned;
    public bool IsDirty() => m_dirty;
    public void SetDirty(bool dirty) => m_dirty = dirty;

    public void SpawnPlatform()
    {
        m_dirty = false;
        if (m_spawned) return;
        m_spawned = true;
        Object.SetActive(true);
        Level level = Level.I!;
        foreach (Pickup pickup in m_pickups)
        {
            if (pickup.Object.Get<Box>() is { } box)
            {
                if (!box.CanShow) continue;
                box.ResetMe();
            }
            pickup.OnSpawn();
            level.OnPickupSpawn(pickup);
        }
        foreach (Enemy enemy in m_enemys) level.OnEmemySpawn(enemy);
        SwitchContents(true);
    }

    /// <param name="firstTime">Whatever its state; also what may leave it.</param>
    public void HidePlatform(bool firstTime)
    {
        if (!firstTime && !(m_spawned && m_dirty)) return;
        m_spawned = false;
        Level? level = Level.I;
        foreach (Pickup pickup in m_pickups)
        {
            pickup.Object.SetActive(false);
            level?.OnPickupHide(pickup);
        }
        foreach (Enemy enemy in m_enemys)
        {
            if (enemy.m_isCrossPlatform && !firstTime) continue;
            enemy.Object.SetActive(false);
            level?.OnEmemyHide(enemy);
        }
        SwitchContents(false);
    }

    /// <summary>The way on is open: what was promised appears.</summary>
    public void OnMarkerEndActived(int seg)
    {
        if (m_index > seg) return;
        bool any = false;
        foreach (TiledInfo tile in m_movedTileds)
        {
            if (!tile.m_showWhenFinished) continue;
            tile.m_showWhenFinished = false;
            Reveal(tile);
            any = true;
        }
        if (any && Level.I is not null) SoundManager.PlaySoundEvent("event:/gameplay/Effect/SupriseAppear");
    }

    public void OnMarkerFightActived(SceneObject fightMarker)
    {
        if (Level.I is not { } level) return;
        bool any = false;
        foreach (Enemy enemy in m_enemys)
        {
            if (enemy.IsActived() || enemy.Object.Get<EnemyOverrideSettings>()?.FIGHT_MARKER != fightMarker) continue;
            level.SpawnEnemySudden(enemy);
            any = true;
        }
        if (any) SoundManager.PlaySoundEvent("event:/gameplay/Effect/SupriseAppear");
    }

    /// <summary>Whom a boss has called goes with him.</summary>
    public void KillAllEnemiesByOwned(SceneObject owned)
    {
        for (int i = m_enemys.Count - 1; i >= 0; i--)
        {
            if (i >= m_enemys.Count || !m_enemys[i].IsOwned(owned)) continue;
            Enemy enemy = m_enemys[i];
            m_enemys.RemoveAt(i);
            Level.I?.OnEnemyDeath(enemy, true);
        }
    }

    public Enemy AddEnemy(Template template, Vector3 pos)
    {
        Enemy enemy = template.Create(Object).Get<Enemy>()!;
        enemy.Object.Position = pos;
        enemy.m_originPlatform = m_index;
        if (pos.X < m_fightLeft) enemy.LetStay();
        m_enemys.Add(enemy);
        return enemy;
    }

    public void RemovePickup(Pickup p) => m_pickups.Remove(p);

    /// <summary>All that an enemy could stand on.</summary>
    public void CollectGround(List<TiledInfo> found)
    {
        foreach (TiledInfo tile in m_movedTileds)
            if (!tile.m_isHidden) found.Add(tile);
        if (m_normalTiled is not null) found.Add(m_normalTiled);
    }

    public bool IsFinished()
    {
        if (m_boss is { } boss && boss.Phase != BossPhase.Over) return false;
        foreach (Enemy enemy in m_enemys)
            if (!enemy.IsDontNeedToKill()) return false;
        return true;
    }

    public bool IsSecretArea() => m_secretArea;
    public bool HasBigEnemyInSecretArea() => m_hasBigEnemy;
    public bool IsEnterSecret() => m_enterSecret;
    public void SetEnterSecret() => m_enterSecret = true;

    public bool AreAllSecretEnemiesDeath()
    {
        if (!m_secretArea || (m_boss is { } boss && boss.IsSecretArea() && !boss.IsDead())) return false;
        foreach (Enemy enemy in m_enemys)
            if (enemy.IsSecretArea()) return false;
        return true;
    }

    public CameraMarker? GetMarker(CameraMarker.PointType type) => m_cameraMarkers.Find(marker => marker.IsType(type));
    public CameraMarker? GetPlayerMarker() => GetMarker(CameraMarker.PointType.PlayerPosition);
    public CameraMarker? GetOutroMarker() => m_outroMarker;

    private void Collect()
    {
        if (m_cameraMarkers.Count == 0) Object.GetAllBelow(m_cameraMarkers);
        if (m_enemys.Count == 0) Object.GetAllBelow(m_enemys);
        if (m_pickups.Count == 0) Object.GetAllBelow(m_pickups);
        if (m_traps.Count == 0) Object.GetAllBelow(m_traps);
        m_boss ??= Object.GetBelow<BossEntity>();
        if (m_movedTileds.Count > 0) return;
        Object.GetAllBelow(m_movedTileds);
        if (m_normalTiled is not null) m_movedTileds.Remove(m_normalTiled);
    }

    private static void Reveal(TiledInfo tile)
    {
        tile.Object.SetActive(true);
        Level.I?.m_effectHandler.ObjAppearEffect(tile.GetPos(), null);
    }

    private void SwitchContents(bool on)
    {
        foreach (Trap trap in m_traps) trap.Object.SetActive(on);
        foreach (TiledInfo tile in m_movedTileds)
            if (!tile.m_isHidden && !tile.m_showWhenFinished) tile.Object.SetActive(on);
        foreach (CameraMarker marker in m_cameraMarkers) marker.Object.SetActive(on);
    }
}
