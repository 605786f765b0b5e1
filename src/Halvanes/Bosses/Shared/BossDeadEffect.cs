namespace Halvanes;

/// <summary>A boss goes off in several places, one after the other.</summary>
public sealed class BossDeadEffect : Component
{
    private const float NEXT = 0.5f, LAST = 0.75f;    // seconds

    public List<EntityEffect> m_deadEffects = [];     // in their order

    public IEnumerator<Wait> ShowDeadEffect()
    {
        SoundManager.PlaySoundEvent("event:/gameplay/Effect/BossDeadth");
        foreach (EntityEffect effect in m_deadEffects)
        {
            effect.Play(effect.Object.Position);
            CameraFollow.I?.Shake(1f);
            SoundManager.PlaySoundEvent("event:/gameplay/Effect/BossExplosion");
            yield return Wait.Seconds(NEXT);
        }
        yield return Wait.Seconds(LAST);
        foreach (EntityEffect effect in m_deadEffects) effect.Stop(false);
    }
}
