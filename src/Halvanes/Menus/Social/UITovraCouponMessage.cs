namespace Halvanes;

/// <summary>A coupon in the list.</summary>
public sealed class UITovraCouponMessage : Component
{
    public Label? m_coupon, m_expired, m_value;

    public void SetCouponText(string text) => Set(m_coupon, text);
    public void SetExpiredText(string text) => Set(m_expired, text);
    public void SetValueText(string text) => Set(m_value, text);

    private static void Set(Label? label, string text)
    {
        if (label is not null) label.Text = text;
    }
}
