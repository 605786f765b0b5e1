namespace Halvanes;

/// <summary>A part of a segment's floor, in units from the level's beginning.</summary>
/// <param name="IsPit">Thorns cover it.</param>
public readonly record struct Stretch(float Left, float Right, float Top, bool IsPit)
{
    public float Width => Right - Left;
}
