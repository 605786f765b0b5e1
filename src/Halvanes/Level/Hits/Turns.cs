namespace Halvanes;

/// <summary>Enemies around the hero strike one after the other, whoever waits longest first. One alone never waits.</summary>
/// <param name="clock">Theirs.</param>
public sealed class Turns(Clock clock, Player hero)
{
    private const float TURN = 0.7f;           // seconds from one enemy's blow to the next one's: the hero can answer
    private const float STILL_WAITS = 0.1f;    // seconds since it has asked for its turn

    private Enemy? m_striker, m_next;          // who struck last, and who waits for that
    private double m_struckAt = -TURN, m_askedAt;

    /// <returns>False: it is somebody else's. Ask again in the next step.</returns>
    public bool Take(Enemy enemy)
    {
        double now = clock.Now;
        if (m_next is not null && m_next != enemy && now - m_askedAt < STILL_WAITS) return false;
        if (m_striker is not null && m_striker != enemy && now - m_struckAt < TURN && !WasStopped(m_striker))
        {
            (m_next, m_askedAt) = (enemy, now);
            return false;
        }
        (m_striker, m_struckAt, m_next) = (enemy, now, null);
        return true;
    }

    /// <summary>Before it reached him.</summary>
    private bool WasStopped(Enemy striker) => hero.IsVisible() && (!striker.Exists() || striker.IsDeath() || striker.IsInvisible());
}
