namespace Halvanes;

/// <summary>A blast that hurts all in its reach once.</summary>
public class DamageExplosion : Component
{
    private static readonly PerWorld<uint> s_currId = new();

    public uint m_id;
    public int m_damage;
    public WeaponType m_weaponType = WeaponType.Invalid;
    public EnemyType m_enemyType;

    public static uint CURR_ID { get => s_currId.Value; set => s_currId.Value = value; }

    /// <returns>True when it has ended.</returns>
    public virtual bool OnUpdate() => true;
    public virtual void ExplosionAt(Vector3 pos) { }
    public virtual bool IsMatrixBomb() => false;
    public bool IsInExArea(Vector3 pos) => false;
    public float GetDamageRadius() => 0f;
    public bool IsPlayerEx() => false;
    public void SetPlayerOwned(bool b) { }
    public bool IsAttacked(SceneObject target) => false;
    public void AddAttacked(SceneObject target) { }
    public void SetAds(bool ads) { }
    public bool IsHasAds() => false;
    public bool ShouldShowAds() => false;
    public void SetAdsShown() { }
    public void ResetMe() { }
}
