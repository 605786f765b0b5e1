using Facebook;

namespace Halvanes;

/// <summary>A letter to a friend: a wish or a gift is in it already, a few words can be added.</summary>
public sealed class UIFBTypeMessagePage : UIPage
{
    public TextField m_inputText = null!;

    private string m_userID = "";    // whom it goes to. Empty: that is chosen later
    private FacebookManager.SendType m_sendType = FacebookManager.SendType.INVALID;

    public static UIFBTypeMessagePage? I { get => Only<UIFBTypeMessagePage>.One; private set => Only<UIFBTypeMessagePage>.One = value; }

    protected override void OnCreated()
    {
        I = this;
        base.OnCreated();
    }

    public void AskLife() => Write(FacebookManager.SendType.FB_ASK_LIFE, "");
    public void AskFriends(FacebookManager.SendType askType) => Write(askType, "");
    public void SendFriends(FacebookManager.SendType sType, string userID) => Write(sType, userID);
    public void SendLife(string userID) => Write(FacebookManager.SendType.FB_SEND_LIFE, userID);

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        if (!IsButtonClicked(button, "OKButton")) return;
        (FacebookManager.SendType type, string to, string words) = (m_sendType, m_userID, m_inputText.Text);
        (m_sendType, m_userID) = (FacebookManager.SendType.INVALID, "");
        Enable(false);
        FacebookManager post = FacebookManager.Instance;
        switch (type)
        {
            case FacebookManager.SendType.FB_ASK_LIFE: post.AskLife(words); break;
            case FacebookManager.SendType.FB_SEND_LIFE: post.SendLife(to, words); break;
            case FacebookManager.SendType.FB_ASK_COINS: post.AskCoins(words); break;
            case FacebookManager.SendType.FB_SEND_COINS: post.SendCoins(to, words); break;
        }
    }

    private void Write(FacebookManager.SendType type, string to)
    {
        Enable(true);
        m_inputText.Text = "";
        World.Input.Selected = m_inputText.Object;    // he can type at once
        (m_sendType, m_userID) = (type, to);
    }
}
