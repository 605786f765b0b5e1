namespace Halvanes;

/// <summary>Pools that are found by their template's name. Those of rare things make themselves when they are needed.</summary>
public sealed class CategoryPool : PreSet
{
    public Template[] m_prefabs = [];
    public int m_count = 5;    // copies of each at the start
    public int m_step = 5;     // by which a pool grows

    private readonly Dictionary<string, ObjectPool> m_pools = [];

    /// <summary>Null for a name that no pool has.</summary>
    public SceneObject? Get(string category) => Find(category)?.Get();

    public void Return(string category, SceneObject? o) => Find(category)?.Return(o);

    /// <summary>Makes a pool for each template that has none among the children.</summary>
    public override void SetUp(bool editor)
    {
        base.SetUp(editor);
        m_pools.Clear();
        foreach (SceneObject child in Object.Children)
        {
            if (child.Get<ObjectPool>() is { } pool) m_pools[pool.m_prefab.Name] = pool;
        }
        foreach (Template prefab in m_prefabs)
        {
            if (m_pools.ContainsKey(prefab.Name)) continue;
            ObjectPool pool = ObjectPool.CreatePool(prefab, m_count, Object);
            pool.m_step = m_step;
            m_pools.Add(prefab.Name, pool);
        }
    }

    private ObjectPool? Find(string category)
    {
        if (m_pools.TryGetValue(category, out ObjectPool? pool)) return pool;
        if (World.Content.Template(category) is not { } rare)
        {
            World.Report($"{Object.Name} has no pool \"{category}\"");
            return null;
        }
        m_pools.Add(category, pool = ObjectPool.CreatePool(rare, 1, Object));
        return pool;
    }
}
