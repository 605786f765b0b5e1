using System.Numerics;
using System.Runtime.InteropServices;

namespace Halvanes.Baker;

/// <summary>Two channels of samples at 48 kHz.</summary>
internal sealed class Samples(int length)
{
    public const int RATE = 48000;    // a second

    public float[] Left { get; } = new float[length];
    public float[] Right { get; } = new float[length];
    public float[][] Sides => [Left, Right];
    public int Length => Left.Length;

    /// <summary>Adds another sound from a place on; what passes the end is dropped.</summary>
    public void Add(Samples other, int place, float gain)
    {
        int count = Math.Min(other.Length, Length - place);
        if (count <= 0) return;
        Mix(other.Left.AsSpan(0, count), Left.AsSpan(place, count), gain);
        Mix(other.Right.AsSpan(0, count), Right.AsSpan(place, count), gain);
    }

    public void Scale(float gain) => Scale(gain, gain);

    public void Scale(float left, float right)
    {
        for (int i = 0; i < Length; i++)
        {
            Left[i] *= left;
            Right[i] *= right;
        }
    }

    /// <summary>Both sides play the middle.</summary>
    public void Join()
    {
        for (int i = 0; i < Length; i++) Left[i] = Right[i] = (Left[i] + Right[i]) / 2f;
    }

    public void Clear()
    {
        Array.Clear(Left);
        Array.Clear(Right);
    }

    public Samples Cut(int length)
    {
        Samples cut = new(length);
        cut.Add(this, 0, 1);
        return cut;
    }

    /// <summary>A loop with so many samples of its end before it, and of its start behind it.</summary>
    public Samples GoOn(int margin)
    {
        Samples more = new(Length + 2 * margin);
        for (int i = 0; i < more.Length; i++)
        {
            int from = (i + Length - margin % Length) % Length;
            (more.Left[i], more.Right[i]) = (Left[from], Right[from]);
        }
        return more;
    }

    public float Peak()
    {
        float peak = 0;
        for (int i = 0; i < Length; i++) peak = Math.Max(peak, Math.Max(Math.Abs(Left[i]), Math.Abs(Right[i])));
        return peak;
    }

    private static void Mix(ReadOnlySpan<float> from, Span<float> to, float gain)
    {
        ReadOnlySpan<Vector<float>> wideFrom = MemoryMarshal.Cast<float, Vector<float>>(from);
        Span<Vector<float>> wideTo = MemoryMarshal.Cast<float, Vector<float>>(to);
        for (int i = 0; i < wideTo.Length; i++) wideTo[i] += wideFrom[i] * gain;
        for (int i = wideTo.Length * Vector<float>.Count; i < to.Length; i++) to[i] += from[i] * gain;
    }
}
