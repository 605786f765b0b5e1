namespace Halvanes;

/// <summary>A blast that hurts all in its reach once. Its ring shows how far that is.</summary>
public class DamageExplosion : Component
{
    protected const float SHAKE_TIME = 0.15f;    // seconds
    protected const float SHAKE_START = 0.4f, SHAKE = 0.5f;

    private static readonly PerWorld<uint> s_currId = new();

    public EntityEffect? m_effect;
    public SkelHelper? m_skel;
    public ExplosionRing? m_ring;
    public int m_damage = 30;
    public float m_delayTimer = -1f;             // seconds until it goes off

    public WeaponType m_weaponType = WeaponType.Invalid;
    public EnemyType m_enemyType = EnemyType.Invalid;
    public uint m_id;

    protected float m_stateTime;
    protected bool m_started;

    private readonly List<SceneObject> m_attackedList = [];
    private bool m_player, m_hasAds, m_shownAds;

    public static uint CURR_ID { get => s_currId.Value; set => s_currId.Value = value; }

    public void ExplosionAt(Vector3 pos)
    {
        m_id = ++CURR_ID;
        m_attackedList.Clear();
        m_started = m_shownAds = m_hasAds = false;
        m_stateTime = 0f;
        Object.SetActive(true);
        Object.Position = pos;
        if (m_delayTimer > 0f) m_skel?.SetAnimation(0, "PreExplosion", true);
        else GoOff();
    }

    /// <returns>True when it has ended.</returns>
    public virtual bool OnUpdate()
    {
        if (!Advance()) return false;
        bool finished = m_skel?.IsAnimationRunning != true && m_ring?.IsActived() != true && m_effect?.IsPlaying() != true;
        m_ring?.OnUpdate();
        if (!finished && m_stateTime < SHAKE_TIME) CameraFollow.I?.Shake(SHAKE);
        return finished;
    }

    public virtual bool IsInExArea(Vector3 pos) => m_ring is { } ring && Vector3.Distance(Object.Position, pos) <= ring.GetCurrSize();
    public virtual float GetDamageRadius() => m_ring?.GetCurrSize() ?? -1f;
    public virtual bool IsMatrixBomb() => false;

    /// <summary>Its effect is drawn for a reach of 1.</summary>
    protected virtual float LookScale => m_ring?.m_maxRadius ?? 1f;

    public bool IsPlayerEx() => m_player;
    public void SetPlayerOwned(bool b) => m_player = b;
    public bool IsHasAds() => m_hasAds;
    public void SetAds(bool ads) => m_hasAds = ads;
    public bool ShouldShowAds() => m_hasAds && !m_shownAds;
    public void SetAdsShown() => m_shownAds = true;
    public bool IsAttacked(SceneObject target) => m_attackedList.Contains(target);

    public void AddAttacked(SceneObject target)
    {
        if (!m_attackedList.Contains(target)) m_attackedList.Add(target);
    }

    public void ResetMe()
    {
        m_attackedList.Clear();
        m_started = m_shownAds = false;
        m_ring?.ResetMe();
        Object.SetActive(false);
    }

    /// <returns>False until it has gone off.</returns>
    protected bool Advance()
    {
        m_stateTime += Delta;
        if (m_stateTime < m_delayTimer) return false;
        if (!m_started) GoOff();
        return true;
    }

    protected virtual void GoOff()
    {
        m_started = true;
        m_ring?.Explosion(Object.Position);
        m_skel?.SetAnimation(0, "Explosion", false);
        ShowEffect();
        CameraFollow.I?.Shake(SHAKE_START);
        SoundManager.PlayRandomSoundEvent("event:/gameplay/Effect/ExplosionSmall", 4);
    }

    protected void ShowEffect()
    {
        if (m_effect is null) return;
        m_effect.Object.LocalScale = new Vector2(LookScale);
        m_effect.Restart(Object.Position);
    }
}
