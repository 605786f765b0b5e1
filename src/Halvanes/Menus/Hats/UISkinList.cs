namespace Halvanes;

/// <summary>All hats. One of them is chosen.</summary>
public sealed class UISkinList : Component
{
    public UISkinNode[] m_list = [];    // by hat

    private UISkinNode? m_selected;

    public UISkinNode? GetSkillSelected() => m_selected;
    public bool IsEmpty() => m_list.Length == 0;

    /// <returns>False when that changes nothing.</returns>
    public bool SetSelected(UISkinNode s)
    {
        if (s == m_selected || !m_list.AsSpan().Contains(s)) return false;
        m_selected?.SetSelected(false);
        m_selected = s;
        s.SetSelected(true);
        return true;
    }
}
