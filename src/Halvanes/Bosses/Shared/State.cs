namespace StateMachine;

/// <summary>Something that a boss does. Each boss has his own copies, so fields may hold what belongs to one fight: set them anew in Init.</summary>
public abstract class State
{
    /// <summary>It begins: starts a clip, says who follows.</summary>
    public abstract void Init();

    /// <summary>Each step while it goes on.</summary>
    public virtual void Act() { }

    /// <returns>True when the next state's turn has come.</returns>
    public virtual bool Decision() => false;

    /// <summary>The boss is beaten: puts away what hangs in the air. Nothing else calls it.</summary>
    public virtual void Reset() { }
}
