namespace Halvanes;

/// <summary>A hat to choose: on its stand when the player owns it, else with its price.</summary>
public sealed class UISkinNode : Component
{
    private static readonly Vector2 ROOM = new(0.86f, 0.66f);    // units that a hat has on its tile

    public int m_index;                   // of the hat
    public Picture m_icon = null!;
    public SceneObject m_selectedObj = null!, m_boughtObj = null!, m_tickObj = null!;
    public Label m_priceText = null!;

    private bool m_selected, m_using, m_bought;
    private int m_price;

    public bool IsSelected() => m_selected;
    public bool IsUsing() => m_using;
    public bool IsBought() => m_bought || m_using;
    public int GetPrice() => m_price;

    public void SetSelected(bool b) => Mark(ref m_selected, b);
    public void SetBought(bool b) => Mark(ref m_bought, b);
    public void SetUsing(bool b) => Mark(ref m_using, b);

    public void SetPrice(int price)
    {
        m_price = price;
        SetPriceText(theLocalizer.Format("MENU_PRICE_TEXT", price));
    }

    public void SetPriceText(string text) => m_priceText.Text = text;

    public void SetIcon(Sprite icon)
    {
        m_icon.Instead = icon;
        m_icon.Object.LocalScale = new Vector2(MathF.Min(ROOM.X / icon.Size.X, ROOM.Y / icon.Size.Y));
    }

    private void Mark(ref bool flag, bool b)
    {
        flag = b;
        UpdateStatus();
    }

    private void UpdateStatus()
    {
        m_selectedObj.SetActive(m_selected);
        m_boughtObj.SetActive(IsBought());
        m_priceText.Object.Parent!.SetActive(!IsBought());    // its plate, too
        m_tickObj.SetActive(m_using);
    }
}
