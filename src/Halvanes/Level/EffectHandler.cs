namespace Halvanes;

/// <summary>The level's own effects, pooled.</summary>
public class EffectHandler : Component
{
    public void DamageEffect(Vector3 pos) { }
    public void EnemyDeathEffect(Vector3 pos) { }
    public void MissionCountEffect(Vector3 pos) { }
    public EntityEffect? ObjAppearEffect(Vector3 pos, SceneObject? followObj) => null;
    public void GroundingEffect(Vector3 pos, SceneObject? followObj) { }
    public EntityEffect? ShieldEXEffect(Vector3 pos, SceneObject? followObj) => null;
}
