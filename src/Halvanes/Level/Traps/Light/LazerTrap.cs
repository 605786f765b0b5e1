namespace Halvanes;

/// <summary>A beam of light that one can walk into. It hurts only while it is fully on.</summary>
public class LazerTrap : Trap
{
    protected LazerAppear m_lazerAppear = null!;

    public override void OnAwake()
    {
        m_lazerAppear = Object.Get<LazerAppear>()!;
        m_lazerAppear.OnAwake();    // first: it may be longer than drawn
        base.OnAwake();
        m_lazerAppear.SetPassable();
    }

    public override int GetDamage() => GameCfg.I?.m_trapCfg.m_lazerDamage ?? 0;
    public override bool IsActive() => m_lazerAppear.IsActive();

    public override void Touch(Player hero)
    {
        base.Touch(hero);
        PlaySoundHit();
    }

    public override void PlaySoundHit()
    {
        if (Level.I is { } level && !level.IsFinshed()) SoundManager.PlaySoundEvent("event:/gameplay/Danger/DangerElectrical");
    }
}
