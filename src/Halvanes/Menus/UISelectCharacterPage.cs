namespace Halvanes;

/// <summary>Asks a new player for a hero: the boy or the girl.</summary>
public sealed class UISelectCharacterPage : UIPage
{
    public UISelectNode m_boyNode = null!, m_girlNode = null!;

    /// <summary>Wherever a new player comes first: after the story, at home or on the map.</summary>
    /// <returns>False: he has been asked.</returns>
    public static bool AskOnce()
    {
        UserStorageHandler store = UserStorageHandler.Instance;
        if (!store.GetPlayerData().m_choiceCharacter || UIHandler.I?.GetMenu<UISelectCharacterPage>() is null) return false;
        UIHandler.I.GotoMenu(typeof(UISelectCharacterPage));
        store.GetPlayerData().m_choiceCharacter = false;
        store.Save();
        return true;
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        Select(m_boyNode);
    }

    /// <summary>Two heroes, two arrows. Who has hammered on a key to skip the story has not chosen yet.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        if (!m_enabled || !IsRaycasterEnable()) return;
        if (World.Input.WentDown(Key.Left)) Choose(m_boyNode);
        if (World.Input.WentDown(Key.Right)) Choose(m_girlNode);
        if (m_fTransitionFactor >= 1f && (World.Input.Take(Key.Enter) || World.Input.Take(Key.Space))) Confirm();
    }

    /// <summary>There is no way back from here: who skipped the story with Escape has not chosen yet.</summary>
    public override void OnBackButtonDown() => SoundManager.Click();

    public override void OnButtonClicked(Button button)
    {
        if (IsButtonClicked(button, "SelectButton")) Confirm();
        else if (button.Object.Get<UISelectNode>() is { } node) Choose(node);
    }

    private void Choose(UISelectNode node)
    {
        Select(node);
        SoundManager.PlaySoundEvent("event:/ui/SelectCharacter");
    }

    private void Select(UISelectNode node)
    {
        m_boyNode.SetSelected(node == m_boyNode);
        m_girlNode.SetSelected(node == m_girlNode);
        UserStorageHandler.Instance.GetPlayerData().m_currCharacter = node.m_index;
    }

    private void Confirm()
    {
        UIHandler.I?.PopMenu();
        int chosen = UserStorageHandler.Instance.GetPlayerData().m_currCharacter;
        UserStorageHandler.Instance.Save();    // the choice must outlive a quick end
        HAnalytics.LogEvent("CHOICE_CHARACTER", HAnalytics.GetParameter("TYPE", chosen == 0 ? "Male" : "Female"));
        SoundManager.PlaySoundEvent("event:/ui/UiUserCharacter");
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/SelectCharacterDone");
    }
}
