namespace Halvanes;

/// <summary>
/// Base of every trap. It takes part while its own picture is in view, moves in its OnFrame, and hurts by Touch.
/// What the hero can stand on or run into wears the tag "Trap" as well: then his mover meets it.
/// </summary>
public abstract class Trap : Component, IVictim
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

    protected override void OnSeen()
    {
        if (IsFelt && Level.I is { } level && !level.m_activeTraps.Contains(this)) level.m_activeTraps.Add(this);
    }

    protected override void OnUnseen() => Level.I?.m_activeTraps.Remove(this);
    protected override void OnDeactivated() => Level.I?.m_activeTraps.Remove(this);

    /// <summary>The level tests whether the hero is in it. Else only his mover meets it.</summary>
    protected virtual bool IsFelt => true;

    /// <summary>The hero is in it, and nothing protects him.</summary>
    public virtual void Touch(Player hero)
    {
        hero.GetController().collisions.hitThoughTrap = true;
        if (GetExName().Length == 0)
        {
            hero.TakeTrapDamage(GetDamage());
            return;
        }
        Level.I?.m_shootHandler.ExplosionAt(Object.Position, GetExName());
        Level.I?.m_effectHandler.EnemyDeathEffect(Object.Position);
        Object.SetActive(false);
    }

    /// <summary>Its segment calls it early. Twice is harmless.</summary>
    public virtual void OnAwake()
    {
        if (m_info.m_boxCollider2D is null) m_info = new TrapInfo(Object.Get<BoxCollider>()!, Object, false, m_throughTrap);
        m_boxHelper.GetInfoFromBoxCollider2D(m_info.m_boxCollider2D);
        if (IsFelt && m_throughTrap) m_info.m_boxCollider2D.Enabled = false;    // no wall: the level finds the hero in it, also one who stands still
    }

    public abstract int GetDamage();
    public virtual void PlaySoundHit() { }

    /// <summary>For shapes that are no box.</summary>
    public virtual bool IsOverlap(BoxHelper box) => false;
    public virtual void OnTrapBreak() { }
    public virtual void OnReliabilityChange() { }
    public virtual bool IsActive() => m_isActive;
    public virtual string GetExName() => m_exName;

    Entity? IVictim.Skel => m_skelHandler;
    bool IVictim.IsFighter => false;
    Bounds IVictim.Reach => m_boxHelper.GetBounds();
    bool IVictim.CanBeHit(Hit.Kind by, bool byHero) => byHero && m_isCanDestroy && !IsBroken() && IsActive() && Object.IsActive && by != Hit.Kind.Hole;
    bool IVictim.IsStruckBy(Player hero) => hero.AttackBox(this);

    bool IVictim.TakeHit(in Hit hit)
    {
        DecreaseReliability(1);
        if (IsBroken()) Object.SetActive(false);
        return true;
    }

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
