namespace Halvanes;

/// <summary>Shows the keys in hand: as a number, or as a row of keys of which those are lit.</summary>
public sealed class UIStaminaText : Component
{
    public Label? m_text;
    public bool m_isSingle;                             // a number
    public Picture[] m_listStamina = [];                // the row: as many as one can hold
    public Sprite? m_missing;                           // in place of a key that was used
    public Button? m_btnGetStamina;

    private uint? m_keys;

    protected override void OnCreated()
    {
        m_text ??= Object.Get<Label>();
        if (m_btnGetStamina is not null) m_btnGetStamina.Clicked += _ => GetStamina();
    }

    protected override void OnActivated() => Refresh();
    protected override void OnFrame() => Refresh();

    /// <summary>The way to new keys opens when none is left.</summary>
    public static void GetStamina()
    {
        if (UserStorageHandler.Instance.HaveEnoughKeys(1) || MapHandler.I is not { } map) return;
        map.m_mapOverlayUI.Enable(false);
        UIHandler.I?.GotoMenu(map.m_staminaUI, false);
    }

    private void Refresh()
    {
        uint keys = UserStorageHandler.Instance.GetKeyData().m_uKeys;
        if (keys == m_keys) return;
        m_keys = keys;
        if (m_isSingle && m_text is not null) m_text.Text = $"{keys}";
        if (m_btnGetStamina is not null) m_btnGetStamina.Interactable = keys == 0;
        for (int i = 0; i < m_listStamina.Length; i++) m_listStamina[i].Instead = i < keys ? null : m_missing;
    }
}
