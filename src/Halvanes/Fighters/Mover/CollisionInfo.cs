namespace Halvanes;

/// <summary>What a mover touched in its last move.</summary>
public struct CollisionInfo()
{
    public bool above, below, almostOnGround, left, right;
    public bool hitTrap;                   // a solid one
    public bool hitThoughTrap;             // one that lets bodies pass
    public int m_trapDamage;               // of the last trap; means something while one of the two is set
    public int faceDir = 1;                // -1 or 1: where it last moved
    public bool fallingThroughPlatform;    // lasts half a second and outlives the moves in it
    public bool trapThroughPlatform;       // this move has met its trap or spring
    public bool fallingTrapPlatform, fallingSpringPlatform;
    public TiledInfo? MovedTiled;
    public BoxCollider? GroundBox;

    public void Reset()
    {
        above = below = almostOnGround = left = right = false;
        hitTrap = hitThoughTrap = trapThroughPlatform = fallingTrapPlatform = fallingSpringPlatform = false;
        MovedTiled = null;
        GroundBox = null;
    }

    public void ResetBoxController() => above = below = left = right = false;
}
