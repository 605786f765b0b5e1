namespace Halvanes;

/// <summary>A big one falls: one blast after the other, the last one shakes everything.</summary>
public class DeadEffect : Component
{
    private const float BETWEEN = 0.2f;      // seconds
    private const float LAST_SHAKE = 2f;

    public float delayTimeBefore, delayTimeAfter;    // seconds
    public List<EntityEffect> m_deadEffects = [];

    public void ShowDeadEffect(Action? then) => StartRoutine(Blasts(then));

    private IEnumerator<Wait> Blasts(Action? then)
    {
        yield return Wait.Seconds(MathF.Abs(delayTimeBefore));
        foreach (EntityEffect effect in m_deadEffects)
        {
            if (effect == m_deadEffects[^1]) CameraFollow.I?.Shake(LAST_SHAKE);
            effect.Play(effect.Object.Position);
            SoundManager.PlaySoundEvent("event:/gameplay/Effect/BossExplosion");
            yield return Wait.Seconds(BETWEEN);
        }
        yield return Wait.Seconds(MathF.Abs(delayTimeAfter));
        foreach (EntityEffect effect in m_deadEffects) effect.Stop(false);
        then?.Invoke();
    }
}
