using System.Globalization;

namespace Halvanes;

/// <summary>Something that can be bought: its price and how much of it there is.</summary>
public class UIShopItem : Component
{
    public ShopItem m_type;
    public Currency m_currency;
    public float m_price;
    public int m_amount;
    public WeaponSprite? m_weaponSprite;
    public bool m_isBought;
    public Picture? m_icon;
    public Label? m_coinAmountText, m_priceText;
    public SceneObject? m_freeImage;

    protected override void OnActivated() => UpdateText();
    protected override void OnFirstFrame() => ResetMe();

    /// <summary>The shop may lie over it: when that closes, there are more coins.</summary>
    protected override void OnFrame()
    {
        if (m_priceText is not null) m_priceText.Colour = UpgradeButton.InkOf((int)m_price);
    }

    /// <summary>As the shop's tables have it.</summary>
    public void ResetMe()
    {
        if (GameCfg.I?.m_shopCfgs.GetItem(m_type, out bool found) is { } item && found)
        {
            (m_currency, m_price, m_amount) = (item.m_currency, item.m_price, item.m_amount);
            if (m_type == ShopItem.BUY_A_HEART && m_icon is not null) m_icon.Sprite = item.m_icon;
        }
        UpdateText();
    }

    public void UpdateText()
    {
        if (m_priceText is not null) m_priceText.Text = m_price <= 0f ? theLocalizer.GetText("MENU_FREE") : theLocalizer.Format("MENU_PRICE_TEXT", m_price.ToString(CultureInfo.InvariantCulture));
        if (m_coinAmountText is not null) m_coinAmountText.Text = theLocalizer.Format("MENU_SHOP_AMOUNT_COIN_TEXT", m_amount);
    }

    public void SetPrice(float price)
    {
        m_price = price;
        UpdateText();
    }

    public void SetFree(bool b) => m_freeImage?.SetActive(b);
    public bool IsFree() => m_freeImage is { IsActive: true };

    public void OnItemBought()
    {
        SoundManager.PlaySoundEvent("event:/ui/UI_BuySuccess");
        HAnalytics.LogEvent("ONBUYXITEM", HAnalytics.GetParameter($"ITEM_{m_type}", "SUCCESSFUL"));
    }
}
