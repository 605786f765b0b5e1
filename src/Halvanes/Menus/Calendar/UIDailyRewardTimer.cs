namespace Halvanes;

/// <summary>The present on the home page: it shines and hops while the wheel can be turned, else it says how long that takes.</summary>
public sealed class UIDailyRewardTimer : Component
{
    private const float HOP_EVERY = 2f, HOP_TIME = 0.5f, HOP_HEIGHT = 12f;    // seconds; canvas units: higher, it covers the word above

    public SceneObject? m_dailyGlowEffect, m_iconReward;

    private Label m_timerText = null!;
    private TimeSpan m_remainingTime;
    private int m_shownTime = -1;       // seconds; 0 is "ready"
    private Vector3 m_posOrigin;
    private float m_nextHop = HOP_EVERY;

    protected override void OnCreated()
    {
        m_timerText = Object.Get<Label>()!;
        if (m_iconReward is not null) m_posOrigin = m_iconReward.LocalPosition;
    }

    protected override void OnFrame()
    {
        bool ready = UserStorageHandler.Instance.GetPlayerData().m_spinCount > 0 || UserStorageHandler.Instance.GetDailyRewardData().UpdateTimer(out m_remainingTime);
        int time = ready ? 0 : Math.Max((int)m_remainingTime.TotalSeconds, 1);
        if (time != m_shownTime)
        {
            m_shownTime = time;
            m_timerText.Text = ready ? theLocalizer.GetText("MENU_DAILY_REWARD_READY") : $"{time / 3600:D2}:{time / 60 % 60:D2}:{time % 60:D2}";
            m_dailyGlowEffect?.SetActive(ready);
        }
        m_nextHop -= Delta;
        if (m_nextHop > 0f) return;
        m_nextHop = HOP_EVERY;
        if (ready) IconGiftAnim();
    }

    public void IconGiftAnim()
    {
        if (m_iconReward is not null) World.Tweens.Jump(m_iconReward, m_posOrigin, HOP_HEIGHT, HOP_TIME);
    }
}
