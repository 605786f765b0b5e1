namespace Halvanes;

/// <summary>Shows how many diamonds are found in the label beside it.</summary>
public sealed class UIDiamondText : Component
{
    private Label m_text = null!;
    private int m_value = -1;

    protected override void OnCreated() => m_text = Object.Get<Label>()!;
    protected override void OnActivated() => Refresh();
    protected override void OnFrame() => Refresh();

    private void Refresh()
    {
        int count = UserStorageHandler.Instance.GetDiamondCount();
        if (count == m_value) return;
        m_value = count;
        m_text.Text = $"{count}/7";
    }
}
