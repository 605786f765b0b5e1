namespace Halvanes;

/// <summary>Makes a lift one that a fight goes up with: each wave waits at its floor until the hero is there. It never leaves without him, and fetches him from below.</summary>
public sealed class FightLift : PassengerCarrier
{
    private const float DROP = 0.1f;     // units above it at which they come in; whoever is as much below it is left behind
    private const float THERE = 0.001f;  // units
    private const float INSIDE = 0.3f;   // units from its ends at which he is on it: less than half of him

    public float m_speed = 3f;           // units per second

    private readonly List<EnemyWave> m_waves = [];
    private float m_home, m_floor;       // where it stood at first, and where it belongs now

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        m_home = m_floor = Object.Position.Y;
        World.FindAll(m_waves);
        m_waves.RemoveAll(wave => !wave.m_enemyStarts.Exists(start => IsOver(start.Object.Position.X)));
        foreach (EnemyWave wave in m_waves) wave.IsHeld = true;
    }

    protected override void OnFrame()
    {
        if (Player.I is not { } hero) return;
        EnemyWave? next = m_waves.Find(static wave => wave is { IsCalled: true, IsHeld: true });
        if (next is not null) m_floor = MathF.Max(m_home, next.m_enemyStarts[0].Object.Position.Y - DROP);

        Vector3 feet = hero.Object.Position;
        float own = Object.Position.Y, goal = feet.Y < own ? m_home : own;
        if (feet.X > m_collider.Bounds.Min.X + INSIDE && feet.Y >= own - DROP) goal = m_floor;    // also if he has climbed past it
        if (MathF.Abs(goal - own) > THERE) MoveAll(new Vector3(0f, Math.Clamp(goal - own, -m_speed * Delta, m_speed * Delta), 0f));
        else if (next is not null && MathF.Abs(own - m_floor) <= THERE) next.IsHeld = false;
    }

    private bool IsOver(float x) => x > m_collider.Bounds.Min.X + INSIDE && x < m_collider.Bounds.Max.X - INSIDE;
}
