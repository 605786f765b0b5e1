namespace Halvanes;

/// <summary>All bullets and blasts of a level, whoever lets them loose. Each pool below it is called by its template.</summary>
public class ShootHandler : PreSet
{
    private const string SKILL_BLAST = "PlayerSkillEx";    // grows with the hero's own skill

    public readonly List<Bullet> m_activedList = [], m_boxBulletList = [];    // thrown boxes stay in theirs when they have landed
    public readonly List<DamageExplosion> m_activedDMExList = [];

    private readonly Dictionary<string, ObjectPool> m_pools = [], m_dmEXpools = [];
    private readonly Dictionary<string, string> m_blastNames = [];            // by the bullet's

    public override void SetUp(bool editor)
    {
        if (editor) return;
        base.SetUp(editor);
        m_pools.Clear();
        m_dmEXpools.Clear();
        m_activedList.Clear();
        m_boxBulletList.Clear();
        m_activedDMExList.Clear();
        CollectPools(Object, m_pools, m_dmEXpools);
    }

    public Bullet? Shot(Vector3 pos, Entity.FaceDir faceDir, GunDesc desc, bool power)
    {
        if (Take<Bullet>(m_pools, desc.m_bulletName) is not { } bullet) return null;
        bullet.Shot(pos, faceDir, desc, power);
        return Enter(bullet);
    }

    public Bullet? Shot(Vector3 pos, Vector2 faceDir, GunDesc desc, bool power)
    {
        if (Take<Bullet>(m_pools, desc.m_bulletName) is not { } bullet) return null;
        bullet.Shot(pos, faceDir, desc, power);
        return Enter(bullet);
    }

    public DamageExplosion? ExplosionAt(Vector3 pos, string exName)
    {
        if (Take<DamageExplosion>(m_dmEXpools, exName) is not { } blast) return null;
        blast.ExplosionAt(pos);
        if (!m_activedDMExList.Contains(blast)) m_activedDMExList.Add(blast);
        if (exName == SKILL_BLAST && GameCfg.I is { } cfg)
        {
            const int SKILL = (int)ComboEnum.COMBO_JUMP_SKILL;
            blast.m_damage = (int)cfg.ComboSettings[SKILL].GetComboValue(UserStorageHandler.Instance.GetComboLevel(SKILL), 0);
        }
        Level.I?.UpdateHud(false);
        return blast;
    }

    /// <summary>The blast in which a gun's shot ends.</summary>
    public DamageExplosion? ExplosionOf(GunDesc gun, Vector3 pos)
    {
        if (!m_blastNames.TryGetValue(gun.m_bulletName, out string? name)) m_blastNames[gun.m_bulletName] = name = gun.m_bulletName + "Ex";
        return ExplosionAt(pos, name);
    }

    /// <summary>Sorts the pools below an object by what their templates are.</summary>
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

    private Bullet Enter(Bullet bullet)
    {
        if (!m_activedList.Contains(bullet)) m_activedList.Add(bullet);
        if (bullet.IsBoxBullet() && !m_boxBulletList.Contains(bullet)) m_boxBulletList.Add(bullet);
        Level.I?.UpdateHud(false);
        return bullet;
    }
}
