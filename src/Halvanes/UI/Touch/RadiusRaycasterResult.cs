namespace Halvanes;

/// <summary>What one page answers to a touch.</summary>
/// <param name="Inside">The touch lies in the element's core.</param>
/// <param name="Distance">From there; squared.</param>
internal readonly record struct RadiusRaycasterResult(Visual Visual, bool Inside, float Distance, int Order)
{
    /// <summary>Negative: a is meant.</summary>
    public static int Compare(in RadiusRaycasterResult a, in RadiusRaycasterResult b)
    {
        if (a.Inside != b.Inside) return a.Inside ? -1 : 1;
        if (!a.Inside && a.Distance != b.Distance) return a.Distance.CompareTo(b.Distance);
        return b.Order.CompareTo(a.Order);
    }
}
