namespace Halvanes;

/// <summary>Counts down to the next key. With all keys in hand it slides away.</summary>
public sealed class UIStaminaTimer : Component
{
    public Label m_staminaTimerText = null!;

    private int m_shown = -1;               // seconds
    private UIMovHelper? m_moveHelper;

    protected override void OnCreated() => m_moveHelper = Object.Get<UIMovHelper>();
    protected override void OnFirstFrame() => UpdateStatus();
    protected override void OnFrame() => UpdateStatus();

    private void UpdateStatus()
    {
        KeySaveData keys = UserStorageHandler.Instance.GetKeyData();
        keys.UpdateTimer(out TimeSpan remaining);
        int seconds = keys.IsMax() ? int.MaxValue : (int)remaining.TotalSeconds;
        if (seconds == m_shown) return;
        m_shown = seconds;
        m_moveHelper?.SetParentStatus(keys.IsMax());
        m_staminaTimerText.Text = keys.IsMax() ? theLocalizer.GetText("MENU_FULL") : $"{seconds / 60:D2}:{seconds % 60:D2}";
    }
}
