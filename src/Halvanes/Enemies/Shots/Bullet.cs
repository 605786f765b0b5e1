namespace Halvanes;

/// <summary>A shot in flight.</summary>
public class Bullet : Component
{
    public BoxHelper m_boxHelper = new();
    public WeaponType m_weaponType = WeaponType.Invalid;
    public EnemyType m_enemyType;
    public bool m_doneCheckCollide;

    /// <returns>True when it has ended.</returns>
    public virtual bool OnUpdate() => true;
    public virtual void Shot(Vector3 pos, Entity.FaceDir faceDir, GunDesc desc, bool power) { }
    public virtual void Shot(Vector3 pos, Vector2 dir, GunDesc desc, bool power) { }
    public virtual bool IsBoxBullet() => false;
    public void Deactive(bool noEndEffect) { }
    public GunDesc GetGunDesc() => null!;
    public int GetLvl() => 0;
    public void SetLvl(int lvl) { }
    public bool IsPowerBullet() => false;
    public Vector2 GetVel() => default;
    public BoxCollider GetCollider() => null!;
    public void PlaySound() { }
    public virtual void ResetMe() { }
}
