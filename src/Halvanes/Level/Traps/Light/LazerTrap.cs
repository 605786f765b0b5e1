namespace Halvanes;

/// <summary>A beam of light that one can walk into. It hurts only while it is fully on.</summary>
public class LazerTrap : Trap
{
    private const float FLICKER = 0.1f;    // seconds

    public float m_restTime;               // seconds that it is out after it has hurt the hero; 0: it goes on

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
        float health = hero.m_skelHanlder.m_health.m_fCurrValue;
        base.Touch(hero);
        PlaySoundHit();
        if (m_restTime > 0f && hero.m_skelHanlder.m_health.m_fCurrValue < health) StartRoutine(Rest(hero));
    }

    public override void PlaySoundHit()
    {
        if (Level.I is { } level && !level.IsFinshed()) SoundManager.PlaySoundEvent("event:/gameplay/Danger/DangerElectrical");
    }

    /// <summary>Whoever has paid gets through. Before it is back it flickers, and it never comes back over him.</summary>
    private IEnumerator<Wait> Rest(Player hero)
    {
        m_lazerAppear.SetDeactive(true);
        yield return Wait.Seconds(m_restTime);
        while (m_boxHelper.IsOverlap(hero.GetBoxHelper())) yield return Wait.Frame;
        for (float left = LazerAppear.WARN_TIME; left > 0f; left -= 2f * FLICKER)
        {
            m_lazerAppear.Active(true);
            yield return Wait.Seconds(FLICKER);
            m_lazerAppear.Active(false);
            yield return Wait.Seconds(FLICKER);
        }
        m_lazerAppear.SetDeactive(false);
    }
}
