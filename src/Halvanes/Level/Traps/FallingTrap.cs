namespace Halvanes;

/// <summary>Drops things from above once the hero comes near: each of its places lets go once a wave, in any order.</summary>
public class FallingTrap : BigTrap
{
    public int m_waveNumber = 2;
    public float m_startDelay = 0.8f;              // seconds until the first thing falls
    public float m_nextDelay = 0.25f;              // seconds between two, at most
    public float m_attackDistanceX = 6f;           // units, to each side
    public List<SceneObject> m_spawnPositions = [];
    public GunDesc m_desc = null!;

    private readonly List<int> m_spawnOffset = []; // who still lets go in this wave
    private bool m_isTriggered, m_isFalling;
    private float m_timeTick;
    private int m_currentWave;

    protected override bool IsFelt => false;

    protected override void OnFrame()
    {
        if (!IsActive()) return;
        if (!m_isTriggered)
        {
            if (!HasTargetInrange()) return;
            m_isTriggered = true;
            m_timeTick = m_startDelay;
            Show("Open", "EmptyLoop");
        }
        m_timeTick -= Delta;
        if (m_timeTick >= 0f) return;
        if (!m_isFalling)
        {
            m_isFalling = true;
            m_currentWave = 0;
            m_spawnOffset.Clear();
        }
        if (m_spawnOffset.Count > 0) SpawnAttack(Player.I, TakePlace());
        else if (m_currentWave < m_waveNumber) BeginWave();
        else return;
        m_timeTick = GetRandomDelayTime(m_nextDelay);
    }

    public bool HasTargetInrange() => Player.I is { } hero && MathF.Abs(Object.Position.X - hero.Object.Position.X) <= m_attackDistanceX;
    public float GetRandomDelayTime(float maxDelay) => World.Dice.Float(0.25f * maxDelay, maxDelay);

    public void SpawnAttack(Player? target, Vector3 position)
    {
        if (target.Exists()) Level.I?.m_shootHandler.Shot(position, -Vector2.UnitY, m_desc, false);
    }

    private void BeginWave()
    {
        m_currentWave++;
        for (int i = 0; i < m_spawnPositions.Count; i++) m_spawnOffset.Add(i);
    }

    private Vector3 TakePlace()
    {
        int at = World.Dice.Int(0, m_spawnOffset.Count), place = m_spawnOffset[at];
        m_spawnOffset.RemoveAt(at);
        return m_spawnPositions[place].Position;
    }

    private void Show(string clip, string then)
    {
        foreach (SceneObject place in m_spawnPositions)
        {
            if (place.Get<Puppet>() is not { } grab) continue;
            grab.Play(clip);
            grab.Queue(then, loop: true);
        }
    }
}
