namespace Halvanes.Engine;

// What the earth hides is cut off: sky and woods end where it begins.
public sealed partial class DrawList
{
    private const float SEAM = 0.001f;    // of half a screen: covers that lie no farther apart hide what is behind both

    private readonly List<Bounds> m_covers = [];    // on the screen
    private int m_covered;                          // quads that lie behind them

    /// <param name="min">Its lower left corner, in the world.</param>
    internal void Cover(Vector3 min, Vector3 max)
    {
        Bounds cover = new(Seen(min, false), Seen(max, false));
        if (cover.Min.Y > -1f || cover.Max.Y <= -1f) return;    // something shows below it, or it lies below the screen
        m_covers.Add(cover);
        m_covered = Quads;
    }

    /// <summary>When the world is in the list.</summary>
    internal void CutCovered()
    {
        float highest = -1f;
        foreach (Bounds cover in m_covers) highest = MathF.Max(highest, cover.Max.Y);
        for (int first = 0; first < m_covered * 4; first += 4)
        {
            Span<Corner> quad = Corners.AsSpan(first, 4);
            if (quad[0].Place.Y != quad[2].Place.Y || quad[1].Place.Y != quad[3].Place.Y) continue;    // it leans
            Vector2 lower = Seen(quad[0].Place, false), upper = Seen(quad[3].Place, false);
            if (lower.Y >= highest || upper.Y <= lower.Y) continue;
            float left = Seen(quad[1].Place, false).X, right = Seen(quad[2].Place, false).X;    // grass in the wind is no upright rectangle
            float height = HeightOver(MathF.Min(MathF.Min(left, right), MathF.Min(lower.X, upper.X)), MathF.Max(MathF.Max(left, right), MathF.Max(lower.X, upper.X)));
            if (height <= lower.Y) continue;
            float share = MathF.Min((height - lower.Y) / (upper.Y - lower.Y), 1f);
            quad[0] = Between(quad[0], quad[1], share);
            quad[2] = Between(quad[2], quad[3], share);
        }
    }

    /// <summary>Up to where all is covered from here to there.</summary>
    private float HeightOver(float left, float right)
    {
        (left, right) = (MathF.Max(left, -1f), MathF.Min(right, 1f));
        float height = float.MaxValue, open = right - left;
        foreach (Bounds cover in m_covers)
        {
            float common = MathF.Min(right, cover.Max.X) - MathF.Max(left, cover.Min.X);
            if (common <= 0f) continue;
            height = MathF.Min(height, cover.Max.Y);
            open -= common;
        }
        return open <= SEAM ? height : -1f;
    }

    private static Corner Between(in Corner from, in Corner to, float share) =>
        new(Vector3.Lerp(from.Place, to.Place, share), from.Colour.Towards(to.Colour, share), Vector2.Lerp(from.InSheet, to.InSheet, share));
}
