namespace Halvanes;

/// <summary>All that a tab offers. One of them is chosen.</summary>
public sealed class UISkillList : Component
{
    public SceneObject m_holder = null!;       // its children are the nodes

    private readonly List<UISkillNode> m_nodes = [];
    private UISkillNode? m_skillSelected;

    /// <summary>In order.</summary>
    public List<UISkillNode> m_list
    {
        get
        {
            if (m_nodes.Count == 0) FindNodes();    // a page may ask before this has woken
            return m_nodes;
        }
    }

    protected override void OnCreated()
    {
        if (m_nodes.Count == 0) FindNodes();
    }

    public void AddNode(UISkillNode? node)
    {
        if (node is not null) m_nodes.Add(node);
    }

    public UISkillNode? GetSkillSelected() => m_skillSelected;
    public bool IsEmpty() => m_nodes.Count == 0;

    /// <returns>False when that changes nothing.</returns>
    public bool SetSelected(UISkillNode s)
    {
        if (s == m_skillSelected || !m_list.Contains(s)) return false;
        Choose(s);
        s.UpdateLevelSelected();
        return true;
    }

    /// <summary>Shows the nodes that were added, in place of all that were there.</summary>
    public void SetUpList()
    {
        if (m_nodes.Count == 0) return;
        RemoveChildren();
        foreach (UISkillNode node in m_nodes) node.Object.SetParent(m_holder, stay: false);
        Choose(m_nodes[0]);
    }

    public void ClearList()
    {
        RemoveChildren();
        m_nodes.Clear();
        m_skillSelected = null;
    }

    private void FindNodes()
    {
        foreach (SceneObject child in m_holder.Children) AddNode(child.Get<UISkillNode>());
        foreach (UISkillNode node in m_nodes) node.SetSelected(false);
        if (m_nodes.Count > 0) Choose(m_nodes[0]);
    }

    private void Choose(UISkillNode node)
    {
        m_skillSelected?.SetSelected(false);
        m_skillSelected = node;
        node.SetSelected(true);
    }

    private void RemoveChildren()
    {
        for (int i = m_holder.Children.Count - 1; i >= 0; i--)
        {
            SceneObject child = m_holder.Children[i];
            child.SetParent(null);
            World.Destroy(child);
        }
    }
}
