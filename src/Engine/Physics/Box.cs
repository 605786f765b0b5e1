namespace Halvanes.Engine;

/// <summary>A collider as a search reads it, copied when it has moved.</summary>
/// <param name="FirstColumn">The first column of the grid that holds it.</param>
/// <param name="IsTurned">Only the middle of its bounds is sure to be hit.</param>
internal readonly record struct Box(Bounds Bounds, BoxCollider Collider, int FirstColumn, bool IsTurned)
{
    /// <summary>The bounds are known to touch.</summary>
    public bool Touches(Bounds area) => !IsTurned || TurnedTouches(area);

    /// <summary>How far a ray goes until it meets the box; not a number when it never does.</summary>
    public float Distance(Vector2 from, Vector2 way, Vector2 stepsPerUnit) =>
        IsTurned ? TurnedDistance(from, way) : Distance(Bounds, from, stepsPerUnit);

    /// <summary>How far one goes for a unit sideways and for a unit up. Finite also for rays that never do: 0 times it stays 0.</summary>
    public static Vector2 StepsPerUnit(Vector2 way)
    {
        const float NEVER = 1e30f;
        return new Vector2(MathF.Abs(way.X) * NEVER > 1f ? 1f / way.X : NEVER, MathF.Abs(way.Y) * NEVER > 1f ? 1f / way.Y : NEVER);
    }

    private static float Distance(Bounds box, Vector2 from, Vector2 stepsPerUnit)
    {
        Vector2 one = (box.Min - from) * stepsPerUnit;
        Vector2 other = (box.Max - from) * stepsPerUnit;
        Vector2 enters = Vector2.MinNative(one, other);
        Vector2 leaves = Vector2.MaxNative(one, other);
        float first = MathF.Max(MathF.Max(enters.X, enters.Y), 0f);
        return first <= leaves.X && first <= leaves.Y ? first : float.NaN;
    }

    /// <summary>Seen from the object the box is upright, and the way there takes as many steps.</summary>
    private float TurnedDistance(Vector2 from, Vector2 way)
    {
        if (!Matrix3x2.Invert(Collider.Object.WorldMatrix, out Matrix3x2 toLocal)) return float.NaN;
        return Distance(Collider.LocalBounds, Vector2.Transform(from, toLocal), StepsPerUnit(Vector2.TransformNormal(way, toLocal)));
    }

    /// <summary>Two boxes are apart when they are so along the axes of one of them.</summary>
    private bool TurnedTouches(Bounds area)
    {
        if (!Matrix3x2.Invert(Collider.Object.WorldMatrix, out Matrix3x2 toLocal)) return false;
        Vector2 middle = Vector2.Transform(area.Center, toLocal);
        Vector2 across = Vector2.Abs(new Vector2(toLocal.M11, toLocal.M12) * area.Size.X);
        Vector2 up = Vector2.Abs(new Vector2(toLocal.M21, toLocal.M22) * area.Size.Y);
        return Bounds.Around(middle, across + up).Touches(Collider.LocalBounds);
    }
}
