namespace Halvanes;

/// <summary>An eighth of the wheel.</summary>
public sealed class GiftData
{
    public GiftType m_giftType;
    public string m_text = "";       // the id of its name
    public Sprite? m_sprite;         // held up when it is won
    public int m_amount = 1;
}
