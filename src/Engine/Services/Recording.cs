namespace Halvanes.Engine;

/// <summary>A sound as it lies in its bank. Only the bank's list is read at first; the data waits until somebody wants to hear it.</summary>
/// <param name="offset">Where the data begins in the bank's file.</param>
/// <param name="length">Bytes.</param>
public sealed class Recording(string path, int channels, bool loops, bool isOgg, string bank, long offset, int length)
{
    public const int RATE = 48000;    // samples a second

    private const int LAST_PAGE = 65536;    // bytes; no page of an Ogg file is longer
    private const int GRANULE = 6;          // bytes from a page's mark to the number of samples played at its end

    private float? m_duration;

    /// <summary>As the game asks for it: "event:/ui/Click".</summary>
    public string Path => path;

    /// <summary>1 can be moved between the speakers, 2 fills both.</summary>
    public int Channels => channels;
    public bool Loops => loops;

    /// <summary>Music, as an Ogg Vorbis file with its loop marks. Else plain samples of 16 bits.</summary>
    public bool IsOgg => isOgg;

    /// <summary>Seconds. A loop never ends.</summary>
    public float Duration => m_duration ??= Loops ? float.PositiveInfinity : (float)Samples() / RATE;

    public byte[] Read() => Read(0, length);

    private byte[] Read(int from, int bytes)
    {
        using FileStream file = File.OpenRead(bank);
        file.Position = offset + from;
        byte[] data = new byte[bytes];
        file.ReadExactly(data);
        return data;
    }

    private long Samples()
    {
        if (!IsOgg) return length / sizeof(short) / Channels;
        int size = Math.Min(length, LAST_PAGE);
        byte[] end = Read(length - size, size);
        int page = end.AsSpan().LastIndexOf("OggS"u8);
        return page < 0 || page + GRANULE + sizeof(long) > size ? 0 : BitConverter.ToInt64(end, page + GRANULE);
    }
}
