namespace Halvanes;

/// <summary>Follows the hero along the row of segments: those around him are there.</summary>
public partial class Level
{
    private const float JUMP_HEIGHT = 4f;    // units that an enemy jumps up
    private const float FLASH_TIME = 0.07f;  // seconds that it has the place for itself
    private const float FLASH = 0.7f;        // of its body's height, from the middle of the flash to its edge: its drawing is larger

    private readonly List<TiledInfo> m_canJumpList = [];
    private int m_currentPlatform, m_lowestPlatform, m_highestPlatform;
    private bool m_isMeetBoss, m_meetBoss, m_isWinBoss, m_isBattleWithBoss;    // BossEntity.Phase says what they mean together

    /// <summary>There stands the check point at which the run was taken up again: boxes before it have been counted, and may be broken once more.</summary>
    public float CountedUpTo { get; private set; } = float.NegativeInfinity;

    public bool IsMeetBoss() => m_isMeetBoss;
    public bool IsWinBoss() => m_isWinBoss;
    public void SetWinBoss(bool isWinBoss) => m_isWinBoss = isWinBoss;
    public bool GetBattleWithBoss() => m_isBattleWithBoss;
    public void SetBattleWithBoss(bool status) => m_isBattleWithBoss = status;

    public void SetMeetBoss(bool isMeetBoss)
    {
        m_isMeetBoss = isMeetBoss;
        m_meetBoss = true;
    }

    /// <summary>No jump leads over what stands there: he must climb.</summary>
    public bool IsCliffAhead()
    {
        const float VIEW = 10f;    // units
        Vector3 place = m_player.Object.Position;
        for (float height = 0.5f; height < JUMP_HEIGHT + 1f; height += 1f)
        {
            Vector2 from = new(place.X, place.Y + height);
            if (!World.Physics.Ray(from, Vector2.UnitX, VIEW, m_player.GetController().m_collisionMask, out _, m_player.GetCollider())) return false;
        }
        return true;
    }

    public void ShowTutorialGoGo() => m_hud.m_textTutorialGo?.SetActive(true);

    /// <summary>Somebody calls for help: a copy joins a segment.</summary>
    public Enemy AddEnemy(Template template, Vector3 pos, Vector2 vel, int index, SceneObject owned)
    {
        Enemy enemy = m_LevelPlatform.m_rootPlatforms[index].AddEnemy(template, pos);
        OnEmemySpawn(enemy);
        enemy.AddForce(vel);
        enemy.SetOwned(owned);
        return enemy;
    }

    /// <summary>It takes part from now on.</summary>
    public void OnEmemySpawn(Enemy e)
    {
        if (!e.IsActived()) return;
        e.Object.Clock = EnemyClock;
        if (!e.ActivatesItself) e.Object.SetActive(true);
        if (!m_activeList.Contains(e)) m_activeList.Add(e);
    }

    public void OnEmemyHide(Enemy e) => m_activeList.Remove(e);

    /// <summary>It was held back until now. A flash as tall as it is stands on the floor, and when that pales it is there.</summary>
    public void SpawnEnemySudden(Enemy e)
    {
        e.Object.SetActive(true);
        e.SetActived(true);
        OnEmemySpawn(e);
        e.UpdateDir();
        SkelHelper look = e.m_skelHanlder.m_skel;
        look.GetSkel().Colour = look.GetOrgColor() with { A = 0 };
        World.Tweens.Tint(look.GetSkel(), look.GetOrgColor(), FLASH_TIME).Delay(FLASH_TIME);
        Bounds body = e.GetCollider().Bounds;
        float half = body.Size.Y * FLASH;
        m_effectHandler.ObjAppearEffect(new Vector3(body.Center.X, body.Min.Y + half, 0f), null, half);
    }

    /// <summary>Where an enemy jumps whose target stands on other ground.</summary>
    public TiledInfo? GetJumpTiled(TiledInfo? currGround, TiledInfo? toGround)
    {
        if (!currGround.Exists() || !toGround.Exists()) return null;
        float from = currGround.GetTopPos().Y, to = toGround.GetTopPos().Y, x = toGround.GetTopPos().X;
        m_canJumpList.Clear();
        RootPlatform[] segments = m_LevelPlatform.m_rootPlatforms;
        for (int i = Math.Max(m_currentPlatform - 1, 0); i <= m_currentPlatform + 1 && i < segments.Length; i++) segments[i].CollectGround(m_canJumpList);

        TiledInfo? best = null;
        float nearest = float.MaxValue;
        foreach (TiledInfo tile in m_canJumpList)
        {
            float top = tile.GetTopPos().Y;
            if (tile == currGround || top - from > JUMP_HEIGHT || to > from != top > from) continue;
            if (tile == toGround) return tile;
            float distance = MathF.Abs(tile.GetXDistanceFrom(x));
            if (distance <= nearest) (nearest, best) = (distance, tile);
        }
        return best;
    }

    private void SetFirstPlatform()
    {
        m_currentPlatform = m_LevelPlatform.RevertToCheckPoint();
        LevelSaveInfo saved = UserStorageHandler.Instance.GetLevelOrCreateNew(Info);
        if (m_currentPlatform > 0)
        {
            m_stats.SetEnemiesKill(saved.m_amountEnemiesKill);
            m_stats.SetObjectsSmash(saved.m_amountObjectsSmash);
            m_stats.SetAreaSecret(saved.m_amountAreaSecret);
        }
        else
        {
            saved.ResetLevelStats();
        }
        RootPlatform[] segments = m_LevelPlatform.m_rootPlatforms;
        for (int i = 0; i < m_currentPlatform; i++) segments[i].m_enemys.Clear();
        if (m_currentPlatform > 0 && segments[m_currentPlatform].GetMarker(CameraMarker.PointType.CheckPoint) is { } post)
        {
            CountedUpTo = post.Object.Position.X;
            segments[m_currentPlatform].m_enemys.RemoveAll(enemy => enemy.Object.Position.X < CountedUpTo);    // beaten before it was reached
        }
        Spawn(m_currentPlatform);
        if (segments[m_currentPlatform].GetPlayerMarker() is { } marker) m_player.Object.Position = marker.Object.Position;
        SetPreviousPlatform();
        SetNextPlatform();
    }

    private void Spawn(int index)
    {
        m_LevelPlatform.m_rootPlatforms[index].SpawnPlatform();
        m_highestPlatform = Math.Max(m_highestPlatform, index);
    }

    private void FollowHero()
    {
        float x = m_player.Object.Position.X;
        RootPlatform current = m_LevelPlatform.m_rootPlatforms[m_currentPlatform];
        if (x < current.Left || x > current.Right) UpdateCurrentPlatform();
    }

    private void UpdateCurrentPlatform()
    {
        RootPlatform[] segments = m_LevelPlatform.m_rootPlatforms;
        foreach (RootPlatform segment in segments) segment.SetDirty(true);
        float x = m_player.Object.Position.X;
        while (m_currentPlatform < segments.Length - 1 && x > segments[m_currentPlatform].Right) m_currentPlatform++;
        while (m_currentPlatform > 0 && x < segments[m_currentPlatform].Left) m_currentPlatform--;
        Spawn(m_currentPlatform);
        SetNextPlatform();
        SetPreviousPlatform();
        foreach (RootPlatform segment in segments)
            if (segment.IsSpawned() && segment.IsDirty()) segment.HidePlatform(false);
    }

    private void SetNextPlatform()
    {
        RootPlatform[] segments = m_LevelPlatform.m_rootPlatforms;
        for (int i = m_currentPlatform + 1; i < segments.Length; i++)
        {
            if (m_LevelPlatform.m_endMarker is { } end && segments[i].Left > end.m_marker!.Object.Position.X) return;
            Spawn(i);
            if (CameraFollow.I is not { } camera || segments[i].Right > camera.m_rightMarker.GetPos().X) return;
        }
    }

    private void SetPreviousPlatform()
    {
        if (m_currentPlatform == 0) return;
        m_lowestPlatform = m_currentPlatform;
        int first = m_LevelPlatform.m_beginMarker?.m_platformIndex ?? 0;
        for (int i = m_currentPlatform - 1; i >= first && i >= 0; i--)
        {
            m_LevelPlatform.m_rootPlatforms[i].SpawnPlatform();
            m_lowestPlatform = i;
            if (CameraFollow.I is not { } camera || m_LevelPlatform.m_rootPlatforms[i].Left < camera.m_leftMarker.GetPos().X) return;
        }
    }
}
