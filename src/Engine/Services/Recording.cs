namespace Halvanes.Engine;

/// <summary>A sound as it lies in its bank. Only the bank's list is read at first; the data waits until somebody wants to hear it.</summary>
/// <param name="seconds">How long it is.</param>
/// <param name="offset">Where the data begins in the bank's file.</param>
/// <param name="length">Bytes.</param>
public sealed class Recording(string path, int channels, bool loops, bool isMusic, float seconds, string bank, long offset, int length)
{
    public const int BANK = 0x324B4E42;    // a bank's first four bytes, "BNK2": another form has another number
    public const int RATE = 48000;         // samples a second

    /// <summary>As the game asks for it: "event:/ui/Click".</summary>
    public string Path => path;

    /// <summary>1 can be moved between the speakers, 2 fills both.</summary>
    public int Channels => channels;
    public bool Loops => loops;

    /// <summary>Long, and perhaps with loop marks: decoded while it plays.</summary>
    public bool IsMusic => isMusic;

    /// <summary>Seconds. A loop never ends.</summary>
    public float Duration { get; } = loops ? float.PositiveInfinity : seconds;

    /// <summary>An Ogg Vorbis file.</summary>
    public byte[] Read()
    {
        using FileStream file = File.OpenRead(bank);
        file.Position = offset;
        byte[] data = new byte[length];
        file.ReadExactly(data);
        return data;
    }
}
