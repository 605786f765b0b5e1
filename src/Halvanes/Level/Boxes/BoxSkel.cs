namespace Halvanes;

/// <summary>What one sees of a box. When it has burst, the box goes.</summary>
public class BoxSkel : Entity
{
    public enum State { Invalid = -1, Idle = 0, Damage = 1, Damage2 = 2, Damage3 = 3, Count = 4 }

    private static readonly string[] l_animNames = ["IdleLoop", "Damage", "Damage2", "Damage3"];    // by state

    private State m_state, m_oldState = State.Invalid;
    private bool m_finished;

    public override void OnStart()
    {
        base.OnStart();
        if (m_oldState == State.Invalid) SetAnimation(State.Idle);
    }

    protected override void OnFrame()
    {
        if (m_skel.IsAnimationRunning) return;
        if (m_state == State.Damage3 || m_finished) Object.Parent!.SetActive(false);
        else if (m_state != State.Idle) SetAnimation(State.Idle);
    }

    public void SetFinished() => m_finished = true;
    public string GetAnimFromState(State s) => l_animNames[(int)s];

    public void SetAnimation(State s)
    {
        m_state = s;
        if (s == m_oldState) return;
        m_oldState = s;
        if (s == State.Invalid) return;
        if (m_skel is null) OnValidate();    // a secret box has never been seen
        string clip = GetAnimFromState(s);
        m_skel!.SetAnimation(0, clip, clip.Contains("Loop", StringComparison.Ordinal));
        ResetAttackBone();
    }
}
