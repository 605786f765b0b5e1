namespace Halvanes;

/// <summary>Something that the hero can do for a while, or a number of times.</summary>
public abstract class Skill
{
    public float m_fActivationCounter = 1f;    // seconds, or shots, since it was filled
    public float m_fActivationTotal = 10f;
    public int m_index = -1;                   // PlayerManager.Skill or PlayerManager.Weapon

    protected bool m_bActivated;

    /// <summary>What runs goes on as it was.</summary>
    public void Activate(bool bActivate)
    {
        if (bActivate == m_bActivated) return;
        m_bActivated = bActivate;
        OnReset();
    }

    public bool IsActivated() => m_bActivated;
    public virtual float GetActivationPercent() => m_fActivationTotal == 0f ? 100f : m_fActivationCounter / m_fActivationTotal * 100f;
    public virtual void OnReset() => m_fActivationCounter = 0f;
    public virtual void OnUpdate(float fDeltaTime, bool bActive) { }
}
