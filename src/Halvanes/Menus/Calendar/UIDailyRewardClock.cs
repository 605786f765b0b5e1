namespace Halvanes;

/// <summary>The minute that a gift run has. It ticks at each second.</summary>
public sealed class UIDailyRewardClock : Component
{
    public UIMovHelper m_mover = null!;
    public Label m_text = null!;

    private int m_currTime = -1;    // seconds shown

    /// <summary>The page around it shows all panels; this one waits for a gift run.</summary>
    protected override void OnCreated() => Hide();

    protected override void OnFrame()
    {
        if (Level.I is not { } level || m_mover.IsParentHide()) return;
        int left = Math.Max((int)(Level.DAILY_TIME - level.GetTimer()), 0);
        if (left == m_currTime) return;
        m_currTime = left;
        m_text.Text = $"{left / 60:D2}:{left % 60:D2}";
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/ClockTickTock");
    }

    public void Enable(bool b)
    {
        if (b) Show();
        else Hide();
    }

    public void Show() => m_mover.SetParentStatus(false);
    public void Hide() => m_mover.SetParentStatus(true);
}
