namespace Halvanes;

/// <summary>An enemy's body. The level steps it, not the engine.</summary>
public partial class Enemy : PreSet
{
    private static readonly PerWorld<float> s_timeScaleFactor = new(() => 1f);

    public EnemySkel m_skelHanlder = null!;
    public BoxHelper m_boxHelper = new();
    public int m_originPlatform, m_difficultLevel;
    public bool m_isCrossPlatform, m_bigEnemy, m_immortalEnemy, m_dontNeedToKill, m_death, m_actived;
    public string m_exEnemy = "";
    public DeathBy m_deathBy = new();

    /// <summary>Scales all enemy time: 1, less while the hero slows time, 0 in a pause. The level sets it.</summary>
    public static float ENEMY_TIME_SCALE_FACTOR { get => s_timeScaleFactor.Value; set => s_timeScaleFactor.Value = value; }

    public bool IsForceTrace { get; set; }
    public virtual int HoldAttackDamage => 1;

    public virtual void OnUpdate() { }
    public virtual void OnAwake() { }
    public virtual bool TakeDamage(int nDamage, Vector3 dir, bool bigOverride, bool isDamageWeapon) => false;
    public void OnFreeze(bool pause) { }
    public void OnUnFreeze() { }
    public bool IsDeath() => m_death;
    public void SetDead() { }
    public bool IsActived() => m_actived;
    public void SetActived(bool b) { }
    public void UpdateDir() { }
    public void AddForce(Vector2 v) { }
    public void SetImpulse(float x) { }
    public void SetOwned(SceneObject owned) { }
    public bool IsOwned(SceneObject owned) => false;

    /// <summary>Comes in by its own means when its segment shows it.</summary>
    public virtual bool ActivatesItself => false;

    /// <summary>It fell where nobody comes back from.</summary>
    public void DieByTrap() { }
    public bool IsExEnemy() => m_exEnemy.Length > 0;
    public bool IsBigEnemy() => m_bigEnemy;
    public bool IsImmrotal() => m_immortalEnemy;
    public bool IsSecretArea() => false;
    public bool IsDontNeedToKill() => m_dontNeedToKill;
    public virtual bool ShouldRewardCoin() => true;
    public virtual bool IsEnemyFly() => false;
    public bool IsHidden() => false;
    public Vector3 GetDirToPlayer() => default;
    public Vector3 GetDirFromPlayer() => default;
    public virtual bool ShouldHoldTarget() => false;
    public virtual void HoldTarget() { }
    public virtual void StopAttackPush() { }
    public virtual Vector3 GetCenterPos() => Object.Position;
    public virtual void SetBlackHoleAttacked(Vector3 pos) { }
    public virtual PlayerSkel.DamageType GetCurrentDamageType() => PlayerSkel.DamageType.Normal;
    public void SetUseForCombo() { }
    public virtual void ResetMe() { }
    public bool IsInvisible() => false;
    public virtual Player? GetPlayer() => Player.I;
}
