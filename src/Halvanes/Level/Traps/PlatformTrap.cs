namespace Halvanes;

/// <summary>A platform that sinks under whoever stands on it, and rises again. It hurts nobody.</summary>
public class PlatformTrap : Trap
{
    public enum STATE { MOVE_DOWN = 0, MOVE_UP = 1, STATIC = 2 }

    public Vector3 m_limitLocalTop, m_limitLocalBottom;    // from where it stands at first
    public float m_velocityY = 0.1f;                       // units per step

    private STATE m_state = STATE.STATIC;
    private Vector3 m_limitGlobalTop, m_limitGlobalBottom;
    private bool m_awaked, m_isDown;
    private Puppet? m_puppet;                              // a scale, if it is one: it shows what it thinks of you

    public STATE State { get => m_state; set => m_state = value; }

    public void SetState(STATE state)
    {
        if (m_state == state) return;
        m_state = state;
        if (state == STATE.MOVE_DOWN && !m_isDown) Show("Sink", "FullLoop");
        else if (state == STATE.MOVE_UP && m_isDown) Show("Back", "IdleLoop");
        if (state != STATE.STATIC) m_isDown = state == STATE.MOVE_DOWN;
    }

    public override void OnAwake()
    {
        base.OnAwake();
        if (m_awaked) return;    // by now it may have sunk
        m_awaked = true;
        m_limitGlobalTop = Object.Position + m_limitLocalTop;
        m_limitGlobalBottom = Object.Position + m_limitLocalBottom;
    }

    protected override void OnFrame()
    {
        float y = Object.Position.Y;
        if (m_state == STATE.MOVE_UP) Approach(m_limitGlobalTop, y >= m_limitGlobalTop.Y, m_velocityY);
        else if (m_state == STATE.MOVE_DOWN) Approach(m_limitGlobalBottom, y <= m_limitGlobalBottom.Y, -m_velocityY);
    }

    protected override bool IsFelt => false;
    public override int GetDamage() => 0;

    private void Show(string clip, string then)
    {
        m_puppet ??= Object.GetBelow<Puppet>();
        if (m_puppet is null) return;
        m_puppet.Play(clip);
        m_puppet.Queue(then, loop: true);
    }

    private void Approach(Vector3 limit, bool reached, float step)
    {
        if (!reached)
        {
            Object.Move(new Vector2(0f, step * Delta * GameDef.STEPS));
            return;
        }
        Object.Position = limit;
        m_state = STATE.STATIC;
    }
}
