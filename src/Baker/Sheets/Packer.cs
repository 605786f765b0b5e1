using System.Linq;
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

    public static Sheet Pack(List<Drawn> drawn, float scale, Dictionary<(char, char), float>? kerning = null, bool loose = false)
    {
        List<Item> parts = [];
        Dictionary<Drawn, Bounds[]> pieces = drawn.ToDictionary(part => part, part => part.FindPieces());
        foreach (Drawn part in drawn)
        {
            if (loose && pieces[part].Length > 0) parts.AddRange(pieces[part].Select(piece => new Item(part, piece, (int)piece.Size.X, (int)piece.Size.Y)));
            else parts.Add(new Item(part, null, part.Box.Width, part.Box.Height));
        }
        parts.Sort((left, right) => (right.Height, right.Width, left.Part.Name).CompareTo((left.Height, left.Width, right.Part.Name)));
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
        Dictionary<(Drawn, Bounds?), Vector2> at = [];
        for (int i = 0; i < parts.Count; i++)
        {
            (Drawn part, Bounds? piece, _, _) = parts[i];
            Span<uint> sheet = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan());
            if (piece is { } one) part.CopyPieceTo(sheet, width, best[i].X, best[i].Y, one);
            else part.CopyTo(sheet, width, best[i].X, best[i].Y);
            at[(part, piece)] = new Vector2(best[i].X, best[i].Y);
        }
        SimplifyEdges(MemoryMarshal.Cast<byte, uint>(pixels.AsSpan()), width);
        SheetPart[] packed = [.. drawn.OrderByDescending(part => part.Box.Height).ThenBy(part => part.Name, StringComparer.Ordinal).Select(part =>
        {
            Vector2 corner = at.GetValueOrDefault((part, null));
            return new SheetPart(part.Name, (int)corner.X, (int)corner.Y, part.Box.Width, part.Box.Height, new Vector2(-part.Box.Left, -part.Box.Top), part.Border, part.Advance)
            {
                Pieces = pieces[part],
                Places = [.. pieces[part].Select(piece => at.TryGetValue((part, piece), out Vector2 own) ? own : corner + piece.Min)],
            };
        })];
        return new Sheet(width, height, scale, packed, kerning ?? [], SheetRuns.Pack(pixels, width));
    }

    /// <summary>Smooth edges get colours in steps of eight: nobody sees it, and the file is a quarter smaller. Areas and soft shades stay as they are.</summary>
    private static void SimplifyEdges(Span<uint> sheet, int width)
    {
        const int SHADE = 8;    // of 255
        uint[] old = sheet.ToArray();
        for (int at = width + 1; at < sheet.Length - width - 1; at++)
        {
            uint pixel = old[at], left = old[at - 1], right = old[at + 1], above = old[at - width], below = old[at + width];
            if (pixel == left || pixel == right || pixel == above || pixel == below) continue;
            if (Math.Max(Math.Max(Distance(pixel, left), Distance(pixel, right)), Math.Max(Distance(pixel, above), Distance(pixel, below))) < SHADE) continue;
            uint alpha = pixel >> 24, rounded = alpha == 255 ? 255 : Round(alpha, 255);
            sheet[at] = rounded << 24 | Round(pixel >> 16 & 255, rounded) << 16 | Round(pixel >> 8 & 255, rounded) << 8 | Round(pixel & 255, rounded);
        }

        static uint Round(uint value, uint most) => Math.Min((value + SHADE / 2) / SHADE * SHADE, most);
    }

    /// <summary>Of the channel that differs most.</summary>
    private static int Distance(uint left, uint right)
    {
        int most = 0;
        for (int shift = 0; shift < 32; shift += 8) most = Math.Max(most, Math.Abs((int)(left >> shift & 255) - (int)(right >> shift & 255)));
        return most;
    }

    private readonly record struct Item(Drawn Part, Bounds? Piece, int Width, int Height);

    /// <summary>Each part goes where it ends highest up. Returns the height of all; more than the largest if one is too wide.</summary>
    private static int Lay(List<Item> parts, int width, SKPointI[] places)
    {
        List<(int X, int Y)> steps = [(0, 0)];    // the lower edge of what lies already, from left to right
        int height = 0;
        for (int i = 0; i < parts.Count; i++)
        {
            int wide = parts[i].Width + FRAME * 2, high = parts[i].Height + FRAME * 2;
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
