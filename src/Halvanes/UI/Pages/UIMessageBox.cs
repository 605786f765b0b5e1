namespace Halvanes;

/// <summary>Tells or asks something, above all other pages.</summary>
public sealed class UIMessageBox : UIPage
{
    private const float HEADER_EDGES = 88f;    // canvas units beside the title

    /// <summary>What the buttons say, by their codes.</summary>
    private static readonly string[] l_szMBText =
        ["MB_YES", "MB_NO", "MB_OK", "MB_CANCEL", "MB_QUIT", "MB_CONTINUE", "MB_RETRY", "MB_LATER", "MB_RATE", "MB_BUY"];

    public SceneObject m_primaryButton = null!, m_secondaryButton = null!, m_tertiaryButton = null!;
    public SceneObject m_secondaryKey = null!, m_tertiaryKey = null!;    // name the key that presses them
    public Label m_titleText = null!, m_messageText = null!;
    public Picture? m_peek;                  // looks over the edge, to see what the player will say
    public Sprite? m_peekAsleep;             // where there is nothing to decide

    private Label m_secondaryText = null!, m_tertiaryText = null!;
    private UIPage? m_receiver;
    private string m_sReceiverID = "";
    private MB m_primary, m_secondary, m_terriary;
    private Vector2 m_vSecondaryOrgPos, m_vTertiaryOrgPos;

    public static UIMessageBox? instance { get => Only<UIMessageBox>.One; private set => Only<UIMessageBox>.One = value; }

    protected override void OnCreated()
    {
        instance = this;
        m_secondaryText = m_secondaryButton.GetBelow<Label>()!;
        m_tertiaryText = m_tertiaryButton.GetBelow<Label>()!;
        m_vSecondaryOrgPos = m_secondaryButton.Get<Area>()!.At;
        m_vTertiaryOrgPos = m_tertiaryButton.Get<Area>()!.At;
        base.OnCreated();
    }

    /// <param name="primary">What the cross, the dark around and the back key answer.</param>
    /// <param name="receiver">Gets the answer, together with the id.</param>
    public void ShowMessage(string sHeader, string sMessage, MB primary, MB secondary, MB tertirary, UIPage? receiver = null, string sID = "")
    {
        (m_receiver, m_sReceiverID) = (receiver, sID);
        (m_primary, m_secondary, m_terriary) = (primary, secondary, tertirary);
        (m_titleText.Text, m_messageText.Text) = (sHeader, sMessage);
        LayOut();
        GiveEnterTo(m_secondaryButton);
        if (World.Input.Chosen.Exists() && World.Input.Chosen.Object.GetAbove<UIPage>() == this) World.Input.Chosen = null;    // the last answer isn't this one
        Enable(true);
        UpdateSortingOrder();
        SceneObject header = m_titleText.Object.Parent!;
        header.SetActive(sHeader.Length > 0);
        header.Get<Area>()!.Size = new Vector2(m_titleText.Measured.X + HEADER_EDGES, header.Get<Area>()!.Size.Y);
    }

    /// <summary>Something to read, and an OK.</summary>
    public static void Tell(string headerId, string messageId) =>
        instance?.ShowMessage(theLocalizer.GetText(headerId), theLocalizer.GetText(messageId), MB.OK, MB.OK, MB.INVALID);

    /// <summary>Something costs more than there is. Who can go to the shop is asked.</summary>
    public static void TellPrice(int price, UIPage? receiver = null, string sID = "")
    {
        bool asks = receiver is not null && UIShopPage.IsAwake && UIHandler.I?.GetMenu(typeof(UIShopPage)) is not null;
        string text = theLocalizer.Format(asks ? "COINS_LIMIT_DES2" : "COINS_LIMIT_DES", UserStorageHandler.Instance.GetCoins(), price);
        instance?.ShowMessage(theLocalizer.GetText("COINS_LIMIT"), text, asks ? MB.NO : MB.OK, asks ? MB.YES : MB.OK, asks ? MB.NO : MB.INVALID, receiver, sID);
    }

    /// <summary>Yes or no.</summary>
    /// <param name="loses">Yes can't be taken back, so Enter says no.</param>
    public static void Ask(string headerId, string messageId, UIPage receiver, string sID, bool loses = false)
    {
        instance?.ShowMessage(theLocalizer.GetText(headerId), theLocalizer.GetText(messageId), MB.NO, MB.YES, MB.NO, receiver, sID);
        if (loses) instance?.GiveEnterTo(instance.m_tertiaryButton);
    }

    public override void OnButtonClicked(Button button)
    {
        switch (button.Object.Name)
        {
            case "PrimaryButton":
            case "DarkPanel" when m_primaryButton.IsOn:
                Answer(m_primary);
                break;
            case "SecondaryButton":
                Answer(m_secondary);
                break;
            case "TertiaryButton":
                Answer(m_terriary, confirms: false);
                SoundManager.Click();
                break;
        }
    }

    protected override void Close() => Answer(m_primary, confirms: false);

    private void Answer(MB code, bool confirms = true)
    {
        if (m_receiver.Exists()) m_receiver.OnMessageReceiver(code, m_sReceiverID);
        Enable(false);
        if (confirms) SoundManager.PlaySoundEvent("event:/ui/ui_button_confirm");
    }

    /// <summary>One answer stands in the middle, two side by side.</summary>
    private void LayOut()
    {
        if (m_peek is not null) m_peek.Instead = m_secondary == MB.INVALID || m_terriary == MB.INVALID ? m_peekAsleep : null;
        Vector2 middle = (m_vSecondaryOrgPos + m_vTertiaryOrgPos) / 2f;
        m_primaryButton.SetActive(m_primary != MB.INVALID);
        SetButton(m_secondaryButton, m_secondaryText, m_secondary, m_terriary == MB.INVALID ? middle : m_vSecondaryOrgPos);
        SetButton(m_tertiaryButton, m_tertiaryText, m_terriary, m_secondary == MB.INVALID ? middle : m_vTertiaryOrgPos);
    }

    private void GiveEnterTo(SceneObject button)
    {
        Object.Get<Steering>()!.Main = [button.Get<Button>()!];
        m_secondaryKey.SetActive(button == m_secondaryButton);
        m_tertiaryKey.SetActive(button == m_tertiaryButton);
    }

    private static void SetButton(SceneObject button, Label text, MB code, Vector2 place)
    {
        button.SetActive(code != MB.INVALID);
        button.Get<Area>()!.At = place;
        text.Text = code == MB.INVALID ? "" : theLocalizer.GetText(l_szMBText[(int)code]);
    }
}
