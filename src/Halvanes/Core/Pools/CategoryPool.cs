namespace Halvanes;

/// <summary>Pools that are found by their template's name.</summary>
public sealed class CategoryPool : Component
{
    private readonly Dictionary<string, ObjectPool> m_pools = [];

    /// <summary>Null for a name that no pool has.</summary>
    public SceneObject? Get(string category) => Find(category)?.Get();

    public void Return(string category, SceneObject? o) => Find(category)?.Return(o);

    private ObjectPool? Find(string category)
    {
        if (m_pools.TryGetValue(category, out ObjectPool? pool)) return pool;
        World.Report($"{Object.Name} has no pool \"{category}\"");
        return null;
    }
}
