namespace Halvanes;

/// <summary>Base of every trap. The hero's mover meets solid ones, the level tests those in view.</summary>
public abstract class Trap : Component
{
    public bool m_throughTrap = true;    // one can walk through it
    public bool m_isCanDestroy;
    public int m_reliability;            // blows until it breaks
    public string m_exName = "";         // the blast in which it ends at a touch
    public TrapSkel? m_skelHandler;      // what is struck of it

    public TrapInfo m_info;
    public readonly BoxHelper m_boxHelper = new();

    protected bool m_isActive = true;

    protected override void OnCreated() => OnAwake();

    /// <summary>Its segment calls it early. Twice is harmless.</summary>
    public virtual void OnAwake()
    {
        if (m_info.m_boxCollider2D is null) m_info = new TrapInfo(Object.Get<BoxCollider>()!, Object, false, m_throughTrap);
        m_boxHelper.GetInfoFromBoxCollider2D(m_info.m_boxCollider2D);
    }

    public abstract int GetDamage();
    public virtual void PlaySoundHit() { }

    /// <summary>For shapes that are no box.</summary>
    public virtual bool IsOverlap(BoxHelper box) => false;
    public virtual void OnTrapBreak() { }
    public virtual void OnReliabilityChange() { }
    public virtual bool IsActive() => m_isActive;
    public virtual string GetExName() => m_exName;

    public void SetActive(bool b) => m_isActive = b;
    public bool IsBroken() => m_isCanDestroy && m_reliability <= 0;

    public void DecreaseReliability(int valueIn)
    {
        if (!m_isCanDestroy) return;
        m_reliability = Math.Max(m_reliability - valueIn, 0);
        OnReliabilityChange();
        if (m_reliability <= 0) OnTrapBreak();
        else SoundManager.PlayRandomSoundEvent("event:/gameplay/Effect/ContentHit", 3);
    }
}
