namespace Halvanes.Service;

/// <summary>After ten wrong passwords in a row an account is shut for a moment, for everybody: short enough for its owner, and four digits take hours.</summary>
internal sealed class LoginLimit(TimeProvider clock)
{
    private const int MOST = 10;
    private static readonly TimeSpan PAUSE = TimeSpan.FromSeconds(30);

    private readonly Dictionary<string, (int Wrong, DateTimeOffset Until)> m_accounts = [];

    /// <param name="isRight">Compares the password: one at a time, or many at once would all count as the tenth.</param>
    public bool Check(string account, Func<bool> isRight)
    {
        lock (m_accounts)
        {
            (int wrong, DateTimeOffset until) = m_accounts.GetValueOrDefault(account);
            if (clock.GetUtcNow() < until) throw new Refused(StatusCodes.Status429TooManyRequests, "WAIT");
            if (isRight())
            {
                m_accounts.Remove(account);
                return true;
            }
            wrong = wrong % MOST + 1;
            m_accounts[account] = (wrong, wrong == MOST ? clock.GetUtcNow() + PAUSE : default);
            return false;
        }
    }
}
