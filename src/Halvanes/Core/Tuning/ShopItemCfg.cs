namespace Halvanes;

/// <summary>An entry of the shop.</summary>
public sealed class ShopItemCfg : Record
{
    public string m_name => Name;
    public ShopItem m_type;
    public Currency m_currency;
    public float m_price;
    public int m_amount;
    public Sprite? m_icon;
}
