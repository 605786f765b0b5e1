namespace Halvanes;

/// <summary>Counts down to the next time that friends may be asked for coins.</summary>
public sealed class UIAskFriendsTimer : Component
{
    public Label m_timerText = null!;

    private int m_shown = -1;    // seconds

    protected override void OnFrame()
    {
        bool ready = UserStorageHandler.Instance.GetDailyAskFriendsData().UpdateTimer(out TimeSpan left);
        int seconds = ready ? 0 : (int)left.TotalSeconds;
        if (seconds == m_shown) return;
        m_shown = seconds;
        m_timerText.Text = ready ? "" : $"{(int)left.TotalHours:D2}:{left.Minutes:D2}:{left.Seconds:D2}";
    }
}
