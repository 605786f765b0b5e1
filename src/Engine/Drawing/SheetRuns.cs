using System.Runtime.InteropServices;

namespace Halvanes.Engine;

/// <summary>A sheet's pixels as runs: drawings are plain areas, so most pixels are as the one above or before them. So they need a twentieth of the room, in files and in memory, and are unpacked in no time.</summary>
/// <param name="Runs">How many pixels of which kind follow each other.</param>
/// <param name="Colours">Of those that are written out.</param>
public sealed record SheetRuns(byte[] Runs, byte[] Colours)
{
    private const byte ABOVE = 0x00, BEFORE = 0x40, NEW = 0x80, KIND = 0xC0;    // as the row above; as the pixel before; written out
    private const int SHORT = 63;                                               // a run's length less one, in its first byte; what is beyond follows
    private const int MORE = 0x80;                                              // of the bytes that follow: not the last one

    public static SheetRuns Pack(byte[] pixels, int width)
    {
        ReadOnlySpan<uint> all = MemoryMarshal.Cast<byte, uint>(pixels);
        using MemoryStream runs = new(), colours = new();
        for (int at = 0; at < all.Length;)
        {
            int above = at < width ? 0 : all[at..].CommonPrefixLength(all[(at - width)..]);
            int before = all[at..].IndexOfAnyExcept(at == 0 ? 0 : all[at - 1]);
            if (before < 0) before = all.Length - at;
            int length = Math.Max(above, before);
            if (length > 0)
            {
                Write(runs, above >= before ? ABOVE : BEFORE, length);
            }
            else
            {
                length = 1;
                while (at + length < all.Length && IsNew(all, at + length, width)) length++;
                Write(runs, NEW, length);
                colours.Write(pixels, at * sizeof(uint), length * sizeof(uint));
            }
            at += length;
        }
        return new SheetRuns(runs.ToArray(), colours.ToArray());
    }

    /// <summary>Neither as the one before it nor as the one above.</summary>
    private static bool IsNew(ReadOnlySpan<uint> all, int at, int width) => all[at] != all[at - 1] && (at < width || all[at] != all[at - width]);

    /// <summary>A few rows at a time: nobody has to hold them all.</summary>
    /// <param name="strip">Room for them, and above them for the row before.</param>
    /// <param name="take">Told the first one's number, and how many they are.</param>
    public void Unpack(int width, int height, uint[] strip, Action<int, int> take)
    {
        ReadOnlySpan<uint> written = MemoryMarshal.Cast<byte, uint>(Colours);
        int next = 0, kind = 0, left = 0, most = strip.Length / width - 1;
        strip.AsSpan(0, width).Clear();
        for (int row = 0; row < height; row += most)
        {
            int rows = Math.Min(most, height - row);
            Span<uint> all = strip.AsSpan(0, (rows + 1) * width);
            for (int at = width, length; at < all.Length; at += length, left -= length)
            {
                if (left == 0)
                {
                    if (next == Runs.Length) throw new InvalidDataException("The sheet is damaged.");
                    kind = Runs[next] & KIND;
                    left = Read(Runs, ref next);
                }
                length = Math.Min(left, all.Length - at);
                Span<uint> run = all.Slice(at, length);
                if (kind == BEFORE)
                {
                    run.Fill(all[at - 1]);
                }
                else if (kind == NEW)
                {
                    if (length > written.Length) throw new InvalidDataException("The sheet is damaged.");
                    written[..length].CopyTo(run);
                    written = written[length..];
                }
                else
                {
                    for (int done = 0; done < length; done += width)    // a row at a time: the next one copies it
                        all.Slice(at + done - width, Math.Min(width, length - done)).CopyTo(run[done..]);
                }
            }
            take(row, rows);
            all[^width..].CopyTo(strip);
        }
    }

    private static void Write(MemoryStream runs, byte kind, int length)
    {
        int rest = length - 1 - SHORT;
        runs.WriteByte((byte)(kind + Math.Min(length - 1, SHORT)));
        for (; rest >= MORE; rest >>= 7) runs.WriteByte((byte)(rest | MORE));
        if (rest >= 0) runs.WriteByte((byte)rest);
    }

    private static int Read(ReadOnlySpan<byte> runs, ref int next)
    {
        int length = (runs[next++] & SHORT) + 1;
        if (length <= SHORT) return length;
        for (int shift = 0; next < runs.Length; shift += 7)
        {
            byte more = runs[next++];
            length += (more & (MORE - 1)) << shift;
            if (more < MORE) break;
        }
        return length > 0 ? length : throw new InvalidDataException("The sheet is damaged.");
    }
}
