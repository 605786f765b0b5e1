namespace Halvanes;

/// <summary>One of the two heroes that a new player can choose.</summary>
public sealed class UISelectNode : Component
{
    public int m_index;                          // of CharacterResources.Character
    public SceneObject m_selectedObj = null!;    // the mark
    public BTCUISkel m_hero = null!;
    public float m_scale = 1f, m_selectedScale = 1f;

    private bool m_selected;

    /// <summary>The chosen one steps forward and boxes, the other one waits.</summary>
    public void SetSelected(bool b)
    {
        if (m_selected == b && m_selectedObj.IsOn == b && Object.IsActive) return;
        m_selected = b;
        m_selectedObj.SetActive(b);
    }
}
