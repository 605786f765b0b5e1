namespace Halvanes;

/// <summary>How far the hero who plays has come.</summary>
public sealed class UIPlayerLvl : Component
{
    public Label m_lvlText = null!;

    private int m_shown = -1;

    protected override void OnActivated() => Refresh();
    protected override void OnFrame() => Refresh();

    private void Refresh()
    {
        int level = UserStorageHandler.Instance.GetCharacterLevel(-1) + 1;
        if (level == m_shown) return;
        m_shown = level;
        m_lvlText.Text = $"{level:D2}";
    }
}
