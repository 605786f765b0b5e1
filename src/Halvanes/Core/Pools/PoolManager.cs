namespace Halvanes;

/// <summary>A level's small effects, by their template's name.</summary>
public sealed class PoolManager : Component
{
    public TypePool[] typesOfPool = [];

    private readonly Dictionary<string, List<SceneObject>> m_ListPools = [];

    /// <summary>Null where a scene has none.</summary>
    public static PoolManager? Instance { get => Only<PoolManager>.One; private set => Only<PoolManager>.One = value; }

    /// <summary>One that is switched off, or a new one. Null for an unknown name.</summary>
    public SceneObject? GetFreeObject(string name)
    {
        if (!m_ListPools.TryGetValue(name, out List<SceneObject>? list))
        {
            World.Report($"{Object.Name} has no effect \"{name}\"");
            return null;
        }
        foreach (SceneObject copy in list)
        {
            if (copy.Exists() && !copy.IsOn) return copy;
        }
        Spawn(name, 1);
        return list[^1];
    }

    /// <summary>Its particles begin anew.</summary>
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

    /// <summary>Adds copies in every group that has the effect.</summary>
    public void Spawn(string keyName, int count)
    {
        foreach (TypePool group in typesOfPool)
        {
            foreach (PrefabParticles effect in group.ListObject)
            {
                if (effect.Prefab.Name == keyName) Fill(m_ListPools[keyName], effect.Prefab, count);
            }
        }
    }

    public int GetCount(string keyName) => m_ListPools[keyName].Count;

    /// <summary>All are free again.</summary>
    public void ResetAll()
    {
        foreach (List<SceneObject> list in m_ListPools.Values)
        {
            foreach (SceneObject copy in list) copy.SetActive(false);
        }
    }

    protected override void OnCreated()
    {
        Instance = this;
        foreach (TypePool group in typesOfPool)
        {
            foreach (PrefabParticles effect in group.ListObject)
            {
                List<SceneObject> list = [];
                if (m_ListPools.TryAdd(effect.Prefab.Name, list)) Fill(list, effect.Prefab, effect.Total);
            }
        }
    }

    private void Fill(List<SceneObject> list, Template prefab, int count)
    {
        for (int i = 0; i < count; i++) list.Add(prefab.Create(Object, active: false));
    }
}
