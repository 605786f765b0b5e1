using System.Globalization;

namespace Halvanes;

/// <summary>How many have fallen in the arena. It jumps at every one.</summary>
public sealed class UIArenaEnemiesKilled : Component
{
    public Label m_text = null!;

    private int m_value;

    protected override void OnActivated() => UpdateText();

    protected override void OnFrame()
    {
        if (Level.I is { } level && level.m_stats.GetEnemiesKilled() != m_value) UpdateText();
    }

    public void UpdateText()
    {
        if (Level.I is not { } level) return;
        m_value = level.m_stats.GetEnemiesKilled();
        m_text.Text = m_value.ToString(CultureInfo.InvariantCulture);
        StopRoutines();
        StartRoutine(AnimPopup.Popup(Object, 1f, 1f, 100f, 15f));
    }
}
