using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Halvanes.Baker;

/// <summary>Lays parts into one picture that is as small as it can be.</summary>
internal static class Packer
{
    private const int LARGEST = 4096;    // pixels wide and high that every graphics card takes
    private const int STEP = 64;         // pixels between two widths that are tried
    private const int FRAME = 2;         // pixels around each part: its outermost ones once more, and one clear

    public static Sheet Pack(List<Drawn> parts, float scale, Dictionary<string, float>? kerning = null)
    {
        parts.Sort((left, right) => (right.Box.Height, right.Box.Width, left.Name).CompareTo((left.Box.Height, left.Box.Width, right.Name)));
        SKPointI[] places = new SKPointI[parts.Count], best = [];
        int width = 0, height = LARGEST;
        for (int tried = STEP; tried <= LARGEST; tried += STEP)
        {
            int bottom = Lay(parts, tried, places);
            if (bottom > LARGEST || (width != 0 && (long)tried * bottom >= (long)width * height)) continue;
            (width, height) = (tried, bottom);
            best = [.. places];
        }
        if (width == 0) throw new InvalidDataException($"its parts need more than {LARGEST} x {LARGEST} pixels");

        byte[] pixels = new byte[width * height * 4];
        SheetPart[] packed = new SheetPart[parts.Count];
        for (int i = 0; i < parts.Count; i++)
        {
            Drawn part = parts[i];
            part.CopyTo(MemoryMarshal.Cast<byte, uint>(pixels.AsSpan()), width, best[i].X, best[i].Y);
            packed[i] = new SheetPart(part.Name, best[i].X, best[i].Y, part.Box.Width, part.Box.Height, new Vector2(-part.Box.Left, -part.Box.Top), part.Border, part.Advance) { Pieces = part.FindPieces() };
        }
        return new Sheet(width, height, scale, packed, kerning ?? [], pixels);
    }

    /// <summary>Each part goes where it ends highest up. Returns the height of all; more than the largest if one is too wide.</summary>
    private static int Lay(List<Drawn> parts, int width, SKPointI[] places)
    {
        List<(int X, int Y)> steps = [(0, 0)];    // the lower edge of what lies already, from left to right
        int height = 0;
        for (int i = 0; i < parts.Count; i++)
        {
            int wide = parts[i].Box.Width + FRAME * 2, high = parts[i].Box.Height + FRAME * 2;
            (int x, int y, int first) = (0, int.MaxValue, -1);
            for (int step = 0; step < steps.Count && steps[step].X + wide <= width; step++)
            {
                int top = 0;
                for (int below = step; below < steps.Count && steps[below].X < steps[step].X + wide; below++) top = Math.Max(top, steps[below].Y);
                if (top < y) (x, y, first) = (steps[step].X, top, step);
            }
            if (first < 0) return int.MaxValue;

            places[i] = new SKPointI(x + FRAME, y + FRAME);
            height = Math.Max(height, y + high);
            int last = first;    // the one under its right end
            while (last + 1 < steps.Count && steps[last + 1].X <= x + wide) last++;
            int after = steps[last].Y;
            steps.RemoveRange(first, last - first + 1);
            steps.Insert(first, (x, y + high));
            if (x + wide < width) steps.Insert(first + 1, (x + wide, after));
        }
        return height;
    }
}
