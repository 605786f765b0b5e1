namespace Halvanes;

/// <summary>A buoy that hovers and watches. Near to it one is seen, and it chatters.</summary>
public class BoomTrap : Trap
{
    public enum BoomState { Idle = 0, ClosePlayer = 1 }

    private const float CYCLE = 90f;            // degrees of its way each second
    private const float FLASH_TIME = 0.25f;     // seconds from one colour to the other

    private static readonly Colour ALARM = new(0xff, 0xa8, 0xc8);

    public float m_distance = 4f;               // units in which it sees him
    public Vector3 m_moveDir = new(0f, 1f, 0f); // units to each side
    public float m_moveSpeedFactor = 1f;
    public float m_begin;                       // seconds of its way that are over at first

    private Puppet m_body = null!;
    private float m_flash;

    public BoomState m_state { get; private set; }

    public override void OnAwake()
    {
        base.OnAwake();
        m_body = Object.Get<Puppet>()!;
    }

    protected override void OnFirstFrame() => m_body.Play("IdleLoop", loop: true);

    protected override void OnFrame()
    {
        Object.Position = m_info.m_originPos + WayAt(0f);
        if (!m_body.IsSeen || Player.I is not { } hero) return;
        Vector3 distance = hero.m_centerPos.Position - Object.Position;
        bool near = distance.LengthSquared() <= m_distance * m_distance;
        if (near != (m_state == BoomState.ClosePlayer)) Change(near);
        m_flash += near ? Delta : 0f;
        m_body.Colour = near && (int)(m_flash / FLASH_TIME) % 2 == 1 ? ALARM : Colour.White;
    }

    /// <summary>Units from the middle of its way, so many seconds from now.</summary>
    public Vector3 WayAt(float seconds) =>
        m_moveDir with { Z = 0f } * MathF.Sin(((float)Object.Clock.Now + m_begin + seconds) * CYCLE * m_moveSpeedFactor * MathF.PI / 180f);

    public override int GetDamage() => GameCfg.I?.m_trapCfg.m_boomDamage ?? 0;

    private void Change(bool near)
    {
        m_state = near ? BoomState.ClosePlayer : BoomState.Idle;
        m_flash = 0f;
        m_body.Play(near ? "See" : "Calm");
        m_body.Queue(near ? "NearLoop" : "IdleLoop", loop: true);
    }
}
