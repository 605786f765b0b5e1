using System.Linq;

namespace Halvanes;

/// <summary>Everything that can be bought.</summary>
public sealed class ShopItemDesc : Component
{
    public int[] m_hatPrices = [];
    public ShopItemCfg[] m_items = [];
    public WeaponSprite[] m_weaponSprite = [];
    public BoosterItemCfg[] m_boosterItems = [];

    public ShopItemCfg GetItem(ShopItem item, out bool ret)
    {
        ShopItemCfg? found = Array.Find(m_items, entry => entry.m_type == item);
        ret = found != null;
        return found ?? new ShopItemCfg();
    }

    /// <summary>A hat without a price of its own costs what the shop asks for any.</summary>
    public int GetHatPrice(int index) => index >= 0 && index < m_hatPrices.Length ? m_hatPrices[index] : (int)GetItem(ShopItem.HAT, out _).m_price;

    public WeaponSprite GetWS(PlayerManager.Weapon w) => Array.Find(m_weaponSprite, entry => entry.m_weaponType == w) ?? new WeaponSprite();

    protected override void OnCreated()
    {
        m_hatPrices = [.. World.Content.Records<HatItemCfg>().Select(hat => hat.m_price)];
        m_items = [.. World.Content.Records<ShopItemCfg>()];
        m_weaponSprite = [.. World.Content.Records<WeaponSprite>()];
        m_boosterItems = [.. World.Content.Records<BoosterItemCfg>()];
    }
}
