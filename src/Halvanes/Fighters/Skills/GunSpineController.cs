namespace Halvanes;

/// <summary>The states of a gun that no hero holds: which clip each shows, and which follows. All of it is content.</summary>
public sealed class GunSpineController : Component
{
    public enum State { None, Idle, Intro, Reload, Fire }

    public sealed class AnimState
    {
        public string m_name = "";              // the clip; empty: it shows nothing
        public State m_state;
        public bool m_loop;
        public bool m_interruptAll;             // begins from the pose of rest
        public bool m_blend;                    // shows without becoming the current state
        public bool m_action;                   // another one follows
        public State m_actionState;             // that one
        public Action? m_startEvent, m_endEvent;
    }

    public Puppet m_spineAnimation = null!;
    public List<AnimState> m_animConfigs = [];

    private State m_currentState = State.None, m_nextState = State.Idle;

    public State CurrentState => m_currentState;

    /// <summary>Asked for; at once, if there is such a state. Else it waits for one.</summary>
    public State NextState
    {
        get => m_nextState;
        set
        {
            m_nextState = value;
            UpdateState();
        }
    }

    protected override void OnFrame() => UpdateState();

    public AnimState? GetAnim(State state)
    {
        foreach (AnimState config in m_animConfigs)
            if (config.m_state == state) return config;
        return null;
    }

    private void UpdateState()
    {
        if (m_nextState == m_currentState || GetAnim(m_nextState) is not { } config) return;
        State before = m_currentState;
        if (config.m_blend) m_nextState = before;
        else m_currentState = config.m_state;
        DoNextState(config);
    }

    private void DoNextState(AnimState config)
    {
        if (config.m_name.Length == 0) return;
        if (config.m_interruptAll) m_spineAnimation.ResetPose();
        Play(config);
        config.m_startEvent?.Invoke();
    }

    private void Play(AnimState config) => m_spineAnimation.Play(config.m_name, config.m_loop).Completed += () => End(config);

    private void End(AnimState config)
    {
        if (config.m_blend)
        {
            config.m_endEvent?.Invoke();
            if (GetAnim(m_currentState) is { m_name.Length: > 0 } current) Play(current);    // it has only covered that one
            return;
        }
        if (m_currentState != config.m_state) return;
        config.m_endEvent?.Invoke();
        if (config.m_action) NextState = config.m_actionState;
    }
}
