namespace Halvanes;

/// <summary>A black hole: it swallows all but the big ones.</summary>
public class MatrixBombExplosion : DamageExplosion
{
    private const float CLOSE_TIME = 2.5f;    // seconds until it closes

    private bool m_animStopped;

    public override bool IsMatrixBomb() => true;
    protected override float LookScale => 1f;
    public override float GetDamageRadius() => m_started && !m_animStopped ? m_ring?.m_maxRadius ?? -1f : -1f;

    public override bool OnUpdate()
    {
        if (!Advance()) return false;
        if (!m_animStopped && m_stateTime >= CLOSE_TIME)
        {
            m_animStopped = true;
            m_skel?.SetAnimation(0, "out", false);
        }
        m_ring?.OnUpdate();
        if (m_skel?.IsAnimationRunning != true) return true;
        CameraFollow.I?.Shake(SHAKE);
        return false;
    }

    protected override void GoOff()
    {
        m_started = true;
        m_animStopped = false;
        m_ring?.Explosion(Object.Position);
        m_skel?.SetAnimation(0, "Explosion", true);
        ShowEffect();
        SoundManager.PlayRandomSoundEvent("event:/gameplay/Effect/ExplosionSmall", 4);
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/BlackHoleActive");
    }
}
