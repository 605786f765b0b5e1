namespace Halvanes;

/// <summary>A beam as hard as a wall.</summary>
public class LazerNoThroughTrap : Trap
{
    protected LazerAppear m_lazerAppear = null!;

    public override void OnAwake()
    {
        m_throughTrap = false;
        base.OnAwake();
        m_lazerAppear = Object.Get<LazerAppear>()!;
    }

    public override int GetDamage() => GameCfg.I?.m_trapCfg.m_lazerDamage ?? 0;
    public override bool IsActive() => m_lazerAppear.IsActive();

    public override void PlaySoundHit()
    {
        if (Level.I is { } level && !level.IsFinshed()) SoundManager.PlaySoundEvent("event:/gameplay/Danger/DangerElectrical");
    }
}
