namespace Halvanes;

/// <summary>When an enemy of a wave comes.</summary>
public class EnemyStart : Component
{
    public EnemyOverrideSettings? m_ovverideSettings;
    public Enemy? m_enemy;
    public float m_spawnTime = -1f;    // seconds after its wave has begun

    public bool ShouldSpawn(float timer) => timer >= m_spawnTime;

    /// <summary>What content left open is on the same object.</summary>
    public void GetData()
    {
        m_enemy ??= Object.Get<Enemy>();
        m_ovverideSettings ??= Object.Get<EnemyOverrideSettings>() ?? Object.Add<EnemyOverrideSettings>();
    }
}
