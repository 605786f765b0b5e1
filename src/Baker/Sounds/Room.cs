using System.Linq;

namespace Halvanes.Baker;

/// <summary>Room: four diffusers, then eight damped delay lines that feed each other.</summary>
internal static class Room
{
    private const float THIN = 180f;       // Hz; nothing below it comes back
    private const float DIFFUSION = 0.6f;  // how much of it a diffuser keeps

    private static readonly int[] LINES = [1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797];    // samples
    private static readonly int[] DIFFUSERS = [142, 107, 379, 277];                            // samples

    /// <summary>Adds the room's answer to one sound to another (or the same).</summary>
    /// <param name="seconds">Until the answer is 60 dB softer.</param>
    /// <param name="mix">0.1 near, 0.4 far.</param>
    /// <param name="darkHz">What is higher dies sooner.</param>
    public static void Add(Samples from, Samples to, float seconds, float mix, float darkHz = 6000)
    {
        float size = Math.Clamp(0.45f + seconds * 0.35f, 0.5f, 1.5f);
        float[][] lines = [.. LINES.Select(length => new float[(int)(length * size)])];
        float[] keeps = [.. lines.Select(line => MathF.Pow(10, -3f * line.Length / (seconds * Samples.RATE)))];
        float[][] diffusers = [.. DIFFUSERS.Select(length => new float[length])];
        float dark = 1 - MathF.Exp(-MathF.Tau * darkHz / Samples.RATE);
        float thin = MathF.Tau * THIN / Samples.RATE;
        float lows = 0;
        Span<float> damped = stackalloc float[LINES.Length];
        for (int i = 0; i < to.Length; i++)
        {
            float sample = (from.Left[i] + from.Right[i]) * 0.5f;
            lows += (sample - lows) * thin;
            sample -= lows;
            foreach (float[] diffuser in diffusers)
            {
                int place = i % diffuser.Length;
                float old = diffuser[place];
                diffuser[place] = sample + old * DIFFUSION;
                sample = old - diffuser[place] * DIFFUSION;
            }

            float sum = 0;
            for (int k = 0; k < lines.Length; k++)
            {
                damped[k] += (lines[k][i % lines[k].Length] * keeps[k] - damped[k]) * dark;
                sum += damped[k];
            }
            for (int k = 0; k < lines.Length; k++) lines[k][i % lines[k].Length] = sample + damped[k] - sum * 0.25f;
            to.Left[i] += (damped[0] - damped[2] + damped[4] - damped[6]) * mix;
            to.Right[i] += (damped[1] - damped[3] + damped[5] - damped[7]) * mix;
        }
    }
}
