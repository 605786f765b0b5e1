namespace Halvanes;

/// <summary>The machine of a shop stand: it sleeps until somebody wants something.</summary>
public class IngameShopSkel : Entity
{
    public enum State { Invalid = -1, Idle = 0, PreOpen = 1, Opened = 2, Close = 3, Count = 4 }

    private static readonly string[] l_animNames = ["IdleLoop", "PreOpen", "OpenLoop", "Close"];    // by state

    private State m_state, m_oldState = State.Invalid;

    public State GetState() => m_state;
    public string GetAnimFromState(State s) => l_animNames[(int)s];

    public override void OnStart()
    {
        base.OnStart();
        if (m_oldState == State.Invalid) SetAnimation(State.Idle);
    }

    protected override void OnFrame() => OnUpdate();

    public void OnUpdate()
    {
        if (m_skel.IsAnimationRunning) return;
        if (m_state == State.PreOpen) SetAnimation(State.Opened);
        else if (m_state != State.Idle) SetAnimation(State.Idle);
    }

    public void Open() => Begin(State.PreOpen);
    public void Close() => Begin(State.Close);

    public void SetAnimation(State s)
    {
        m_state = s;
        if (s == m_oldState) return;
        m_oldState = s;
        if (s == State.Invalid) return;
        string clip = GetAnimFromState(s);
        m_skel.SetAnimation(0, clip, clip.Contains("Loop", StringComparison.Ordinal));
        ResetAttackBone();
    }

    private void Begin(State s)
    {
        SetAnimation(s);
        EnableSound();
    }
}
