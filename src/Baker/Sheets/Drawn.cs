using System.Linq;
using System.Numerics;
using SkiaSharp;

namespace Halvanes.Baker;

/// <summary>A painted part, cut to what is seen, on its way into a sheet.</summary>
internal sealed class Drawn : IDisposable
{
    private const int ROOM = 8;    // pixels around it, as some drawings reach farther than they tell

    private readonly SKBitmap m_pixels;
    private readonly SKPointI m_shift;    // from places in the part to pixels of the bitmap

    private Drawn(string name, SKBitmap pixels, SKPointI shift, SKRectI box)
    {
        Name = name;
        m_pixels = pixels;
        m_shift = shift;
        Box = box;
    }

    public string Name { get; }

    /// <summary>What is seen of it, from its own 0,0.</summary>
    public SKRectI Box { get; private set; }

    public int Border { get; init; }
    public float Advance { get; init; }

    /// <param name="extent">All that it may cover. Null when nothing of it is seen.</param>
    /// <param name="turns">It never joins a neighbour: all its sides stay smooth.</param>
    public static Drawn? Paint(string name, SKRect extent, Action<SKCanvas> paint, int border = 0, float advance = 0f, bool turns = false)
    {
        SKRectI room = SKRectI.Ceiling(extent, true);
        room.Inflate(ROOM, ROOM);
        SKBitmap pixels = new(room.Width, room.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using (SKCanvas canvas = new(pixels))
        {
            canvas.Clear();
            canvas.Translate(-room.Left, -room.Top);
            paint(canvas);
        }
        Drawn drawn = new(name, pixels, new SKPointI(-room.Left, -room.Top), room) { Border = border, Advance = advance };
        if (drawn.Trim(turns)) return drawn;
        drawn.Dispose();
        return null;
    }

    /// <summary>A space: nothing but its width.</summary>
    public static Drawn Clear(string name, float advance) => new(name, new SKBitmap(1, 1, SKColorType.Rgba8888, SKAlphaType.Premul), default, new SKRectI(0, 0, 1, 1)) { Advance = advance };

    /// <summary>With its outermost pixels once more around it: what joins a neighbour shows no seam.</summary>
    public void CopyTo(Span<uint> sheet, int width, int x, int y)
    {
        ReadOnlySpan<uint> source = Pixels;
        for (int row = -1; row <= Box.Height; row++)
        {
            int from = (Math.Clamp(row, 0, Box.Height - 1) + Box.Top + m_shift.Y) * m_pixels.Width + Box.Left + m_shift.X;
            int to = (y + row) * width + x;
            source.Slice(from, Box.Width).CopyTo(sheet[to..]);
            sheet[to - 1] = source[from];
            sheet[to + Box.Width] = source[from + Box.Width - 1];
        }
    }

    /// <summary>With what lies around it in the drawing, so that it joins the next piece without a seam.</summary>
    public void CopyPieceTo(Span<uint> sheet, int width, int x, int y, Bounds piece)
    {
        ReadOnlySpan<uint> source = Pixels;
        for (int row = -1; row <= piece.Size.Y; row++)
        {
            int from = (Math.Clamp(row + (int)piece.Min.Y, 0, Box.Height - 1) + Box.Top + m_shift.Y) * m_pixels.Width + Box.Left + m_shift.X;
            for (int column = -1; column <= piece.Size.X; column++)
                sheet[(y + row) * width + x + column] = source[from + Math.Clamp(column + (int)piece.Min.X, 0, Box.Width - 1)];
        }
    }

    /// <summary>Cuts the clear areas off a large part: painting them would cost as much as the rest.</summary>
    /// <returns>In pixels, from its upper left corner. Empty when it isn't worth it.</returns>
    public Bounds[] FindPieces()
    {
        const int LARGE = 96, CELL = 24;    // pixels
        const float WORTH = 0.8f;           // of its area
        if (Border > 0 || (Box.Width < LARGE && Box.Height < LARGE)) return [];
        List<SKRectI> pieces = [];
        for (int top = Box.Top; top < Box.Bottom; top += CELL)
        {
            int bottom = Math.Min(top + CELL, Box.Bottom);
            for (int left = Box.Left; left < Box.Right; left += CELL)
            {
                SKRectI cell = new(left, top, Math.Min(left + CELL, Box.Right), bottom), around = cell;
                around.Inflate(1, 1);       // its neighbours' colours reach half a pixel over the edge
                if (Ink(SKRectI.Intersect(around, Box)) == 0) continue;
                if (pieces.Count > 0 && pieces[^1].Top == top && pieces[^1].Right == left) pieces[^1] = pieces[^1] with { Right = cell.Right };
                else pieces.Add(cell);
            }
        }
        JoinColumns(pieces);
        if (pieces.Sum(piece => piece.Width * piece.Height) > Box.Width * Box.Height * WORTH) return [];
        Vector2 corner = new(Box.Left, Box.Top);
        return [.. pieces.Select(piece => new Bounds(new Vector2(piece.Left, piece.Top) - corner, new Vector2(piece.Right, piece.Bottom) - corner))];
    }

    public void Dispose() => m_pixels.Dispose();

    private ReadOnlySpan<uint> Pixels => System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(m_pixels.GetPixelSpan());

    /// <summary>Pieces of the same width that lie on each other are one.</summary>
    private static void JoinColumns(List<SKRectI> pieces)
    {
        for (int i = 0; i < pieces.Count; i++)
        {
            for (int below = i + 1; below < pieces.Count; below++)
            {
                if (pieces[below].Left != pieces[i].Left || pieces[below].Right != pieces[i].Right || pieces[below].Top != pieces[i].Bottom) continue;
                pieces[i] = pieces[i] with { Bottom = pieces[below].Bottom };
                pieces.RemoveAt(below--);
            }
        }
    }

    private bool Trim(bool turns)
    {
        SKRectI box = Box;
        while (box.Height > 0 && Ink(box with { Bottom = box.Top + 1 }) == 0) box.Top++;
        if (box.Height == 0) return false;
        while (Ink(box with { Top = box.Bottom - 1 }) == 0) box.Bottom--;
        while (Ink(box with { Right = box.Left + 1 }) == 0) box.Left++;
        while (Ink(box with { Left = box.Right - 1 }) == 0) box.Right--;

        // A round side keeps one clear line, so that it stays smooth when the part is turned. A straight one may join a neighbour.
        if (Border == 0)
        {
            SKRectI tight = box;
            if (turns || Ink(tight with { Bottom = tight.Top + 1 }) * 2 < tight.Width) box.Top--;
            if (turns || Ink(tight with { Top = tight.Bottom - 1 }) * 2 < tight.Width) box.Bottom++;
            if (turns || Ink(tight with { Right = tight.Left + 1 }) * 2 < tight.Height) box.Left--;
            if (turns || Ink(tight with { Left = tight.Right - 1 }) * 2 < tight.Height) box.Right++;
        }
        Box = SKRectI.Intersect(box, Box);
        return true;
    }

    /// <summary>How many of these pixels are not clear.</summary>
    private int Ink(SKRectI area)
    {
        ReadOnlySpan<uint> pixels = Pixels;
        int count = 0;
        for (int y = area.Top + m_shift.Y; y < area.Bottom + m_shift.Y; y++)
        {
            ReadOnlySpan<uint> row = pixels.Slice(y * m_pixels.Width + area.Left + m_shift.X, area.Width);
            count += row.Length - System.MemoryExtensions.Count(row, 0u);
        }
        return count;
    }
}
