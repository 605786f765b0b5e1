namespace Halvanes;

/// <summary>What one sees of a box. When it has burst, the box goes.</summary>
public class BoxSkel : Entity
{
    public enum State { Invalid = -1, Idle = 0, Damage = 1, Damage2 = 2, Damage3 = 3, Count = 4 }

    private static readonly string[] l_animNames = ["IdleLoop", "Damage", "Damage2", "Damage3"];    // by state

    private State m_state, m_oldState = State.Invalid;
    private bool m_finished, m_isWatched;
    private string? m_crack;    // the part that its last blow has left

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

    /// <summary>It stands there anew.</summary>
    public void Mend() => m_crack = null;

    public string GetAnimFromState(State s) => l_animNames[(int)s];

    public void SetAnimation(State s)
    {
        m_state = s;
        if (s == m_oldState) return;
        m_oldState = s;
        if (s == State.Invalid) return;
        if (m_skel is null) OnValidate();    // a secret box has never been seen
        if (!m_isWatched && s != State.Idle)
        {
            m_isWatched = true;
            m_skel!.GetSkel().Posed += KeepCrack;
        }
        string clip = GetAnimFromState(s);
        m_skel!.SetAnimation(0, clip, clip.Contains("Loop", StringComparison.Ordinal));
        ResetAttackBone();
    }

    /// <summary>Between two blows one sees how far it is broken.</summary>
    private void KeepCrack(Puppet puppet)
    {
        if (puppet.FindSlot("crack") is not { } slot) return;
        if (m_state is State.Damage or State.Damage2) m_crack = slot.Part;
        else if (m_state == State.Idle && m_crack is not null) slot.Part = m_crack;
    }
}
