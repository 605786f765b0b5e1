namespace Halvanes;

/// <summary>The level's own effects, pooled. A place counts from whom the effect follows, if there is somebody.</summary>
public class EffectHandler : Component
{
    private const string LANDING = "event:/gameplay/player/hit_ground";
    private const float LANDING_VOLUME = 0.5f;

    public ObjectPool m_groundingEPool = null!, m_damageEPool = null!, m_shieldEXEPool = null!;
    public ObjectPool m_objAppearPool = null!, m_enemyDeathPool = null!, m_missionCountPool = null!;

    public void GroundingEffect(Vector3 pos, SceneObject? followObj)
    {
        if (SoundManager.ON && SoundManager.MaySoundAgain(LANDING)) World.Sounds.PlayOnce(LANDING, LANDING_VOLUME, pos);
        Play(m_groundingEPool, pos, followObj);
    }

    public void DamageEffect(Vector3 pos, SceneObject? followObj = null) => Play(m_damageEPool, pos, followObj);

    public EntityEffect? ShieldEXEffect(Vector3 pos, SceneObject? followObj)
    {
        SoundManager.PlaySoundEvent("event:/gameplay/Enemy/DamageBlock");
        return Play(m_shieldEXEPool, pos, followObj);
    }

    /// <param name="half">Units from its middle to its edge.</param>
    public EntityEffect? ObjAppearEffect(Vector3 pos, SceneObject? followObj, float half = 0.5f)
    {
        EntityEffect? effect = Play(m_objAppearPool, pos, followObj);
        if (effect is not null) effect.Object.LocalScale = new Vector2(half);
        return effect;
    }

    public EntityEffect? MissionCountEffect(Vector3 pos, SceneObject? followObj = null)
    {
        EntityEffect? effect = Play(m_missionCountPool, pos, followObj);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/EffectMissionGetUnit");
        return effect;
    }

    public EntityEffect? EnemyDeathEffect(Vector3 pos, SceneObject? followObj = null) => Play(m_enemyDeathPool, pos, followObj);

    private static EntityEffect? Play(ObjectPool pool, Vector3 pos, SceneObject? followObj)
    {
        EntityEffect? effect = pool.Get().Get<EntityEffect>();
        effect?.Restart(pos, followObj);
        return effect;
    }
}
