using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Halvanes.Baker;

/// <summary>Loudness as the ear weighs it (ITU-R BS.1770).</summary>
internal static class Loudness
{
    /// <summary>Whole-piece loudness in LUFS: silence and quiet passages don't count.</summary>
    public static float Whole(Samples s)
    {
        List<float> blocks = Blocks(s, Samples.RATE / 10, 4).Where(p => Db(p) > -70).ToList();
        if (blocks.Count == 0) return -70;
        float gate = Db(blocks.Average()) - 10;
        return Db(blocks.Where(p => Db(p) > gate).Average());
    }

    /// <summary>The loudest eighth of a second: how loud a short effect seems.</summary>
    public static float Loudest(Samples s) => Db(Blocks(s, Samples.RATE / 80, 10).Max());

    private static float Db(float power) => -0.691f + 10 * MathF.Log10(power + 1e-12f);

    /// <summary>Mean power of overlapping blocks, each 'size' hops long.</summary>
    private static List<float> Blocks(Samples s, int hop, int size)
    {
        double[] hops = new double[(s.Length + hop - 1) / hop];
        // both sides at once
        Vector128<double> x1 = default, x2 = default, y1 = default, y2 = default, z1 = default, z2 = default;
        for (int i = 0; i < s.Length; i++)
        {
            Vector128<double> x = Vector128.Create((double)s.Left[i], s.Right[i]);
            Vector128<double> y = 1.53512485958697 * x - 2.69169618940638 * x1 + 1.19839281085285 * x2 + 1.69065929318241 * y1 - 0.73248077421585 * y2;
            Vector128<double> z = y - 2 * y1 + y2 + 1.99004745483398 * z1 - 0.99007225036621 * z2;
            (x2, x1, y2, y1, z2, z1) = (x1, x, y1, y, z1, z);
            hops[i / hop] += Vector128.Dot(z, z);
        }
        return [.. Enumerable.Range(0, Math.Max(1, hops.Length - size + 1)).Select(i => (float)(hops.Skip(i).Take(size).Sum() / (size * hop)))];
    }
}
