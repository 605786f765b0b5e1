namespace Halvanes;

/// <summary>The hero's own effects, and his shots and blasts where no level keeps them.</summary>
public class PlayerEffectHandler : PreSet
{
    public EntityEffect? m_eatPickupEffect, m_eatCoinEffect, m_shieldSkillEffect, m_freezeTimeSkillEffect, m_damageEffect;
    public EntityEffect? m_dustEffect;         // behind his heels
    public EntityEffect? m_chargeEffect, m_outburstEffect, m_takeoverEffect, m_tossUpEffect;    // of the power skill and its three forms

    public readonly List<Bullet> m_activedList = [];
    public readonly List<DamageExplosion> m_activedDMExList = [];

    private readonly Dictionary<string, ObjectPool> m_pools = [];

    public override void SetUp(bool editor)
    {
        if (editor) return;
        base.SetUp(editor);
        m_pools.Clear();
        m_activedList.Clear();
        m_activedDMExList.Clear();
    }

    public void PlaySkillEffect(PlayerManager.Skill s, Vector3 pos, SceneObject? followObj) => GetSkillEffect(s)?.Restart(pos, followObj);
    public void StopSkillEffect(PlayerManager.Skill s) => GetSkillEffect(s)?.Stop(false);

    public EntityEffect? GetSkillEffect(PlayerManager.Skill s) => s switch
    {
        PlayerManager.Skill.StopTimer => m_freezeTimeSkillEffect,
        PlayerManager.Skill.Shield => m_shieldSkillEffect,
        _ => null,
    };

    public void PlayEatPickupEffect(Pickup.TYPE type, Vector3 pos) => GetEatPickupEffect(type)?.Restart(pos);

    public EntityEffect? GetEatPickupEffect(Pickup.TYPE type) =>
        type is >= Pickup.TYPE.Coin and <= Pickup.TYPE.CoinBag ? m_eatCoinEffect : m_eatPickupEffect;

    public void DamageEffect(Vector3 pos, SceneObject? followObj) => m_damageEffect?.Restart(pos, followObj);

    /// <summary>The blow of a power skill begins.</summary>
    /// <param name="pos">Where it strikes.</param>
    public void PowerEffect(PlayerSkel.State state, Vector3 pos, SceneObject followObj)
    {
        if (state == PlayerSkel.State.Skill) m_outburstEffect?.Restart(pos);
        else if (state == PlayerSkel.State.Skill2) m_takeoverEffect?.Restart(default, followObj);
        else if (state == PlayerSkel.State.Skill3) m_tossUpEffect?.Restart(followObj.Position);
    }

    /// <summary>What shows only while he does something.</summary>
    public void OnStateChanged(PlayerSkel.State state, SceneObject followObj)
    {
        if (PlayerSkel.Has(state, PlayerSkel.Trait.Charge)) m_chargeEffect?.Play(default, followObj);
        else m_chargeEffect?.Stop(false);
        if (state != PlayerSkel.State.Skill2) m_takeoverEffect?.Stop(false);
        if (PlayerSkel.Has(state, PlayerSkel.Trait.Dust)) DustEffect();
    }

    /// <summary>He starts, turns or dashes.</summary>
    public void DustEffect() => m_dustEffect?.Restart(Object.Position);

    public Bullet? Shot(Vector3 pos, Entity.FaceDir faceDir, GunDesc desc)
    {
        if (ShootHandler.Take<Bullet>(m_pools, desc.m_bulletName, Object.Parent ?? Object) is not { } bullet) return null;
        bullet.Shot(pos, faceDir, desc, false);
        if (!m_activedList.Contains(bullet)) m_activedList.Add(bullet);
        Level.I?.UpdateHud(false);
        return bullet;
    }

    public DamageExplosion? ExplosionAt(Vector3 pos, string exName)
    {
        if (ShootHandler.Take<DamageExplosion>(m_pools, exName, Object.Parent ?? Object) is not { } blast) return null;
        blast.ExplosionAt(pos);
        if (!m_activedDMExList.Contains(blast)) m_activedDMExList.Add(blast);
        Level.I?.UpdateHud(false);
        return blast;
    }
}
