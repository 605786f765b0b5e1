using System.Text.Json.Serialization;

namespace Halvanes;

/// <summary>A wait that goes on while the game is closed. Its start is kept as a date and, for the save file, as a text.</summary>
public abstract class SavedTimer
{
    [JsonPropertyOrder(1)] public string m_nextKeyTimeS = "";

    /// <summary>It was restarted once when the server's time became known.</summary>
    [JsonPropertyOrder(3)] public bool m_usedServerTime;

    [JsonIgnore] public DateTime m_nextKeyTime;

    protected TimeSpan Elapsed => TimerHandler.GetCurrTime() - m_nextKeyTime;

    /// <summary>After loading. A missing or unreadable date starts the wait now.</summary>
    public void GetNextTimer() => StartAt(DateText.Read(m_nextKeyTimeS) ?? TimerHandler.GetCurrTime());

    /// <summary>The time that was spent playing doesn't count.</summary>
    public void ResumeTimer(TimeSpan playingTime)
    {
        StartAt(m_nextKeyTime + playingTime);
        UserStorageHandler.Instance.SetDirty();
    }

    protected void StartAt(DateTime start)
    {
        m_nextKeyTime = start;
        m_nextKeyTimeS = DateText.Write(start);
    }

    /// <summary>
    /// What was waited on the machine's time is dropped as soon as the server's is known.
    /// A start in the future is a clock that was wrong and has been set right: the wait begins now, not in years.
    /// </summary>
    protected void MindTheClock()
    {
        if (Elapsed < TimeSpan.Zero) StartAt(TimerHandler.GetCurrTime());
        if (m_usedServerTime || !TimerHandler.IsUsingSeverTime()) return;
        m_usedServerTime = true;
        StartAt(TimerHandler.GetCurrTime());
        UserStorageHandler.Instance.Save();
    }
}
