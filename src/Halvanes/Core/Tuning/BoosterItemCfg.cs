namespace Halvanes;

/// <summary>A booster and its price.</summary>
public sealed class BoosterItemCfg : Record
{
    public string m_name => Name;
    public PlayerManager.Booster m_type;
    public float m_price;
    public Sprite? m_icon;
}
