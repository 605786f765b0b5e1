namespace Halvanes;

/// <summary>A platform that sinks under whoever stands on it, and rises again. It hurts nobody.</summary>
public class PlatformTrap : Trap, IUpdatable
{
    public enum STATE { MOVE_DOWN = 0, MOVE_UP = 1, STATIC = 2 }

    public Vector3 m_limitLocalTop, m_limitLocalBottom;    // from where it stands at first
    public float m_velocityY = 0.1f;                       // units per step

    private STATE m_state = STATE.STATIC;
    private Vector3 m_limitGlobalTop, m_limitGlobalBottom;
    private bool m_awaked;

    public STATE State { get => m_state; set => m_state = value; }
    public void SetState(STATE state) => m_state = state;

    public override void OnAwake()
    {
        base.OnAwake();
        if (m_awaked) return;    // by now it may have sunk
        m_awaked = true;
        m_limitGlobalTop = Object.Position + m_limitLocalTop;
        m_limitGlobalBottom = Object.Position + m_limitLocalBottom;
    }

    protected override void OnActivated() => ObjectUpdate.I?.RegisterObject(this);
    protected override void OnDeactivated() => ObjectUpdate.I?.UnRigisterObject(this);

    public void OnUpdate()
    {
        float y = Object.Position.Y;
        if (m_state == STATE.MOVE_UP) Approach(m_limitGlobalTop, y >= m_limitGlobalTop.Y, m_velocityY);
        else if (m_state == STATE.MOVE_DOWN) Approach(m_limitGlobalBottom, y <= m_limitGlobalBottom.Y, -m_velocityY);
    }

    public override int GetDamage() => 0;

    private void Approach(Vector3 limit, bool reached, float step)
    {
        if (!reached)
        {
            Object.Move(new Vector2(0f, step));
            return;
        }
        Object.Position = limit;
        m_state = STATE.STATIC;
    }
}
