namespace Halvanes;

/// <summary>Where somebody of a wave comes out. It rings before he does, and stays open behind him: one can count who is still to come.</summary>
public sealed class Doorway : Component
{
    private const float HALF = 1f, HIGH = 2f;    // units around its place in which somebody comes through it

    public SceneObject? m_bell;
    public SceneObject m_open = null!;

    private readonly List<EnemyWave> m_waves = [];
    private bool m_rings;

    protected override void OnFirstFrame()
    {
        World.FindAll(m_waves);
    }

    protected override void OnFrame()
    {
        bool rings = IsAwaited();
        if (rings == m_rings) return;
        m_rings = rings;
        m_bell?.SetActive(rings);
        if (!rings) m_open.SetActive(true);
        else if (m_bell is not null) SoundManager.PlaySoundEvent("event:/ui/UiNotification");
    }

    private bool IsAwaited()
    {
        foreach (EnemyWave wave in m_waves)
        {
            if (!wave.IsCalled) continue;
            foreach (EnemyStart start in wave.m_enemyStarts)
            {
                Vector3 way = start.Object.Position - Object.Position;
                if (MathF.Abs(way.X) < HALF && way.Y is >= -0.5f and < HIGH) return true;
            }
        }
        return false;
    }
}
