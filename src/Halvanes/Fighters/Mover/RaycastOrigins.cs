namespace Halvanes;

/// <summary>The inset corners of a mover's box, in the world.</summary>
public struct RaycastOrigins
{
    public Vector2 topLeft, topRight, bottomLeft, bottomRight;
}
