using System.Globalization;

namespace Halvanes;

/// <summary>A level on the map. It shows once it is open.</summary>
public sealed class LevelLocation : Component
{
    public readonly LevelInfo m_info = new(0, 0, 0);
    public Label m_text = null!;
    public string m_descText = "";         // its description's text id, without "_DESC"

    private bool m_unlock;

    public Button m_button => Object.Get<Button>()!;

    /// <summary>As players call it: "1-3".</summary>
    public string Level
    {
        get => $"{m_info.m_mapID + 1}-{m_info.m_levelID + 1}";
        set
        {
            int dash = value.IndexOf('-', StringComparison.Ordinal);
            m_info.m_mapID = int.Parse(value.AsSpan(0, dash), CultureInfo.InvariantCulture) - 1;
            m_info.m_levelID = int.Parse(value.AsSpan(dash + 1), CultureInfo.InvariantCulture) - 1;
            m_descText = $"LOC_{m_info.m_mapID + 1}_{m_info.m_levelID + 1}";
        }
    }

    protected override void OnCreated() => m_text.Text = Level;

    public void SetUnlock(bool b)
    {
        m_button.Interactable = m_unlock = b;
        Object.SetActive(b);
    }

    /// <summary>A closed one never is.</summary>
    public void SetInteractable(bool b) => m_button.Interactable = m_unlock && b;

    public bool IsUnlock() => m_unlock;
    public string GetDescText() => m_descText;

    /// <summary>Holds all that stands on its map.</summary>
    public SceneObject GetParentObject() => Object.Parent!;
}
