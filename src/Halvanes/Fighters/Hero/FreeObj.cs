namespace Halvanes;

/// <summary>A lost body part: flies at the viewer and falls out of the picture.</summary>
public class FreeObj : Component
{
    private const float BOTTOM = -7f;    // units; below every level

    public bool m_destroyWhenFinished;

    private Vector3 m_pos;               // in the world: the hero's turns don't move it
    private Vector3 m_velocity;
    private float m_rotDelta;            // degrees per second

    public void Spawn(Vector3 pos, Vector3 vel)
    {
        m_velocity = vel;
        Object.Position = m_pos = pos;
        Object.SetActive(true);
        m_rotDelta = World.Dice.Float(360f, 1080f) * (World.Dice.Float(-1f, 1f) < 0f ? -1f : 1f);
    }

    protected override void OnFrame()
    {
        Object.Position = m_pos += m_velocity * Delta;
        m_velocity.Y += GameDef.FREEOBJ_GRAVITY * Delta;
        Object.LocalAngle += m_rotDelta * Delta;
        if (m_pos.Y >= BOTTOM) return;
        if (m_destroyWhenFinished) World.Destroy(Object);
        else Object.SetActive(false);
    }
}
