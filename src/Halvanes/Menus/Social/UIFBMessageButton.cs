using Facebook;

namespace Halvanes;

/// <summary>One letter of the list.</summary>
public sealed class UIFBMessageButton : Component
{
    public Label m_titleText = null!, m_messageText = null!, m_yesText = null!, m_noText = null!;
    public Picture m_icon = null!;
    public Sprite m_key = null!, m_coin = null!;

    private RequestMessage? m_requestMessage;

    public RequestMessage? GetRequesetMessage() => m_requestMessage;

    public void SetMessageType(RequestMessage request)
    {
        m_requestMessage = request;
        (string title, string yes, bool key) = request.message switch
        {
            nameof(FacebookManager.SendType.FB_ASK_LIFE) => ("MENU_MS_NEED_STAMINA", "MENU_SEND_TEXT", true),
            nameof(FacebookManager.SendType.FB_ASK_COINS) => ("MENU_MS_NEED_COINS", "MENU_SEND_TEXT", false),
            nameof(FacebookManager.SendType.FB_SEND_LIFE) => ("MENU_MS_GAVE_STAMINA", "MENU_ACCPET_TEXT", true),
            _ => ("MENU_MS_GAVE_COINS", "MENU_ACCPET_TEXT", false),
        };
        ShowTitle(title, request.fromName);
        m_messageText.Text = request.data;
        m_yesText.Text = theLocalizer.GetText(yes);
        m_noText.Text = theLocalizer.GetText("MENU_DECLINE_TEXT");
        m_icon.Sprite = key ? m_key : m_coin;
    }

    /// <summary>A long name ends early: what its owner wants stands behind it, and beside that is a button.</summary>
    private void ShowTitle(string textId, string name)
    {
        float room = m_titleText.Object.Get<Area>()!.Size.X;
        m_titleText.Text = theLocalizer.Format(textId, name);
        for (int length = name.Length - 1; length > 0 && m_titleText.Measured.X > room; length--)
            m_titleText.Text = theLocalizer.Format(textId, $"{name.AsSpan(0, length).TrimEnd()}...");
    }
}
