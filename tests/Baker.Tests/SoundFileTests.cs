using Halvanes.Baker;
using NVorbis;

namespace Halvanes.Tests;

public sealed class SoundFileTests
{
    /// <summary>A blow is its first hundredth of a second.</summary>
    [Test]
    public void ASoundKeepsItsFirstMoment([Values] bool stereo)
    {
        const int PLACE = 100;    // samples from its start
        Samples sound = new(9600);
        for (int i = 0; i < 400; i++) sound.Left[PLACE + i] = sound.Right[PLACE + i] = 0.8f * MathF.Sin(i * 0.3f) * (1f - i / 400f);
        using VorbisReader file = new(new MemoryStream(SoundFile.ToOgg(sound, 0, 0, stereo)), true);
        float[] heard = new float[2 * sound.Length];
        int got = 0;
        for (int read; got < heard.Length && (read = file.ReadSamples(heard, got, heard.Length - got)) > 0;) got += read;
        float apart = 0f;
        for (int i = 0; i < 600; i++) apart = MathF.Max(apart, MathF.Abs(heard[2 * i] - sound.Left[i]));
        Assert.That(got, Is.EqualTo(heard.Length));
        Assert.That(apart, Is.LessThan(0.1f));
    }
}
