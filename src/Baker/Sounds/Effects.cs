using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Halvanes.Baker;

/// <summary>What is done to a whole sound after its layers: one line of text, in the order written.</summary>
internal static class Effects
{
    public const string NAMES = "drive crush low high band echo room chorus gate squash wide";

    /// <param name="period">Seconds after which the music repeats: swaying effects then fit whole cycles into it.</param>
    public static void Run(Samples s, string name, float[] a, float period = 0)
    {
        float Arg(int i, float other) => i < a.Length ? a[i] : other;
        switch (name)
        {
            case "drive": Each(s, () => { Drive d = new(); return x => d.Run(x, a[0]); }); break;
            case "crush":
                Each(s, () =>
                {
                    float steps = MathF.Pow(2, a[0] - 1), hold = 0, wait = 0, pace = Arg(1, Samples.RATE) / Samples.RATE;
                    return x => { if ((wait += pace) >= 1) { wait -= 1; hold = MathF.Round(x * steps) / steps; } return hold; };
                }); break;
            case "low" or "high" or "band": foreach (float[] side in (float[][])[s.Left, s.Right]) Pass(side, name, a[0], Arg(1, 0.7f)); break;
            case "echo": Echo(s, a[0], Arg(1, 0.35f), Arg(2, 0.3f)); break;
            case "room": Room.Add(s, s, a[0], Arg(1, 0.15f), Arg(2, 6000)); break;
            case "chorus": Chorus(s, Arg(0, 0.4f), Arg(1, 0.5f), period); break;
            case "gate":
                for (int i = (int)(a[0] * Samples.RATE); i < s.Length; i++)
                {
                    float keep = MathF.Exp(-(i - a[0] * Samples.RATE) / (0.012f * Samples.RATE));
                    s.Left[i] *= keep; s.Right[i] *= keep;
                }
                break;
            case "squash": Squash(s, a[0], Arg(1, 3), Arg(2, 0.01f), Arg(3, 0.15f)); break;
            case "wide":
                for (int i = 0; i < s.Length; i++)
                {
                    float mid = (s.Left[i] + s.Right[i]) / 2, side = (s.Left[i] - s.Right[i]) / 2 * a[0];
                    s.Left[i] = mid + side; s.Right[i] = mid - side;
                }
                break;
        }
    }

    /// <summary>How long an effect rings on after its input.</summary>
    public static float Tail(string name, float[] a) => name switch
    {
        "room" => a[0],
        "echo" => a[0] * Math.Min(12, 1 + 6.9f / -MathF.Log(a.Length > 1 ? a[1] : 0.35f)),
        _ => 0
    };

    private static void Each(Samples s, Func<Func<float, float>> make)
    {
        foreach (float[] side in (float[][])[s.Left, s.Right])
        {
            Func<float, float> run = make();
            for (int i = 0; i < side.Length; i++) side[i] = run(side[i]);
        }
    }

    private static void Pass(float[] x, string kind, float hz, float q)
    {
        Filter filter = new();
        filter.Set(hz, q);
        for (int i = 0; i < x.Length; i++)
        {
            filter.Run(x[i], out float low, out float band, out float high);
            x[i] = kind == "low" ? low : kind == "high" ? high : band;
        }
    }

    /// <summary>Echo that jumps from side to side and grows darker.</summary>
    private static void Echo(Samples s, float seconds, float back, float mix)
    {
        int n = Math.Max(1, (int)(seconds * Samples.RATE));
        float[] left = new float[n], right = new float[n];
        float darkL = 0, darkR = 0, thinL = 0, thinR = 0;
        for (int i = 0; i < s.Length; i++)
        {
            int at = i % n;
            darkL += (left[at] - darkL) * 0.42f; thinL += (darkL - thinL) * 0.025f;
            darkR += (right[at] - darkR) * 0.42f; thinR += (darkR - thinR) * 0.025f;
            float l = darkL - thinL, r = darkR - thinR;
            left[at] = (s.Left[i] + s.Right[i]) * 0.5f + r * back;
            right[at] = l * back / Math.Max(back, 0.3f);
            s.Left[i] += l * mix; s.Right[i] += r * mix;
        }
    }

    private static void Chorus(Samples s, float mix, float hz, float period)
    {
        if (period > 0) hz = Math.Max(1, MathF.Round(hz * period)) / period;
        const int n = 2048;
        float[] left = new float[n], right = new float[n];
        for (int i = 0; i < s.Length; i++)
        {
            left[i % n] = s.Left[i]; right[i % n] = s.Right[i];
            float phase = (float)(i * (double)hz / Samples.RATE % 1), sway = Waves.Read(Waves.Sine, phase), other = Waves.Read(Waves.Sine, (phase + 0.25f) % 1);
            s.Left[i] = s.Left[i] * (1 - mix * 0.4f) + Tap(left, i, 620 + 170 * sway) * mix;
            s.Right[i] = s.Right[i] * (1 - mix * 0.4f) + Tap(right, i, 700 + 170 * other) * mix;
        }

        static float Tap(float[] line, int i, float back)
        {
            int whole = (int)back;
            float a = line[(i - whole + n) % n], b = line[(i - whole - 1 + n) % n];
            return a + (b - a) * (back - whole);
        }
    }

    /// <summary>Compressor: above the threshold (dB) only one part in 'ratio' gets through.</summary>
    public static void Squash(Samples s, float threshold, float ratio, float attack, float release)
    {
        float up = 1 - MathF.Exp(-1 / (attack * Samples.RATE)), down = 1 - MathF.Exp(-1 / (release * Samples.RATE)), power = 0, gain = 1;
        for (int i = 0; i < s.Length; i++)
        {
            float now = Math.Max(s.Left[i] * s.Left[i], s.Right[i] * s.Right[i]);
            power += (now - power) * (now > power ? up : down);
            if (i % 16 == 0) gain = MathF.Pow(10, -Math.Max(0, 10 * MathF.Log10(power + 1e-9f) - threshold) * (1 - 1 / ratio) / 20);
            s.Left[i] *= gain; s.Right[i] *= gain;
        }
    }

    /// <summary>Holds every peak under the ceiling; looks 3 ms ahead, so nothing is cut off hard.</summary>
    public static void Limit(Samples s, float ceiling)
    {
        const int ahead = 144;
        int n = s.Length + ahead;
        float[] need = new float[n], least = new float[n];
        Array.Fill(need, 1);
        for (int i = 0; i < s.Length; i++)
            need[i] = ceiling / Math.Max(ceiling, Math.Max(Math.Abs(s.Left[i]), Math.Abs(s.Right[i])));
        // the smallest gain needed within reach, let go slowly ...
        int[] queue = new int[n];
        int first = 0, last = 0;
        float hold = 1;
        for (int i = 0; i < n; i++)
        {
            while (last > first && need[queue[last - 1]] >= need[i]) last--;
            queue[last++] = i;
            if (queue[first] <= i - ahead) first++;
            least[i] = hold = Math.Min(need[queue[first]], hold + (1 - hold) * 0.0004f);
        }
        // ... then averaged over the same reach
        double sum = 0;
        for (int i = 0; i < ahead - 1; i++) sum += least[i];
        for (int i = 0; i < s.Length; i++)
        {
            sum += least[i + ahead - 1];
            float gain = (float)(sum / ahead);
            s.Left[i] *= gain; s.Right[i] *= gain;
            sum -= least[i];
        }
    }
}
