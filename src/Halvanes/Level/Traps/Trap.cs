namespace Halvanes;

/// <summary>Base of every trap.</summary>
public abstract class Trap : Component
{
    public bool m_throughTrap = true, m_isCanDestroy, m_isActive = true;
    public int m_reliability;
    public TrapInfo m_info;
    public BoxHelper m_boxHelper = new();
    public string m_exName = "";
    public TrapSkel? m_skelHandler;

    public virtual void OnAwake() { }
    public abstract int GetDamage();
    public virtual void PlaySoundHit() { }
    public virtual bool IsOverlap(BoxHelper box) => false;
    public virtual void OnTrapBreak() { }
    public virtual void OnReliabilityChange() { }
    public virtual bool IsActive() => m_isActive;
    public virtual string GetExName() => m_exName;
    public void SetActive(bool active) { }
    public bool IsBroken() => false;
    public void DecreaseReliability(int valueIn) { }
}
