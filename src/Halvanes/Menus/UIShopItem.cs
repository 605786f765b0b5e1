namespace Halvanes;

/// <summary>Something that can be bought.</summary>
public partial class UIShopItem : Component
{
    public float m_price;
    public bool m_isBought;
    public Picture? m_icon;

    public void ResetMe() { }
    public void SetFree(bool free) { }
    public void OnItemBought() { }
}
