namespace Halvanes;

/// <summary>A hero to choose: face, name and how far he has come.</summary>
public sealed class UICharacterNode : Component
{
    private static readonly PerWorld<CharacterResources.Character> s_selected = new();

    public CharacterResources.Character m_type;
    public Picture m_icon = null!;
    public SceneObject? m_selectImage;
    public Label m_nameText = null!, m_lvlNameText = null!, m_lvlText = null!;
    public SceneObject? m_comingSoonText;
    public bool m_notAvailable;                // not yet

    /// <summary>The one that all of them show as chosen.</summary>
    public static CharacterResources.Character m_selected { get => s_selected.Value; set => s_selected.Value = value; }

    protected override void OnActivated() => UpdateStatus();

    public void UpdateStatus()
    {
        m_icon.Object.SetActive(true);
        m_lvlNameText.Object.SetActive(!m_notAvailable);
        m_lvlText.Object.SetActive(!m_notAvailable);
        if (!m_notAvailable) m_lvlText.Text = $"{UserStorageHandler.Instance.GetCharacterLevel((int)m_type) + 1:D2}";
        m_nameText.Text = GetName(m_type);
        m_selectImage?.SetActive(m_type == m_selected);
    }

    public void SetSelected()
    {
        m_selected = m_type;
        UpdateStatus();
    }

    public void ShowComingSoon()
    {
        if (m_comingSoonText is not { IsActive: false }) return;
        m_comingSoonText.SetActive(true);
        SoundManager.PlaySoundEvent("event:/ui/ui_slide_in");
    }

    /// <summary>The page does that when it opens or closes.</summary>
    public void HideComingSoon() { }

    public static string GetName(CharacterResources.Character type) => theLocalizer.GetText($"CHARACTER_{type}_NAME");
    public static string GetDesc(CharacterResources.Character type) => theLocalizer.GetText($"CHARACTER_{type}_DESC");
    public static string GetNameID(CharacterResources.Character type) => type.ToString();
}
