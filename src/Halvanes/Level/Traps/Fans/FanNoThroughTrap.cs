namespace Halvanes;

/// <summary>A fan in a cage: solid, and it hurts from every side.</summary>
public class FanNoThroughTrap : Trap
{
    public override void OnAwake()
    {
        m_throughTrap = false;
        base.OnAwake();
        m_info.m_noHorizontalHit = false;
    }

    public override int GetDamage() => GameCfg.I?.m_trapCfg.m_spikeDamage ?? 0;

    public override void PlaySoundHit()
    {
        if (Level.I is { } level && !level.IsFinshed()) SoundManager.PlaySoundEvent("event:/gameplay/Danger/DangerSpikes");
    }
}
