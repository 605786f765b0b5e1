namespace Halvanes;

/// <summary>A floor that keeps shop hours: there for a while, gone for a while. Its clip warns before it folds away.</summary>
public class HidenPlatformSkel : Component
{
    public enum State { IDLE = 0, GO_IN = 1, GO_OUT = 2 }

    public string[] m_anims = ["IdleLoop", "GoIn", "GoOut"];    // by state
    public float m_timeWaitStart;                               // seconds before its hours begin
    public float m_timeActive = 2f, m_timeHide = 1f;

    private Puppet m_Skel = null!;
    private BoxCollider m_boxCollider = null!;
    private State m_currentState;
    private float m_timeCountWaitStart, m_timeCount;

    /// <summary>One can stand on it.</summary>
    public bool IsShown { get; private set; } = true;

    /// <summary>Seconds until it warns; 0 when it is gone or about to be.</summary>
    public float TimeLeft => IsShown && m_currentState != State.GO_OUT ? m_timeActive - m_timeCount : 0f;

    protected override void OnCreated()
    {
        m_Skel = Object.Get<Puppet>()!;
        m_boxCollider = Object.Get<BoxCollider>()!;
        m_Skel.Play(m_anims[0], loop: true);
    }

    protected override void OnFrame()
    {
        if (m_timeCountWaitStart >= 0f)
        {
            m_timeCountWaitStart += Delta;
            if (m_timeCountWaitStart >= m_timeWaitStart) m_timeCountWaitStart = -1f;
            return;
        }
        if (m_currentState != State.IDLE) return;
        m_timeCount += Delta;
        if (m_timeCount < (IsShown ? m_timeActive : m_timeHide)) return;
        m_timeCount = 0f;
        State next = IsShown ? State.GO_OUT : State.GO_IN;
        if (!IsShown) SetActive(true);
        SetAnimNoLoop(next);
    }

    public void SetAnim(State s, bool isLoop)
    {
        if (s == m_currentState) return;
        m_Skel.Play(m_anims[(int)s], isLoop);
        m_currentState = s;
    }

    public void SetAnimNoLoop(State firstState)
    {
        SetAnim(firstState, false);
        m_Skel.Completed -= CompleteCallback;
        m_Skel.Completed += CompleteCallback;
    }

    public void CompleteCallback(Playing trackEntry)
    {
        if (trackEntry.Clip != m_anims[1] && trackEntry.Clip != m_anims[2]) return;
        m_Skel.Completed -= CompleteCallback;
        SetAnim(State.IDLE, true);
        if (trackEntry.Clip == m_anims[2]) SetActive(false);
    }

    private void SetActive(bool isActive) => IsShown = m_Skel.Enabled = m_boxCollider.Enabled = isActive;
}
