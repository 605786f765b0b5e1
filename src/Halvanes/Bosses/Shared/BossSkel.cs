namespace Halvanes;

/// <summary>A boss's clips by what they are for. A new clip drops the listeners of the one before it, so an attack that is cut short never strikes.</summary>
public abstract class BossSkel<TAnim> : BossSkelEntity where TAnim : struct, Enum
{
    /// <summary>Null before the first clip.</summary>
    public TAnim? m_currentState { get; private set; }

    /// <summary>The puppet looks to the left, as most do.</summary>
    protected virtual bool FacesLeft => true;

    /// <summary>A clip that plays already goes on instead of starting anew.</summary>
    protected virtual bool KeepsCurrent => true;

    protected abstract string ClipOf(TAnim anim);

    public bool Is(TAnim anim) => m_currentState is { } current && EqualityComparer<TAnim>.Default.Equals(current, anim);

    public void SetAnim(TAnim anim, bool isLoop)
    {
        if (KeepsCurrent && Is(anim)) return;
        m_currentState = anim;
        m_skel.SetAnimation(0, ClipOf(anim), isLoop);
    }

    /// <param name="onEvent">Of this run only; sounds are played without it.</param>
    public void SetAnimLoop(TAnim anim, Action<ClipEvent> onEvent)
    {
        m_currentState = anim;
        m_skel.SetAnimation(0, ClipOf(anim), true);
        Listen(onEvent);
    }

    /// <param name="completed">When it has ended.</param>
    /// <param name="onEvent">Of this run only; sounds are played without it.</param>
    public void SetAnimNoLoop(TAnim anim, Action? completed = null, Action<ClipEvent>? onEvent = null)
    {
        m_currentState = anim;
        m_skel.SetAnimation(0, ClipOf(anim), false);
        if (completed is not null) m_skel.GetSkel().Current!.Completed += completed;
        if (onEvent is not null) Listen(onEvent);
    }

    /// <param name="direction">-1: left, 1: right, 0: as he stands.</param>
    public void SetDirection(int direction)
    {
        if (direction == 0) return;
        Vector2 size = m_skel.GetOrgScale();
        Object.LocalScale = size with { X = size.X * (FacesLeft ? -direction : direction) };
    }

    private void Listen(Action<ClipEvent> onEvent) => m_skel.GetSkel().Current!.Event += e => { if (e.Name != EVENT_SOUND) onEvent(e); };

    public Bone FindBone(string name) => m_skel.GetSkel().FindBone(name) ?? throw new ArgumentException($"{Object.Name} has no bone \"{name}\"", nameof(name));
}
