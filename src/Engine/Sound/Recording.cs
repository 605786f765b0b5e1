namespace Halvanes.Engine;

/// <summary>A sound as it lies in its bank. Only the bank's list is read at first; the data waits until somebody wants to hear it.</summary>
/// <param name="vary">Semitones from its lowest pitch to its highest.</param>
/// <param name="bar">Of music: the seconds of a bar.</param>
/// <param name="warns">All else steps aside for it.</param>
/// <param name="seconds">How long it is.</param>
/// <param name="head">With what its data begins, as that of all in its bank.</param>
/// <param name="offset">Where the rest lies in the bank's file.</param>
/// <param name="length">Bytes.</param>
public sealed class Recording(string path, int channels, bool loops, bool isMusic, float vary, float bar, bool warns, float seconds, string bank, byte[] head, long offset, int length)
{
    public const int BANK = 0x364B4E42;    // a bank's first four bytes, "BNK6": another form has another number
    public const int RATE = 48000;         // samples a second

    public const int MARGIN = 2400;        // samples that a loop which is no music goes on, before its start and behind its end: packing spoils the ends

    private const float LONG = 10f;        // seconds

    /// <summary>As the game asks for it: "event:/ui/Click".</summary>
    public string Path => path;

    /// <summary>All takes of one sound have the same: their paths end in different numbers.</summary>
    internal string Family { get; } = path.TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9');

    /// <summary>1 can be moved between the speakers, 2 fills both.</summary>
    public int Channels => channels;
    public bool Loops => loops;

    /// <summary>Semitones between the lowest and the highest pitch at which it is played: what repeats would sound like a machine. 0: it is in tune.</summary>
    public float Vary => vary;

    /// <summary>Seconds. 0: it has none.</summary>
    public float Bar => bar;

    /// <summary>While it sounds, all that warns of nothing is softer.</summary>
    public bool Warns => warns;

    /// <summary>It may have loop marks, and is decoded while it plays. So is the air of a level: nothing waits for all of it.</summary>
    public bool IsMusic => isMusic || seconds > LONG;

    /// <summary>Seconds. A loop never ends.</summary>
    public float Duration { get; } = loops ? float.PositiveInfinity : seconds;

    /// <summary>Of each channel, once round if it loops.</summary>
    public int Samples => (int)MathF.Round(seconds * RATE);

    /// <summary>An Ogg Vorbis file.</summary>
    public byte[] Read()
    {
        using FileStream file = File.OpenRead(bank);
        file.Position = offset;
        byte[] data = new byte[head.Length + length];
        head.CopyTo(data, 0);
        file.ReadExactly(data.AsSpan(head.Length));
        return data;
    }
}
