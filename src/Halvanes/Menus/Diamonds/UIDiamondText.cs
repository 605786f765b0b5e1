namespace Halvanes;

/// <summary>Shows how many diamonds are found in the label beside it.</summary>
public sealed class UIDiamondText : NumberText
{
    private Label m_text = null!;

    protected override int Number => UserStorageHandler.Instance.GetDiamondCount();

    protected override void OnCreated() => m_text = Object.Get<Label>()!;

    protected override void Write(int number) => m_text.Text = $"{number}/7";
}
