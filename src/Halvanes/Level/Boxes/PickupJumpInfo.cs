namespace Halvanes;

/// <summary>How fast something jumps out of a box, in units per second.</summary>
public class PickupJumpInfo
{
    public float m_velX, m_velY;
}
