using System.Text.Json.Nodes;

namespace Halvanes;

/// <summary>Whom a letter goes to: everybody else who plays at this computer.</summary>
public sealed class UIFriendsPage : UIPage
{
    public Template m_row = null!;
    public SceneObject m_rows = null!, m_nobody = null!;

    private Action<string[]>? m_done;

    /// <param name="done">Gets the friend's id. None: the player has changed his mind.</param>
    public void Choose(Action<string[]> done)
    {
        m_done = done;
        m_nobody.SetActive(false);
        foreach (SceneObject row in m_rows.Children) World.Destroy(row);
        Enable(true);
        AccountClient.Instance.Ask("GET", "me/friends", null, answer =>
        {
            if (!this.Exists() || m_done != done) return;    // it was for another letter
            if (answer.IsGood) Show(answer);
            else UIInformPage.instance?.ShowText(theLocalizer.GetText("SERVER_UNAVAILABLE_DESC"), true, false);
        });
    }

    public override void OnButtonClicked(Button button)
    {
        base.OnButtonClicked(button);
        if (button.Object.Parent != m_rows) return;
        Enable(false);
        Finish([button.Object.Name]);
    }

    protected override void Close()
    {
        base.Close();
        Finish([]);
    }

    private void Show(Answer answer)
    {
        bool alone = true;
        foreach (JsonNode? friend in answer.List("data"))
        {
            if (Answer.TextOf(friend, "id") is not { Length: > 0 } id) continue;
            SceneObject row = m_row.Create(m_rows);
            row.Name = id;
            alone = false;
            row.GetBelow<Label>()!.Text = Answer.TextOf(friend, "name");
        }
        m_nobody.SetActive(alone);
        UpdateButtonOnClickedListenter(true);
    }

    private void Finish(string[] friends)
    {
        Action<string[]>? done = m_done;
        m_done = null;
        done?.Invoke(friends);
    }
}
