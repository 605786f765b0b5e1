using System.Linq;

namespace Halvanes.Baker;

/// <summary>What is done to a whole sound after its layers: one line of text, in the order written.</summary>
internal static class Effects
{
    private const float ECHO_BACK = 0.35f;    // how much of each echo comes once more

    private static readonly string[] NAMES = ["drive", "crush", "low", "high", "band", "echo", "room", "chorus", "gate", "squash", "wide"];

    public static bool Has(string name) => NAMES.Contains(name);

    public static void Run(Samples sound, string name, params float[] values)
    {
        switch (name)
        {
            case "drive": Distort(sound, values[0]); break;
            case "crush": Crush(sound, values[0], Value(1, Samples.RATE)); break;
            case "low" or "high" or "band": Pass(sound, name, values[0], Value(1, 0.7f)); break;
            case "echo": Echo(sound, values[0], Value(1, ECHO_BACK), Value(2, 0.3f)); break;
            case "room": Room.Add(sound, sound, values[0], Value(1, 0.15f), Value(2, 6000)); break;
            case "chorus": Chorus(sound, values[0], Value(1, 0.5f)); break;
            case "gate": Close(sound, values[0]); break;
            case "squash": Squash(sound, values[0], Value(1, 3), Value(2, 0.01f), Value(3, 0.15f)); break;
            case "wide": Widen(sound, values[0]); break;
        }

        float Value(int place, float other) => place < values.Length ? values[place] : other;
    }

    /// <summary>Seconds for which an effect rings on after its input.</summary>
    public static float Tail(string name, float[] values) => name switch
    {
        "room" => values[0],
        "echo" => values[0] * Math.Min(12, 1 + Loudness.FADE / -MathF.Log(values.Length > 1 ? values[1] : ECHO_BACK)),
        _ => 0
    };

    private static void Distort(Samples sound, float amount)
    {
        foreach (float[] side in sound.Sides)
        {
            Drive drive = default;
            for (int i = 0; i < side.Length; i++) side[i] = drive.Run(side[i], amount);
        }
    }

    /// <summary>As an old chip plays it: few steps of loudness, few samples a second.</summary>
    private static void Crush(Samples sound, float bits, float rate)
    {
        float steps = MathF.Pow(2, bits - 1);
        float pace = rate / Samples.RATE;
        foreach (float[] side in sound.Sides)
        {
            float held = 0, due = 0;
            for (int i = 0; i < side.Length; i++)
            {
                due += pace;
                if (due >= 1)
                {
                    due -= 1;
                    held = MathF.Round(side[i] * steps) / steps;
                }
                side[i] = held;
            }
        }
    }

    private static void Pass(Samples sound, string kind, float hz, float sharpness)
    {
        foreach (float[] side in sound.Sides)
        {
            Filter filter = default;
            filter.Set(hz, sharpness);
            for (int i = 0; i < side.Length; i++)
            {
                filter.Run(side[i], out float low, out float band, out float high);
                side[i] = kind == "low" ? low : kind == "high" ? high : band;
            }
        }
    }

    /// <summary>Echo that jumps from side to side and grows darker.</summary>
    /// <param name="back">How much of each echo comes once more.</param>
    private static void Echo(Samples sound, float seconds, float back, float mix)
    {
        const float DARK = 0.42f, THIN = 0.025f;    // how much of highs and lows each echo loses
        int length = Math.Max(1, (int)(seconds * Samples.RATE));
        float[] leftLine = new float[length], rightLine = new float[length];
        float leftDark = 0, leftLows = 0, rightDark = 0, rightLows = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            int place = i % length;
            leftDark += (leftLine[place] - leftDark) * DARK;
            leftLows += (leftDark - leftLows) * THIN;
            rightDark += (rightLine[place] - rightDark) * DARK;
            rightLows += (rightDark - rightLows) * THIN;
            float left = leftDark - leftLows, right = rightDark - rightLows;
            leftLine[place] = (sound.Left[i] + sound.Right[i]) * 0.5f + right * back;
            rightLine[place] = left * back / Math.Max(back, 0.3f);
            sound.Left[i] += left * mix;
            sound.Right[i] += right * mix;
        }
    }

    /// <summary>The same sound once more, a little later: how much later sways, and so does its pitch.</summary>
    private static void Chorus(Samples sound, float mix, float hz)
    {
        const int LINE = 2048;                             // samples that are kept
        const float LEFT = 620, RIGHT = 700, SWAY = 170;   // samples
        float[] left = new float[LINE], right = new float[LINE];
        for (int i = 0; i < sound.Length; i++)
        {
            left[i % LINE] = sound.Left[i];
            right[i % LINE] = sound.Right[i];
            float phase = (float)(i * (double)hz / Samples.RATE % 1);
            float leftSway = Waves.Read(Waves.Sine, phase), rightSway = Waves.Read(Waves.Sine, (phase + 0.25f) % 1);
            sound.Left[i] = sound.Left[i] * (1 - mix * 0.4f) + Before(left, i, LEFT + SWAY * leftSway) * mix;
            sound.Right[i] = sound.Right[i] * (1 - mix * 0.4f) + Before(right, i, RIGHT + SWAY * rightSway) * mix;
        }

        static float Before(float[] line, int place, float samples)
        {
            int whole = (int)samples;
            float near = line[(place - whole + LINE) % LINE], far = line[(place - whole - 1 + LINE) % LINE];
            return near + (far - near) * (samples - whole);
        }
    }

    /// <summary>Cuts a sound off, without a click.</summary>
    private static void Close(Samples sound, float seconds)
    {
        const float FALL = 0.012f;    // seconds until a third is left
        for (int i = (int)(seconds * Samples.RATE); i < sound.Length; i++)
        {
            float keep = MathF.Exp(-(i - seconds * Samples.RATE) / (FALL * Samples.RATE));
            sound.Left[i] *= keep;
            sound.Right[i] *= keep;
        }
    }

    /// <summary>Compressor: above the threshold (dB) only one part in 'ratio' gets through.</summary>
    /// <param name="attack">Seconds until it takes hold.</param>
    /// <param name="release">Seconds until it lets go.</param>
    private static void Squash(Samples sound, float threshold, float ratio, float attack, float release)
    {
        float up = 1 - MathF.Exp(-1 / (attack * Samples.RATE)), down = 1 - MathF.Exp(-1 / (release * Samples.RATE));
        float power = 0, gain = 1;
        for (int i = 0; i < sound.Length; i++)
        {
            float now = Math.Max(sound.Left[i] * sound.Left[i], sound.Right[i] * sound.Right[i]);
            power += (now - power) * (now > power ? up : down);
            if (i % 16 == 0)
            {
                float over = Math.Max(0, 10 * MathF.Log10(power + 1e-9f) - threshold);
                gain = Loudness.Gain(-over * (1 - 1 / ratio));
            }
            sound.Left[i] *= gain;
            sound.Right[i] *= gain;
        }
    }

    /// <param name="width">0: both sides are the same, 1: as it was.</param>
    private static void Widen(Samples sound, float width)
    {
        for (int i = 0; i < sound.Length; i++)
        {
            float middle = (sound.Left[i] + sound.Right[i]) / 2, side = (sound.Left[i] - sound.Right[i]) / 2 * width;
            sound.Left[i] = middle + side;
            sound.Right[i] = middle - side;
        }
    }

    /// <summary>Holds every peak under the ceiling; looks 3 ms ahead, so nothing is cut off hard.</summary>
    public static void Limit(Samples sound, float ceiling)
    {
        const int AHEAD = 144;              // samples
        const float LET_GO = 0.0004f;       // of what is missing, a sample
        int length = sound.Length + AHEAD;
        float[] needed = new float[length], held = new float[length];
        Array.Fill(needed, 1);
        for (int i = 0; i < sound.Length; i++)
        {
            needed[i] = ceiling / Math.Max(ceiling, Math.Max(Math.Abs(sound.Left[i]), Math.Abs(sound.Right[i])));
        }

        // the smallest gain needed within reach, let go slowly ...
        int[] queue = new int[length];    // places, their gains grow from first to last
        int first = 0, last = 0;
        float hold = 1;
        for (int i = 0; i < length; i++)
        {
            while (last > first && needed[queue[last - 1]] >= needed[i]) last--;
            queue[last++] = i;
            if (queue[first] <= i - AHEAD) first++;
            hold = Math.Min(needed[queue[first]], hold + (1 - hold) * LET_GO);
            held[i] = hold;
        }

        // ... then averaged over the same reach
        double sum = 0;
        for (int i = 0; i < AHEAD - 1; i++) sum += held[i];
        for (int i = 0; i < sound.Length; i++)
        {
            sum += held[i + AHEAD - 1];
            float gain = (float)(sum / AHEAD);
            sound.Left[i] *= gain;
            sound.Right[i] *= gain;
            sum -= held[i];
        }
    }
}
