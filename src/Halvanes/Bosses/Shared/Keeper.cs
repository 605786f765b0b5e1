using StateMachine;

namespace Halvanes;

/// <summary>A boss whose fight is a table of states. It stands behind his constructor.</summary>
public abstract class Keeper<TOrder> : BossEntity where TOrder : struct, Enum
{
    public StateController<TOrder> m_stateController { get; protected init; } = null!;

    public TOrder? CurrentState => m_stateController.m_currentOrderState;

    /// <summary>For tests and the scene in which bosses are tried: this attack now.</summary>
    public virtual void Attack(TOrder attack)
    {
        m_stateController.SetNextState(attack);
        m_stateController.TransitionToState();
    }

    public override void OnDead()
    {
        m_stateController.Reset();
        base.OnDead();
    }

    protected override void Think() => m_stateController.OnUpdate();

    /// <summary>An attack has ended.</summary>
    protected virtual void Rest() => m_stateController.TransitionToState();
}
