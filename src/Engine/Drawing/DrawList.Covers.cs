namespace Halvanes.Engine;

// What earth and walls hide is cut off: sky and woods end where these begin.
public sealed partial class DrawList
{
    private const float SEAM = 0.001f;    // of half a screen: earth that lies no farther apart hides what is behind both

    private readonly List<Hidden> m_earth = [], m_walls = [];

    /// <summary>An area that begins below the screen. Of two, none lies behind the other.</summary>
    /// <param name="min">Its lower left corner, in the world.</param>
    internal void Cover(Vector3 min, Vector3 max)
    {
        Bounds area = new(Seen(min, false), Seen(max, false));
        if (area.Min.Y <= -1f && area.Max.Y > -1f) m_earth.Add(new Hidden(area, Quads));
    }

    /// <summary>The quads from this one on are a wall. Nothing shows through it, unless it fades.</summary>
    internal void Cover(int firstQuad)
    {
        if (firstQuad == Quads || IsClear(firstQuad)) return;
        m_walls.Add(new Hidden(Bounds.Between(Seen(firstQuad * 4, false), Seen(Quads * 4 - 1, false)), firstQuad));
    }

    /// <summary>When the world is in the list.</summary>
    internal void CutCovered()
    {
        int last = Math.Max(m_earth.Count > 0 ? m_earth[^1].Before : 0, m_walls.Count > 0 ? m_walls[^1].Before : 0);
        for (int quad = 0; quad < last; quad++)
        {
            Span<Corner> corners = Corners.AsSpan(quad * 4, 4);
            if (corners[0].Place.Y != corners[2].Place.Y || corners[1].Place.Y != corners[3].Place.Y) continue;    // it leans
            Vector2 first = Seen(corners[0].Place, false), second = Seen(corners[1].Place, false);
            float low = first.Y, high = second.Y, height = high - low;
            if (height <= 0f || low >= 1f || high <= -1f) continue;
            float third = Seen(corners[2].Place, false).X, fourth = Seen(corners[3].Place, false).X;    // grass in the wind is no upright rectangle
            float left = MathF.Max(MathF.Min(MathF.Min(first.X, second.X), MathF.Min(third, fourth)), -1f);
            float right = MathF.Min(MathF.Max(MathF.Max(first.X, second.X), MathF.Max(third, fourth)), 1f);
            if (left >= right) continue;
            (float from, float to) = FindOpen(quad, left, right, low, high);
            if (from <= low && to >= high) continue;
            (Corner lowerLeft, Corner upperLeft, Corner lowerRight, Corner upperRight) = (corners[0], corners[1], corners[2], corners[3]);
            (float start, float rest) = ((from - low) / height, (MathF.Max(from, to) - low) / height);
            corners[0] = Between(lowerLeft, upperLeft, start);
            corners[1] = Between(lowerLeft, upperLeft, rest);
            corners[2] = Between(lowerRight, upperRight, start);
            corners[3] = Between(lowerRight, upperRight, rest);
        }
    }

    /// <summary>What is still seen of a quad, from bottom to top.</summary>
    private (float Low, float High) FindOpen(int quad, float left, float right, float low, float high)
    {
        float earth = high, open = right - left;
        foreach (Hidden one in m_earth)
        {
            float common = MathF.Min(right, one.Area.Max.X) - MathF.Max(left, one.Area.Min.X);
            if (common <= 0f || quad >= one.Before) continue;
            earth = MathF.Min(earth, one.Area.Max.Y);
            open -= common;
        }
        if (open <= SEAM) low = MathF.Max(low, earth);
        for (float before = float.MaxValue; high > low && high - low < before;)    // one wall can stand on another
        {
            before = high - low;
            foreach (Hidden wall in m_walls)
            {
                if (quad >= wall.Before || wall.Area.Min.X > left || wall.Area.Max.X < right) continue;
                if (wall.Area.Min.Y <= MathF.Max(low, -1f)) low = MathF.Max(low, MathF.Min(wall.Area.Max.Y, high));
                else if (wall.Area.Max.Y >= MathF.Min(high, 1f)) high = MathF.Max(low, MathF.Min(wall.Area.Min.Y, high));
            }
        }
        return (low, high);
    }

    private static Corner Between(in Corner from, in Corner to, float share) =>
        new(Vector3.Lerp(from.Place, to.Place, share), from.Colour.Towards(to.Colour, share), Vector2.Lerp(from.InSheet, to.InSheet, share));

    /// <param name="Area">On the screen.</param>
    /// <param name="Before">Quads before this one lie behind it.</param>
    private readonly record struct Hidden(Bounds Area, int Before);
}
