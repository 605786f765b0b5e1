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

    /// <summary>One that the hero lacks. When he has all five, one that he has fired.</summary>
    public WeaponSprite RandomWeapon(out bool ret)
    {
        List<WeaponSkill> held = Player.I?.m_activedWeaponList ?? [];
        List<PlayerManager.Weapon> choice = [];
        for (int i = 0; i < (int)PlayerManager.Weapon.Count; i++)
        {
            if (!held.Exists(weapon => weapon.m_index == i)) choice.Add((PlayerManager.Weapon)i);
        }
        if (choice.Count == 0 && held.Find(weapon => weapon.GetActivationPercent() > 0f) is { } fired) choice.Add((PlayerManager.Weapon)fired.m_index);

        ret = choice.Count > 0 && m_weaponSprite.Length > 0;
        return ret ? GetWS(choice[World.Dice.Int(0, choice.Count)]) : new WeaponSprite();
    }

    protected override void OnCreated()
    {
        m_hatPrices = [.. World.Content.Records<HatItemCfg>().Select(hat => hat.m_price)];
        m_items = [.. World.Content.Records<ShopItemCfg>()];
        m_weaponSprite = [.. World.Content.Records<WeaponSprite>()];
        m_boosterItems = [.. World.Content.Records<BoosterItemCfg>()];
    }
}
