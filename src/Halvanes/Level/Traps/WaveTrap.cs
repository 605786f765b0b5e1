namespace Halvanes;

/// <summary>A floor that boils: it hurts, and throws him up.</summary>
public class WaveTrap : Trap
{
    protected override bool IsFelt => false;

    public override void OnAwake()
    {
        m_throughTrap = false;
        base.OnAwake();
        m_info.m_noHorizontalHit = true;
    }

    public override int GetDamage() => GameCfg.I?.m_trapCfg.m_waveDamage ?? 0;

    public override void PlaySoundHit()
    {
        if (Level.I is not { } level || level.IsFinshed() || Player.I is not { } hero || hero.IsImmortal()) return;
        SoundManager.PlaySoundEvent("event:/gameplay/Danger/DangerWater");
        SplashAt(hero.Object.Position.X);
    }

    /// <summary>The nearest bubble bursts where he has touched it.</summary>
    private void SplashAt(float x)
    {
        Puppet? nearest = null;
        foreach (SceneObject child in Object.Children)
        {
            if (child.Get<Puppet>() is not { } bubble) continue;
            if (nearest is null || MathF.Abs(child.Position.X - x) < MathF.Abs(nearest.Object.Position.X - x)) nearest = bubble;
        }
        nearest?.Play("Throw");
        nearest?.Queue("BubbleLoop", loop: true);
    }
}
