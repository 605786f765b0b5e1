using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Halvanes.Baker;

/// <summary>Room: four diffusers, then eight damped delay lines that feed each other.</summary>
internal static class Room
{
    private static readonly int[] LINES = [1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797], DIFFUSERS = [142, 107, 379, 277];

    /// <summary>Adds the room's answer to one sound to another (or the same). Seconds: time to -60 dB; mix: 0.1 near, 0.4 far.</summary>
    public static void Add(Samples from, Samples to, float seconds, float mix, float darkHz = 6000)
    {
        float size = Math.Clamp(0.45f + seconds * 0.35f, 0.5f, 1.5f);
        float[][] delay = LINES.Select(n => new float[(int)(n * size)]).ToArray();
        float[] keep = delay.Select(d => MathF.Pow(10, -3f * d.Length / (seconds * Samples.RATE))).ToArray();
        float[][] diffuse = DIFFUSERS.Select(n => new float[n]).ToArray();
        float dark = 1 - MathF.Exp(-MathF.Tau * darkHz / Samples.RATE), thin = MathF.Tau * 180 / Samples.RATE, rumble = 0;
        Span<float> damped = stackalloc float[8], now = stackalloc float[8];
        for (int i = 0; i < to.Length; i++)
        {
            float x = (from.Left[i] + from.Right[i]) * 0.5f;
            rumble += (x - rumble) * thin;
            x -= rumble;
            foreach (float[]? d in diffuse)
            {
                int at = i % d.Length;
                float old = d[at];
                d[at] = x + old * 0.6f;
                x = old - d[at] * 0.6f;
            }
            float sum = 0;
            for (int k = 0; k < 8; k++)
            {
                float[] d = delay[k];
                damped[k] += (d[i % d.Length] * keep[k] - damped[k]) * dark;
                sum += now[k] = damped[k];
            }
            for (int k = 0; k < 8; k++) delay[k][i % delay[k].Length] = x + now[k] - sum * 0.25f;
            to.Left[i] += (now[0] - now[2] + now[4] - now[6]) * mix;
            to.Right[i] += (now[1] - now[3] + now[5] - now[7]) * mix;
        }
    }
}
