namespace Halvanes;

/// <summary>The search for whoever must still be beaten. An arrow points at them; in vain before a closed gate, they must be fetched.</summary>
/// <param name="arrow">Not every level has one.</param>
/// <param name="enemies">Those that take part.</param>
public sealed class Search(Player hero, Indicator? arrow, List<Enemy> enemies)
{
    public const float SEEN_MARGIN = -3f;                     // units inside the picture that count as seen

    private const float GUIDE_TIME = 10f, GATE_TIME = 1f;     // seconds without an enemy in view, on the road and before a gate that waits for one
    private const float PATIENCE = 4f;                        // seconds before a closed gate with nobody to beat in the picture

    private float m_timeSinceNoEnemiesOnScreen, m_waitedAtGate;

    /// <summary>Somebody to beat is in the picture.</summary>
    public bool Sees(CameraFollow camera)
    {
        foreach (Enemy enemy in enemies)
            if (enemy.Object.IsActive && !enemy.IsDontNeedToKill() && !camera.IsOutSideScreen(enemy.Object.Position, 0f)) return true;
        return false;
    }

    /// <summary>Whoever must still be found is pointed at after a while.</summary>
    public void Point(CameraFollow camera, bool isAtClosedGate, float delta)
    {
        if (arrow is null) return;
        if (FindNearest(camera, arrow) is not { } target)
        {
            Rest();
            return;
        }
        m_timeSinceNoEnemiesOnScreen += delta;
        if (m_timeSinceNoEnemiesOnScreen > (isAtClosedGate ? GATE_TIME : GUIDE_TIME)) arrow.AddIndicator(hero.m_centerPos, arrow.GetCurrTarget() ?? target.Object);
    }

    /// <summary>Now is no time for it.</summary>
    public void Rest()
    {
        m_timeSinceNoEnemiesOnScreen = 0f;
        arrow?.ResetMe();
    }

    /// <summary>Asked in each step. True after he has stood there long enough; then it begins anew.</summary>
    public bool IsInVain(CameraFollow camera, bool isAtClosedGate, float delta)
    {
        if (Sees(camera)) m_waitedAtGate = 0f;
        else if (isAtClosedGate && hero.IsRealOnGround()) m_waitedAtGate += delta;
        if (m_waitedAtGate < PATIENCE) return false;
        m_waitedAtGate = 0f;
        return true;
    }

    /// <returns>Null while one sees somebody.</returns>
    private Enemy? FindNearest(CameraFollow camera, Indicator arrow)
    {
        Enemy? target = null;
        float nearest = float.MaxValue;
        for (int i = enemies.Count - 1; i >= 0; i--)
        {
            Enemy enemy = enemies[i];
            if (enemy.IsDontNeedToKill() && arrow.HaveTarget()) continue;    // a guardian in his vault doesn't end the search for somebody else
            if (!camera.IsOutSideScreen(enemy.Object.Position, SEEN_MARGIN)) return null;
            if (enemy.IsDontNeedToKill()) continue;
            float distance = Vector3.DistanceSquared(enemy.Object.Position, hero.m_centerPos.Position);
            if (distance < nearest) (nearest, target) = (distance, enemy);
        }
        return target;
    }
}
