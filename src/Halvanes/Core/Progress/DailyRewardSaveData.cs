using System.Text.Json.Serialization;

namespace Halvanes;

/// <summary>Something that the player may do once a day; the first time is free at once.</summary>
public class DailyRewardSaveData : SavedTimer
{
    private const int DAYS = 7;    // of the calendar

    [JsonPropertyOrder(4)] public bool m_firstSpin = true;

    // The calendar's: a reward waits, the day to be claimed next, and the date of the last claim.
    [JsonPropertyOrder(5)] public bool m_dailyAvailableRecive = true;
    [JsonPropertyOrder(6)] public int m_dayReciveCurrent;
    [JsonPropertyOrder(7)] public string m_daySave = "";

    public DailyRewardSaveData() => Reset();

    /// <summary>Mends what a file may lack or have wrong.</summary>
    public void SyncData()
    {
        GetNextTimer();
        m_daySave ??= "";
        if (m_dayReciveCurrent is < 0 or >= DAYS) m_dayReciveCurrent = 0;    // no present would ever come
    }

    public void Reset()
    {
        ResetTimer(false);
        m_firstSpin = true;
    }

    /// <param name="firstSpin">The free first time was used.</param>
    public void ResetTimer(bool firstSpin)
    {
        StartAt(TimerHandler.GetCurrTime());
        if (firstSpin) m_firstSpin = false;
    }

    public bool IsCounterFinished() => Elapsed >= TimerHandler.m_timePerReward;
    public bool IsReady() => IsCounterFinished() || m_firstSpin;

    /// <returns>Whether it is ready.</returns>
    public bool UpdateTimer(out TimeSpan remainingTime)
    {
        MindTheClock();
        bool ready = IsReady();
        remainingTime = ready ? TimeSpan.Zero : TimerHandler.m_timePerReward - Elapsed;
        return ready;
    }
}
