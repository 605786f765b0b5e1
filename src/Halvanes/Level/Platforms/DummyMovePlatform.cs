namespace Halvanes;

/// <summary>A platform that somebody else drives.</summary>
public class DummyMovePlatform : PassengerCarrier
{
    public Vector3 m_velocity;    // units per step
    public bool m_isUpdate;

    public Vector3 Velocity { get => m_velocity; set => m_velocity = value; }
    public bool IsUpdate { get => m_isUpdate; set => m_isUpdate = value; }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        m_isUpdate = false;
    }

    protected override void OnFrame()
    {
        if (m_isUpdate) MoveAll(m_velocity);
    }
}
