using System.Linq;
using System.Runtime.InteropServices;
using OggVorbisEncoder;

namespace Halvanes.Baker;

/// <summary>Sounds as bytes.</summary>
internal static class SoundFile
{
    private const float QUALITY = 0.1f;    // of music: about 116 kbit a second
    private const int LOST = 1024;         // samples that whoever unpacks the file leaves out at its start: silence, not the crack of a blow
    private const int BLOCK = 4096;        // samples that are packed at once

    /// <summary>Plain 16-bit samples.</summary>
    public static byte[] ToSamples(Samples sound, bool stereo)
    {
        short[] data = new short[sound.Length * (stereo ? 2 : 1)];
        for (int i = 0; i < sound.Length; i++)
        {
            if (stereo) (data[2 * i], data[2 * i + 1]) = (Sample(sound.Left[i]), Sample(sound.Right[i]));
            else data[i] = Sample((sound.Left[i] + sound.Right[i]) / 2f);
        }
        return MemoryMarshal.AsBytes(data.AsSpan()).ToArray();

        static short Sample(float value) => (short)Math.Clamp(MathF.Round(value * short.MaxValue), short.MinValue, short.MaxValue);
    }

    /// <summary>For a listen outside the game.</summary>
    public static byte[] ToWave(Samples sound)
    {
        const short PLAIN = 1, CHANNELS = 2, BITS = 16, FRAME = CHANNELS * BITS / 8;    // FRAME: bytes of both sides' sample
        const int HEAD = 36, FORMAT = 16;                                               // bytes that follow
        byte[] data = ToSamples(sound, true);
        using MemoryStream file = new();
        using BinaryWriter output = new(file);
        output.Write("RIFF"u8);
        output.Write(HEAD + data.Length);
        output.Write("WAVEfmt "u8);
        output.Write(FORMAT);
        output.Write(PLAIN);
        output.Write(CHANNELS);
        output.Write(Samples.RATE);
        output.Write(Samples.RATE * FRAME);
        output.Write(FRAME);
        output.Write(BITS);
        output.Write("data"u8);
        output.Write(data.Length);
        output.Write(data);
        return file.ToArray();
    }

    /// <summary>Ogg Vorbis. The loop stands in its tags LOOPSTART and LOOPLENGTH, counted in samples.</summary>
    /// <param name="loopEnd">0: it doesn't loop.</param>
    public static byte[] ToOgg(Samples sound, int loopStart, int loopEnd, bool stereo = true)
    {
        VorbisInfo info = VorbisInfo.InitVariableBitRate(2, Samples.RATE, QUALITY);
        Comments tags = new();
        if (loopEnd > 0)
        {
            tags.AddTag("LOOPSTART", $"{loopStart}");
            tags.AddTag("LOOPLENGTH", $"{loopEnd - loopStart}");
        }
        OggStream stream = new(1);
        using MemoryStream file = new();
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(tags));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        Flush(true);
        ProcessingState state = ProcessingState.Create(info);
        float[] middle = stereo ? [] : [.. sound.Left.Zip(sound.Right, (left, right) => (left + right) / 2f)];
        float[][] sides = stereo ? [sound.Left, sound.Right] : [middle, middle];
        state.WriteData([new float[LOST], new float[LOST]], LOST);
        for (int place = 0; place <= sound.Length; place += BLOCK)
        {
            state.WriteData(sides, Math.Min(BLOCK, sound.Length - place), place);
            if (place + BLOCK > sound.Length) state.WriteEndOfStream();
            while (!stream.Finished && state.PacketOut(out OggPacket packet))
            {
                stream.PacketIn(packet);
                Flush(false);
            }
        }
        Flush(true);
        return file.ToArray();

        void Flush(bool force)
        {
            while (stream.PageOut(out OggPage page, force))
            {
                file.Write(page.Header);
                file.Write(page.Body);
            }
        }
    }
}
