namespace Halvanes;

/// <summary>Enemies that come together, or one after the other. They stand below it in the level.</summary>
public class EnemyWave : PlatformFree
{
    public float m_percentage;        // part of it that may be left when the next one comes
    public float m_delayTimer;        // seconds until it begins
    public bool m_isAnnounced;        // one sees where they will come: nobody makes way for the hero
    public float m_timeInitByStep;    // seconds from one to the next; 0: each has its own time

    public readonly List<EnemyStart> m_enemyStarts = [];    // still to come
    public int m_counter;             // all of them

    private bool m_spawned;
    private float m_timer, m_step;

    /// <summary>They are on their way.</summary>
    public bool IsCalled => m_spawned;

    /// <summary>Their floor isn't there yet.</summary>
    public bool IsHeld { get; set; }

    /// <summary>Holds its enemies back. Before they are created.</summary>
    public void GetData(SceneObject marker)
    {
        m_enemyStarts.Clear();
        foreach (SceneObject child in Object.Children)
        {
            if (child.Get<Enemy>() is null) continue;
            EnemyStart start = child.Get<EnemyStart>() ?? child.Add<EnemyStart>();
            start.GetData();
            m_enemyStarts.Add(start);
        }
        SetFightMarker(marker);
        m_counter = m_enemyStarts.Count;
        m_step = 0f;
    }

    public void SetFightMarker(SceneObject marker)
    {
        foreach (EnemyStart start in m_enemyStarts)
        {
            EnemyOverrideSettings settings = start.m_ovverideSettings!;
            settings.ENEMY_WAVE = true;
            settings.FIGHT_MARKER = marker;
            settings.FIGHT_WHEN_MEET_PLAYER = false;
        }
    }

    public void OnSpawn()
    {
        if (m_spawned) return;
        m_spawned = true;
        m_timer = -m_delayTimer;
    }

    /// <param name="active">Gets all who come.</param>
    /// <returns>Whether somebody came.</returns>
    public bool OnUpdate(List<Enemy> active)
    {
        if (!m_spawned || IsHeld || Level.I is not { } level) return false;
        m_timer += Delta;
        if (m_timer < 0f) return false;
        int before = m_enemyStarts.Count;
        for (int i = before - 1; i >= 0; i--)
        {
            EnemyStart start = m_enemyStarts[i];
            if (m_timeInitByStep > 0f ? m_timer < m_step : !start.ShouldSpawn(m_timer)) continue;
            m_step += m_timeInitByStep;
            m_enemyStarts.RemoveAt(i);
            if (!m_isAnnounced) start.m_enemy!.KeepAwayFrom(level.m_player.Object.Position.X);
            level.SpawnEnemySudden(start.m_enemy!);
            active.Add(start.m_enemy!);
        }
        return m_enemyStarts.Count < before;
    }

    public bool IsFinished() => m_enemyStarts.Count == 0;
    public bool ShouldSpawnNextWave(int enemiesCounter) => enemiesCounter <= m_percentage * m_counter;
    public void RemoveEnemy(Enemy e) => m_enemyStarts.RemoveAll(start => start.m_enemy == e);
}
