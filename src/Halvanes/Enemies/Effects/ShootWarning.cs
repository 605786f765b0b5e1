namespace Halvanes;

/// <summary>A sign that blinks before a shot.</summary>
public class ShootWarning : Component
{
    public enum EState { None, Show, Hide }

    public float m_timeBlink = 0.1f;    // seconds
    public Sprite[] m_warningSprs = []; // lit and dark

    private Picture m_renderer = null!;
    private EState m_state;
    private float m_cTime;

    protected override void OnCreated() => m_renderer = Object.Get<Picture>()!;
    protected override void OnActivated() => Enter(EState.Show);

    protected override void OnFrame()
    {
        m_cTime += Delta;
        if (m_cTime >= m_timeBlink) Enter(m_state == EState.Show ? EState.Hide : EState.Show);
    }

    public void Active(bool isActive) => Object.SetActive(isActive);

    private void Enter(EState state)
    {
        m_state = state;
        m_cTime = 0f;
        m_renderer.Sprite = m_warningSprs[state == EState.Show ? 0 : 1];
    }
}
