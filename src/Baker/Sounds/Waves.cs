using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Halvanes.Baker;

/// <summary>One period of each wave, three tables an octave, none with partials above 20 kHz: no aliasing.</summary>
internal static class Waves
{
    public const int SIZE = 2048;
    private const int COUNT = 31;
    private static readonly float[][] SAW = Build(k => 2 / (MathF.PI * k));
    private static readonly float[][] TRIANGLE = Build(k => k % 2 == 0 ? 0 : 8 / (MathF.PI * MathF.PI * k * k) * (k % 4 == 1 ? 1 : -1));
    private static readonly float[] SINE = Build(k => k == 1 ? 1 : 0)[^1];

    public static float[] Saw(float hz) => SAW[Index(hz)];
    public static float[] Triangle(float hz) => TRIANGLE[Index(hz)];
    public static float[] Sine => SINE;

    /// <summary>Reads a table at a phase from 0 to 1.</summary>
    public static float Read(float[] table, float phase)
    {
        float place = phase * SIZE;
        int i = (int)place;
        float a = table[i & SIZE - 1], b = table[i + 1 & SIZE - 1];
        return a + (b - a) * (place - i);
    }

    private static int Index(float hz) => Math.Clamp((int)MathF.Ceiling(3 * MathF.Log2(hz / 20)), 0, COUNT - 1);

    private static float[][] Build(Func<int, float> strength)
    {
        float[][] tables = new float[COUNT][];
        float[] sum = new float[SIZE];
        for (int t = COUNT - 1, k = 1; t >= 0; t--)
        {
            for (int top = Math.Max(1, (int)(20000 / (20 * MathF.Pow(2, t / 3f)))); k <= top; k++)
            {
                if (strength(k) is var s and not 0)
                    for (int i = 0; i < SIZE; i++) sum[i] += s * MathF.Sin(MathF.Tau * (k * i % SIZE) / SIZE);
            }

            tables[t] = (float[])sum.Clone();
        }
        return tables;
    }
}
