using System.Linq;
using System.Runtime.Intrinsics;

namespace Halvanes.Baker;

/// <summary>Loudness as the ear weighs it (ITU-R BS.1770).</summary>
internal static class Loudness
{
    public const float SILENCE = -70f;    // LUFS
    public const float FADE = 6.9f;       // e to the power of -6.9 is a thousandth: a sound that nobody hears any more

    /// <summary>Whole-piece loudness in LUFS: silence and quiet passages don't count.</summary>
    public static float Whole(Samples sound)
    {
        List<float> heard = Blocks(sound, Samples.RATE / 10, 4).Where(power => Lufs(power) > SILENCE).ToList();
        if (heard.Count == 0) return SILENCE;

        float quiet = Lufs(heard.Average()) - 10;
        return Lufs(heard.Where(power => Lufs(power) > quiet).Average());
    }

    /// <summary>The loudest eighth of a second: how loud a short effect seems.</summary>
    public static float Loudest(Samples sound) => Lufs(Blocks(sound, Samples.RATE / 80, 10).Max());

    /// <summary>What samples are multiplied with to be so many dB louder.</summary>
    public static float Gain(float decibels) => MathF.Pow(10, decibels / 20);

    private static float Lufs(float power) => -0.691f + 10 * MathF.Log10(power + 1e-12f);

    /// <summary>Mean power of blocks that overlap.</summary>
    /// <param name="hop">Samples from one block's start to the next one's.</param>
    /// <param name="size">Hops of a block.</param>
    private static List<float> Blocks(Samples sound, int hop, int size)
    {
        double[] hops = new double[(sound.Length + hop - 1) / hop];
        // The standard's two filters, for both sides at once: a head in the sound's way, then ears that hear lows less. 1 is the sample before, 2 the one before that.
        Vector128<double> x1 = default, x2 = default, head1 = default, head2 = default, ear1 = default, ear2 = default;
        for (int i = 0; i < sound.Length; i++)
        {
            Vector128<double> x = Vector128.Create((double)sound.Left[i], sound.Right[i]);
            Vector128<double> head = 1.53512485958697 * x - 2.69169618940638 * x1 + 1.19839281085285 * x2 + 1.69065929318241 * head1 - 0.73248077421585 * head2;
            Vector128<double> ear = head - 2 * head1 + head2 + 1.99004745483398 * ear1 - 0.99007225036621 * ear2;
            (x2, x1, head2, head1, ear2, ear1) = (x1, x, head1, head, ear1, ear);
            hops[i / hop] += Vector128.Dot(ear, ear);
        }
        int blocks = Math.Max(1, hops.Length - size + 1);
        return [.. Enumerable.Range(0, blocks).Select(first => (float)(hops.Skip(first).Take(size).Sum() / (size * hop)))];
    }
}
