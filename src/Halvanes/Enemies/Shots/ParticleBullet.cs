namespace Halvanes;

/// <summary>A stream, flame or beam. It hits nobody itself: for a while it carries its owner's striking box ahead of him.</summary>
public class ParticleBullet : Component
{
    public EntityEffect m_effect = null!;      // drawn to the left
    public Vector2 m_timer;                    // seconds: from when to when it hurts
    public Vector2 m_distance;                 // units ahead of it, at the beginning and the end of that time
    public AttackPoint? m_attackPoint;         // shows where it is

    private Entity? m_owned;
    private float m_time;
    private bool m_actived;

    protected override void OnFrame()
    {
        m_time += Delta;
        if (!m_owned.Exists()) return;
        float length = m_timer.Y - m_timer.X;
        float part = length > 0f ? Math.Clamp((m_time - m_timer.X) / length, 0f, 1f) : 1f;
        Vector3 place = Object.Position + new Vector3((int)m_owned.m_faceDir * float.Lerp(m_distance.X, m_distance.Y, part), 0f, 0f);
        if (m_attackPoint is not null) m_attackPoint.Object.Position = place;
        if (IsActived()) m_owned.UpdateAttackPos(place);
        if (m_effect.IsAnyParticlePlaying()) return;
        m_owned.ResetAttackBone();
        ResetMe();
    }

    public bool IsActived() => m_actived && m_timer.X <= m_time && m_time <= m_timer.Y;

    public void Shot(Entity owned, Vector3 pos)
    {
        m_owned = owned;
        m_time = 0f;
        m_actived = true;
        Object.SetActive(true);
        Object.Position = pos;
        Object.LocalScale = Object.LocalScale with { X = -MathF.Abs(Object.LocalScale.X) * (int)owned.m_faceDir };
        m_effect.Restart(pos);
    }

    /// <summary>It is still seen, but hurts no more.</summary>
    public void Deactive() => m_actived = false;

    /// <summary>What lives of it may finish.</summary>
    public void Stop() => m_effect.Stop(false);

    public void ResetMe()
    {
        m_time = 0f;
        m_actived = false;
        m_owned = null;
        m_effect.ResetMe();
        Object.SetActive(false);
    }
}
