namespace Halvanes;

/// <summary>Shows how many coins the player has.</summary>
public sealed class CoinHolder : NumberText
{
    public Label m_coinText = null!;

    protected override int Number => UserStorageHandler.Instance.GetCoins();

    protected override void Write(int number)
    {
        string text = "<size=150%><sprite=0></size>";
        KVOHelper.FormatScoreString(ref text, number);
        m_coinText.Text = text;
    }
}
