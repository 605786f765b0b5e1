namespace Halvanes;

/// <summary>All bullets and blasts of a level.</summary>
public class ShootHandler : PreSet
{
    public List<Bullet> m_activedList = [], m_boxBulletList = [];
    public List<DamageExplosion> m_activedDMExList = [];

    public Bullet? Shot(Vector3 pos, Entity.FaceDir faceDir, GunDesc desc, bool power) => null;
    public Bullet? Shot(Vector3 pos, Vector2 dir, GunDesc desc, bool power) => null;
    public DamageExplosion? ExplosionAt(Vector3 pos, string exName) => null;

    /// <summary>The blast in which a gun's shot ends.</summary>
    public DamageExplosion? ExplosionOf(GunDesc gun, Vector3 pos) => null;

    /// <summary>Sorts the pools below an object by what their templates are. A template's name is its pool's.</summary>
    public static void CollectPools(SceneObject parent, Dictionary<string, ObjectPool> bullets, Dictionary<string, ObjectPool> explosions)
    {
        foreach (SceneObject child in parent.Children)
        {
            if (child.Get<ObjectPool>() is not { } pool) continue;
            bool explodes = pool.Get().Get<DamageExplosion>() is not null;
            (explodes ? explosions : bullets)[pool.m_prefab.Name] = pool;
        }
    }

    /// <summary>A free copy. An unknown name is told once, and the caller goes on without.</summary>
    public static T? Take<T>(Dictionary<string, ObjectPool> pools, string name) where T : class
    {
        if (pools.TryGetValue(name, out ObjectPool? pool)) return pool.Get().Get<T>();
        World.Current.Report($"There is no pool \"{name}\".");
        return null;
    }
}
