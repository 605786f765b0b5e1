namespace Halvanes;

/// <summary>A spring that throws the hero up. The throw is the hero's own; this is what one sees of it.</summary>
public class SpringPlatformSkel : Component
{
    public enum State { IDLE = 0, JUMP = 1 }

    private static readonly string[] m_anims = ["IdleLoop", "Jump"];    // by state

    private Puppet skel = null!;
    private State m_currentState;

    protected override void OnCreated()
    {
        skel = Object.GetBelow<Puppet>()!;
        skel.Play(m_anims[0], true);
    }

    public void SetAnim(State s, bool isLoop)
    {
        if (s == m_currentState) return;
        skel.Play(m_anims[(int)s], isLoop);
        m_currentState = s;
    }

    public void SetAnimNoLoop(State firstState)
    {
        SetAnim(firstState, false);
        skel.Completed -= CompleteCallback;
        skel.Completed += CompleteCallback;
    }

    public void CompleteCallback(Playing trackEntry)
    {
        if (trackEntry.Clip != m_anims[(int)State.JUMP]) return;
        SetAnim(State.IDLE, true);
        skel.Completed -= CompleteCallback;
    }
}
