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
    public static Drawn? Paint(string name, SKRect extent, Action<SKCanvas> paint, int border = 0, float advance = 0f)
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
        if (drawn.Trim()) return drawn;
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

    public void Dispose() => m_pixels.Dispose();

    private ReadOnlySpan<uint> Pixels => System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(m_pixels.GetPixelSpan());

    private bool Trim()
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
            if (Ink(tight with { Bottom = tight.Top + 1 }) * 2 < tight.Width) box.Top--;
            if (Ink(tight with { Top = tight.Bottom - 1 }) * 2 < tight.Width) box.Bottom++;
            if (Ink(tight with { Right = tight.Left + 1 }) * 2 < tight.Height) box.Left--;
            if (Ink(tight with { Left = tight.Right - 1 }) * 2 < tight.Height) box.Right++;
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
