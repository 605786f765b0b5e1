namespace Halvanes;

/// <summary>Asks who plays: a name, a password, and for new ones a picture.</summary>
public sealed class UILoginPage : UIPage
{
    private const string PICTURE = "Picture";

    public TextField m_firstName = null!, m_lastName = null!, m_password = null!;
    public Picture[] m_pictures = [];                  // their tiles
    public Sprite m_tile = null!, m_tileChosen = null!;

    private Action<Answer?>? m_done;
    private int m_picture;
    private bool m_isAsking;

    /// <param name="done">Gets the service's answer. Null: the player has changed his mind.</param>
    public void Ask(Action<Answer?> done)
    {
        (m_done, m_isAsking) = (done, false);
        Enable(true);
        m_password.Text = "";
        World.Input.Selected = m_firstName.Object;
        Choose(Math.Clamp(UserStorageHandler.Instance.GetPlayerData().m_currCharacter, 0, m_pictures.Length - 1));
    }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        string name = button.Object.Name;
        if (name == "LoginButton") LogIn(isNew: false);
        else if (name == "NewButton") LogIn(isNew: true);
        else if (name.StartsWith(PICTURE, StringComparison.Ordinal)) Choose(name[^1] - '0');
    }

    protected override void Close()
    {
        base.Close();
        m_password.Text = "";
        Finish(null);
    }

    private void Choose(int picture)
    {
        m_picture = picture;
        for (int i = 0; i < m_pictures.Length; i++) m_pictures[i].Sprite = i == picture ? m_tileChosen : m_tile;
    }

    private void LogIn(bool isNew)
    {
        if (m_isAsking || m_firstName.Text.Trim().Length == 0 || m_lastName.Text.Trim().Length == 0 || m_password.Text.Length == 0) return;
        m_isAsking = true;
        AccountClient.Instance.LogIn(m_firstName.Text, m_lastName.Text, m_password.Text, isNew ? m_picture : null, answer =>
        {
            m_isAsking = false;
            if (!this.Exists()) return;
            if (AccountClient.Instance.Token == null)
            {
                UIInformPage.instance?.ShowText(theLocalizer.GetText(Reason(answer)), true, false);
                return;
            }
            m_password.Text = "";
            Enable(false);
            Finish(answer);
        });
    }

    private static string Reason(Answer answer) => answer.Error switch
    {
        "ACCOUNT_EXISTS" => "ACCOUNT_TAKEN",
        "WAIT" => "ACCOUNT_WAIT",
        Answer.NETWORK_ERROR => "SERVER_UNAVAILABLE_DESC",
        _ => "MENU_LOGIN_FAILED",
    };

    private void Finish(Answer? answer)
    {
        Action<Answer?>? done = m_done;
        m_done = null;
        done?.Invoke(answer);
    }
}
