namespace Halvanes;

/// <summary>Who speaks to the hero, and what slides in by itself, lets him fight.</summary>
public partial class Level
{
    private const float BESIDE = 8f, SHOT = 10f, NEAR = 3f;    // units to somebody whom he may want to strike, to a gun, to a box
    private const float IN_FIGHT = 5f;           // units to somebody who is after him
    private const float CALM = 1f;               // seconds after a fight

    private List<string>? m_unsaid;              // a fight has come between
    private float m_unsaidAt;
    private string m_advice = "";                // the last that began

    /// <summary>An enemy, a gun or a box is near, or somebody shoots: his blows are meant for them.</summary>
    public bool IsSomebodyToStrike() =>
        !m_player.IsNoEnemyTracing() || m_player.IsInvisibleTimer() || m_shootHandler.m_activedList.Count > 0
        || IsAnyNear(m_activeListBox, NEAR) || IsAnyNear(m_activeList, BESIDE) || IsAnyNear(m_destroyableTraps, SHOT);

    /// <summary>Somebody who doesn't mind him.</summary>
    public bool IsDummyNear() => m_player.IsNoEnemyTracing() && IsAnyNear(m_activeList, BESIDE);

    /// <summary>In a fight nobody listens, and one wants to see one's health. What is left to say comes after it.</summary>
    private void LetSpeechesWait(float x)
    {
        if (!Info.IsNormalLevel || Boss is not null) return;
        TutorialManager manager = TutorialManager.Instance;
        if (manager.m_listSpeechesCurrent is not null)
        {
            m_unsaid = IsInFight() ? manager.BreakOff() : null;
            m_unsaidAt = x;
            if (m_unsaid is { Count: > 0 }) UserStorageHandler.Instance.GetPlayerData().m_tutsShown.Remove(m_advice);    // if he never hears the rest, the next run tells it
        }
        else if (m_unsaid is { Count: > 0 } lines && IsCalm() && !manager.IsShowing())
        {
            m_unsaid = null;
            if (MathF.Abs(x - m_unsaidAt) >= TOO_LATE || m_isEnterSecretArea) return;
            if (m_advice.Length > 0) IsNews(m_advice);
            StartRoutine(manager.TutorialSpeech(lines, 0f));
        }
    }

    /// <summary>Now begins what can wait: a speech's rest, notes about missions. It goes on until he is in a fight.</summary>
    public bool IsCalm() => !IsInFight()
        && (m_finished || (!m_isFight && !IsSomebodyToStrike() && m_player.GetTimeSinceNoEnemyTrace() > CALM && IsRoadCalm()));

    /// <summary>Or on the run, or beaten.</summary>
    public bool IsInFight() => m_player.IsDeath()
        || (!m_finished && (m_isBattleWithBoss || m_isWinBoss || m_player.IsInvisibleTimer() || IsChased() || (!m_player.IsNoEnemyTracing() && IsAnyNear(m_activeList, IN_FIGHT))));

    private bool IsChased()
    {
        for (int i = m_lowestPlatform; i <= m_highestPlatform; i++)
            foreach (Trap trap in m_LevelPlatform.m_rootPlatforms[i].m_traps) if (trap is StormTrap { m_state: StormTrap.State.Started }) return true;
        return false;
    }

    private bool IsAnyNear<T>(List<T> victims, float distance) where T : IVictim
    {
        foreach (T victim in victims) if (victim.Object.IsActive && Vector3.Distance(victim.Object.Position, m_player.Object.Position) < distance) return true;
        return false;
    }
}
