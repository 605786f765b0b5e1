namespace StateMachine;

/// <summary>Runs one state of a boss at a time.</summary>
/// <param name="boss">He stands still when a state is forced on him.</param>
public sealed class StateController<TOrder>(Halvanes.BossEntity boss) where TOrder : struct, Enum
{
    private readonly Dictionary<TOrder, State> m_states = [];

    /// <summary>False: a state that would follow itself goes on instead of starting anew.</summary>
    public bool Reenters { get; init; } = true;

    public State? m_currentState { get; private set; }

    /// <summary>Null before the first one.</summary>
    public TOrder? m_currentOrderState { get; private set; }

    /// <summary>Null: nobody follows yet.</summary>
    public TOrder? m_nextOrderState { get; private set; }

    /// <summary>For the list of states behind its constructor.</summary>
    public State this[TOrder order]
    {
        get => m_states[order];
        init => m_states[order] = value;
    }

    public bool Is(TOrder order) => m_currentOrderState is { } current && EqualityComparer<TOrder>.Default.Equals(current, order);

    public void SetNextState(TOrder? next) => m_nextOrderState = next;

    public void TransitionToState()
    {
        if (m_nextOrderState is { } next && (Reenters || !Is(next))) Enter(next);
    }

    /// <summary>Forced on him: the intro, an answer to a blow, his end. Nothing happens if it runs already.</summary>
    public void ActiveFirstState(TOrder order)
    {
        if (Is(order)) return;
        boss.m_velocity = Vector2.Zero;
        Enter(order);
    }

    public void OnUpdate()
    {
        if (m_currentState is not { } state) return;
        state.Act();
        if (m_currentState == state && state.Decision()) TransitionToState();    // an act may have ended in another state
    }

    /// <summary>He is beaten.</summary>
    public void Reset()
    {
        foreach (State state in m_states.Values) state.Reset();
    }

    private void Enter(TOrder order)
    {
        m_currentOrderState = order;
        m_currentState = m_states[order];
        m_currentState.Init();
    }
}
