namespace Halvanes;

/// <summary>A level's small effects, by their template's name.</summary>
public sealed class PoolManager : Component
{
    private static readonly PerWorld<PoolManager?> s_instance = new();

    public Template[] m_prefabs = [];
    public int m_total = 5;    // copies of each at the start

    private readonly Dictionary<string, ObjectPool> m_ListPools = [];

    /// <summary>Null where a scene has none.</summary>
    public static PoolManager? Instance { get => s_instance.Value; private set => s_instance.Value = value; }

    /// <summary>Null for an unknown name.</summary>
    public SceneObject? GetFreeObject(string name)
    {
        if (m_ListPools.TryGetValue(name, out ObjectPool? pool)) return pool.Get();
        World.Report($"{Object.Name} has no effect \"{name}\"");
        return null;
    }

    /// <summary>The effect begins anew.</summary>
    public SceneObject? GetFreeObject(string name, Vector3 pos, bool isActive)
    {
        if (GetFreeObject(name) is not { } free) return null;
        free.Position = pos;
        free.SetActive(isActive);
        if (free.Get<Particles>() is { } particles)
        {
            particles.Clear();
            particles.Play();
        }
        return free;
    }

    protected override void OnCreated()
    {
        Instance = this;
        foreach (Template prefab in m_prefabs)
        {
            if (m_ListPools.ContainsKey(prefab.Name)) continue;
            ObjectPool pool = ObjectPool.CreatePool(prefab, m_total, Object);
            pool.m_step = 1;
            m_ListPools.Add(prefab.Name, pool);
        }
    }
}
