namespace Halvanes;

/// <summary>One of the two heroes that a new player can choose.</summary>
public sealed class UISelectNode : Component
{
    private const float FORWARD = 1.12f;         // times his size, when he is chosen
    private const float STEP_TIME = 8f / 60f;    // seconds

    public int m_index;                          // of CharacterResources.Character
    public SceneObject m_selectedObj = null!;    // the mark
    public BTCUISkel m_hero = null!;

    private bool m_selected;
    private Vector2 m_size;

    protected override void OnCreated()
    {
        m_size = m_hero.Object.LocalScale;
        m_selectedObj.SetActive(m_selected);
    }

    /// <summary>The chosen one steps forward and boxes a little, the other one taps a foot.</summary>
    public void SetSelected(bool b)
    {
        m_selected = b;
        m_selectedObj.SetActive(b);
        if (m_size == Vector2.Zero) return;    // nobody has seen him yet
        World.Tweens.Scale(m_hero.Object, b ? m_size * FORWARD : m_size, STEP_TIME);
        m_hero.SetAnim(b ? "IdleLoop3" : "IdleLoop4", false);
    }
}
