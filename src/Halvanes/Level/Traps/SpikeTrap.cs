namespace Halvanes;

/// <summary>Thorns, nails, icicles: a floor that hurts. From the side it is only a wall.</summary>
public class SpikeTrap : Trap
{
    protected override bool IsFelt => false;

    public override void OnAwake()
    {
        m_throughTrap = false;
        base.OnAwake();
        m_info.m_noHorizontalHit = true;
    }

    public override int GetDamage() => GameCfg.I?.m_trapCfg.m_spikeDamage ?? 0;

    public override void PlaySoundHit()
    {
        if (Level.I is { } level && !level.IsFinshed()) SoundManager.PlaySoundEvent("event:/gameplay/Danger/DangerSpikes");
    }
}
