using System.Text.Json.Serialization;

namespace Halvanes;

/// <summary>The keys that levels cost. They grow back, up to five.</summary>
public class KeySaveData : SavedTimer
{
    [JsonPropertyOrder(0)] public uint m_uKeys;

    /// <summary>Videos watched towards the next key.</summary>
    [JsonPropertyOrder(2)] public uint m_videoAdsCount;

    public KeySaveData() => Reset();

    public void Reset()
    {
        m_uKeys = GameDef.MAX_KEYS;
        ResetTimer();
    }

    public void ResetTimer() => StartAt(TimerHandler.GetCurrTime());

    public bool IsMax() => m_uKeys >= GameDef.MAX_KEYS;
    public int GetMaxKey() => GameDef.MAX_KEYS;
    public bool CanPlay(int nCostKeys) => nCostKeys < 0 || m_uKeys >= nCostKeys;

    /// <returns>How many found room.</returns>
    public int AddKeys(uint nKeys)
    {
        uint old = m_uKeys;
        m_uKeys = (uint)Math.Min((ulong)m_uKeys + nKeys, GameDef.MAX_KEYS);
        if (IsMax()) Reset();
        UserStorageHandler.Instance.SetDirty();
        return (int)(m_uKeys - old);
    }

    public void RemoveKeys(uint nKeys)
    {
        if (IsMax()) ResetTimer();    // the next key grows from now on
        m_uKeys -= Math.Min(nKeys, m_uKeys);
        UserStorageHandler.Instance.SetDirty();
    }

    /// <summary>Adds the keys that have grown.</summary>
    /// <returns>Whether there were any.</returns>
    public bool UpdateTimer(out TimeSpan remainingTime)
    {
        remainingTime = TimeSpan.Zero;
        MindTheClock();
        if (IsMax()) return false;

        TimeSpan period = TimerHandler.m_timePerKey, elapsed = Elapsed;
        if (elapsed < period)
        {
            remainingTime = period - elapsed;
            return false;
        }

        uint grown = (uint)Math.Min(elapsed.Ticks / period.Ticks, uint.MaxValue);
        StartAt(m_nextKeyTime + period * grown);
        int added = UserStorageHandler.Instance.AddKeys(grown, false);
        if (added != 0) NoteAdded(added, AK.TIMER);
        UserStorageHandler.Instance.Save();
        remainingTime = period - new TimeSpan(elapsed.Ticks % period.Ticks);
        return true;
    }

    /// <summary>A video was watched for keys.</summary>
    public void AddVideoWatch()
    {
        m_videoAdsCount++;
        if (m_videoAdsCount >= GameDef.VIDEO_ADS_REFILL_STAMINA)
        {
            if (AddKeys(1) != 0) NoteAdded(1, AK.VIDEOADS);
            m_videoAdsCount = 0;
        }
        UserStorageHandler.Instance.Save();
        KVOAdsHandler.Instance.RequestRewaredVideo();
    }

    private static void NoteAdded(int keys, string reason)
    {
        string added = AK.GetString(AK.ADD, AK.KEYS);
        HAnalytics.LogEvent(AK.CURRENCY, HAnalytics.GetParameter(added, keys));
        HAnalytics.LogEvent(AK.GetString(AK.CURRENCY, added), HAnalytics.GetParameter(reason, keys));
    }
}
