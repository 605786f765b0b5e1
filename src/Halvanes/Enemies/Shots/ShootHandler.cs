namespace Halvanes;

/// <summary>All bullets and blasts of a level, whoever lets them loose. Pools make themselves when something is first let loose.</summary>
public class ShootHandler : PreSet
{
    private const string SKILL_BLAST = "PlayerSkillEx";    // grows with the hero's own skill

    public readonly List<Bullet> m_activedList = [], m_boxBulletList = [];    // thrown boxes stay in theirs when they have landed
    public readonly List<DamageExplosion> m_activedDMExList = [];

    private readonly Dictionary<string, ObjectPool> m_pools = [];             // by their templates
    private readonly Dictionary<string, string> m_blastNames = [];            // by the bullet's

    public override void SetUp(bool editor)
    {
        if (editor) return;
        base.SetUp(editor);
        m_pools.Clear();
        m_activedList.Clear();
        m_boxBulletList.Clear();
        m_activedDMExList.Clear();
    }

    public Bullet? Shot(Vector3 pos, Entity.FaceDir faceDir, GunDesc desc, bool power)
    {
        if (Take<Bullet>(m_pools, desc.m_bulletName, Object) is not { } bullet) return null;
        bullet.Shot(pos, faceDir, desc, power);
        return Enter(bullet);
    }

    public Bullet? Shot(Vector3 pos, Vector2 faceDir, GunDesc desc, bool power)
    {
        if (Take<Bullet>(m_pools, desc.m_bulletName, Object) is not { } bullet) return null;
        bullet.Shot(pos, faceDir, desc, power);
        return Enter(bullet);
    }

    public DamageExplosion? ExplosionAt(Vector3 pos, string exName)
    {
        if (Take<DamageExplosion>(m_pools, exName, Object) is not { } blast) return null;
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

    /// <summary>The fight is won: nothing that still flies or runs may hurt him.</summary>
    public void DropShotsAtHero()
    {
        for (int i = m_activedList.Count - 1; i >= 0; i--)
        {
            Bullet bullet = m_activedList[i];
            if (bullet.GetGunDesc().m_player) continue;
            bullet.Deactive(true);
            m_activedList.RemoveAt(i);
            m_boxBulletList.Remove(bullet);
        }
        for (int i = m_activedDMExList.Count - 1; i >= 0; i--)
        {
            if (m_activedDMExList[i].IsPlayerEx()) continue;
            m_activedDMExList[i].ResetMe();
            m_activedDMExList.RemoveAt(i);
        }
    }

    /// <summary>The blast in which a gun's shot ends.</summary>
    public DamageExplosion? ExplosionOf(GunDesc gun, Vector3 pos)
    {
        if (!m_blastNames.TryGetValue(gun.m_bulletName, out string? name)) m_blastNames[gun.m_bulletName] = name = gun.m_bulletName + "Ex";
        return ExplosionAt(pos, name);
    }

    /// <summary>A free copy. The first call makes the pool. An unknown name is told once, and the caller goes on without.</summary>
    public static T? Take<T>(Dictionary<string, ObjectPool> pools, string name, SceneObject below) where T : class
    {
        if (!pools.TryGetValue(name, out ObjectPool? pool))
        {
            if (World.Current.Content.Template(name) is not { } template)
            {
                World.Current.Report($"There is no shot or blast \"{name}\".");
                return null;
            }
            pools[name] = pool = ObjectPool.CreatePool(template, 1, below);
            pool.m_step = 1;
        }
        return pool.Get().Get<T>();
    }

    private Bullet Enter(Bullet bullet)
    {
        if (!bullet.GetGunDesc().m_player && Level.I is { } level) bullet.Object.Clock = level.EnemyClock;
        if (!m_activedList.Contains(bullet)) m_activedList.Add(bullet);
        if (bullet.IsBoxBullet() && !m_boxBulletList.Contains(bullet)) m_boxBulletList.Add(bullet);
        Level.I?.UpdateHud(false);
        return bullet;
    }
}
