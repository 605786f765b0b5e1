namespace Halvanes;

/// <summary>How far the hero who plays has come.</summary>
public sealed class UIPlayerLvl : NumberText
{
    public Label m_lvlText = null!;

    protected override int Number => UserStorageHandler.Instance.GetCharacterLevel(-1) + 1;

    protected override void Write(int number) => m_lvlText.Text = $"{number:D2}";
}
