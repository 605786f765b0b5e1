namespace Halvanes;

/// <summary>A buy button: what it does and what that costs. At the top level it says so instead.</summary>
public sealed class UpgradeButton : Component
{
    public static readonly Colour INK = new(0x1c, 0x16, 0x38), TOO_DEAR = new(0xb8, 0x2a, 0x1e);    // of a price on paper

    public Label? m_upgradeText, m_maxText;
    public Label m_priceText = null!;
    public Button? m_button;

    private float m_price;

    /// <summary>The prize of a board may come while one looks at it.</summary>
    protected override void OnFrame() => m_priceText.Colour = InkOf((int)m_price);

    /// <summary>Dark when he can pay it now.</summary>
    public static Colour InkOf(int price) => UserStorageHandler.Instance.CanBuyByCoins(price) ? INK : TOO_DEAR;

    public void SetMax(bool b)
    {
        SetUnlock(b, theLocalizer.GetText("MENU_MAX"));
        m_button!.Interactable = !b;
    }

    /// <param name="overrideText">A text's id. Without one it upgrades.</param>
    public void SetUpgradeText(string? overrideText)
    {
        if (m_upgradeText is not null) m_upgradeText.Text = theLocalizer.GetText(string.IsNullOrEmpty(overrideText) ? "MENU_C_UPGRADE" : overrideText);
    }

    /// <param name="overrideS">The words themselves.</param>
    public void SetUnlock(bool b, string overrideS)
    {
        m_button ??= Object.Get<Button>();
        m_upgradeText?.Object.SetActive(!b);
        m_priceText.Object.SetActive(!b);
        m_maxText?.Object.SetActive(b);
        if (m_maxText is not null) m_maxText.Text = overrideS;
    }

    public void SetPrice(float price)
    {
        m_price = price;
        m_priceText.Text = theLocalizer.Format("MENU_PRICE_TEXT", price);
    }
}
