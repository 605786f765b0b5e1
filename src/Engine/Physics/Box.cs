namespace Halvanes.Engine;

/// <summary>A collider as a search reads it, copied when it has moved.</summary>
/// <param name="FirstColumn">The first column of the grid that holds it.</param>
/// <param name="IsTurned">Its bounds are larger than the box.</param>
internal readonly record struct Box(Bounds Bounds, BoxCollider Collider, int FirstColumn, bool IsTurned)
{
    /// <summary>The bounds are known to touch.</summary>
    public bool Touches(Bounds area) => !IsTurned || TurnedTouches(area);

    /// <summary>Not a number when the beam misses.</summary>
    public float DistanceOf(in Beam beam) => IsTurned ? TurnedDistanceOf(beam) : beam.DistanceTo(Bounds);

    private float TurnedDistanceOf(in Beam beam)
    {
        bool hasSize = Matrix3x2.Invert(Collider.Object.WorldMatrix, out Matrix3x2 toLocal);
        return hasSize ? beam.SeenFrom(toLocal).DistanceTo(Collider.LocalBounds) : float.NaN;
    }

    /// <summary>Two boxes are apart when they are so along the sides of one of them.</summary>
    private bool TurnedTouches(Bounds area)
    {
        if (!Matrix3x2.Invert(Collider.Object.WorldMatrix, out Matrix3x2 toLocal)) return false;
        return area.SeenThrough(toLocal).Touches(Collider.LocalBounds);
    }
}
