namespace Halvanes;

/// <summary>Copies of a template, made before they are needed. Who is done with one switches it off.</summary>
public sealed class ObjectPool : Component
{
    private const int STEP = 5;

    public Template m_prefab = null!;
    public int m_count;                 // copies that it keeps
    public int m_step = STEP;           // by which it grows
    public bool m_autoReturn = true;    // a copy is free whenever it is switched off; else it is taken out and given back
    public bool m_visual;               // when all are busy, the first is handed out again

    private readonly List<SceneObject> m_list = [];

    public static ObjectPool CreatePool(Template template, int count, SceneObject? par)
    {
        ObjectPool pool = World.Current.Create($"{template.Name}Pool", par).Add<ObjectPool>();
        pool.SetUpPool(template, count);
        return pool;
    }

    /// <summary>Switched off: the caller places it, then switches it on.</summary>
    public SceneObject Get()
    {
        if (!m_autoReturn)
        {
            if (m_list.Count == 0) CreateMore(Math.Max(1, m_step), true);
            SceneObject taken = m_list[0];
            m_list.RemoveAt(0);
            return taken;
        }
        foreach (SceneObject copy in m_list)
        {
            if (copy.Exists() && !copy.IsOn) return copy;
        }
        if (m_visual && m_list.Count > 0) return m_list[0];
        int free = m_list.Count;
        CreateMore(Math.Max(1, m_step), true);
        return m_list[free];
    }

    /// <summary>For pools whose copies are taken out.</summary>
    public void Return(SceneObject? obj)
    {
        if (!obj.Exists() || m_autoReturn) return;
        if (m_list.Count < m_count) Add(obj);
        else World.Destroy(obj);
    }

    public void ResetPool(int count)
    {
        m_count = count;
        while (m_list.Count > m_count)
        {
            World.Destroy(m_list[0]);
            m_list.RemoveAt(0);
        }
        CreateMore(m_count - m_list.Count, false);
    }

    /// <param name="bAdd">The pool keeps so many more from now on.</param>
    public void CreateMore(int count, bool bAdd)
    {
        if (count <= 0) return;
        if (bAdd) m_count += count;
        for (int i = 0; i < count; i++) m_list.Add(m_prefab.Create(Object, active: false));
    }

    public void SetUpPool(Template prefab, int count)
    {
        m_prefab = prefab;
        m_count = count;
        CreateMore(count, false);
    }

    protected override void OnCreated()
    {
        m_list.Clear();
        m_list.AddRange(Object.Children);
        if (m_list.Count < m_count) CreateMore(m_count - m_list.Count, false);
    }

    private void Add(SceneObject copy)
    {
        copy.SetParent(Object);
        copy.SetActive(false);
        m_list.Add(copy);
    }
}
