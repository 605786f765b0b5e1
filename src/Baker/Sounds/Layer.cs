using System.Linq;

namespace Halvanes.Baker;

/// <summary>One line of a recipe: a source, then filters, distortion and an envelope.</summary>
internal sealed class Layer
{
    private const int BLOCK = 16;   // samples between two looks at the moving values

    private readonly Curve m_pitch, m_duty;
    private readonly Curve? m_modulation;
    private readonly List<(string Kind, Curve Hz, float Q)> m_filters = [];
    private readonly List<Curve[]> m_mouths = [];
    private readonly float[] m_arp = [], m_tune = [0];
    private readonly float m_arpTime, m_gap, m_at, m_pan, m_gain = 1, m_drive, m_crush, m_chopHz, m_chopDepth, m_vibratoHz, m_vibratoCents, m_vibratoWait;
    private readonly float m_attack = 0.002f, m_hold, m_decay = 0.2f, m_sustain, m_release = 0.05f;

    public string Source { get; }
    public float[] Partials { get; } = [];
    public int Unison { get; } = 1;
    public float Cents { get; }
    public float Modulator { get; }

    public Layer(Line line)
    {
        Source = line.Words[0];
        if (Source is not ("sine" or "saw" or "square" or "triangle" or "noise" or "dust" or "bell")) throw line.Error($"no source '{Source}'");
        m_pitch = new(line, "x1");
        m_duty = new(line, ".5");
        foreach ((string key, string[] values) in line.Pairs(0))
        {
            int read = 0;
            string Word(int i) => (read = i + 1) <= values.Length ? values[i] : throw line.Error($"'{key}' needs a value");
            float Value(int i, float other) => (read = i + 1) <= values.Length ? line.Real(values[i]) : other;
            float[] List(int from) { read = values.Length; return [.. values.Skip(from).Select(line.Real)]; }
            switch (key)
            {
                case "bell":
                    // partials above 20 are in hertz, others multiply the pitch
                    Partials = List(0);
                    if (Partials.Length == 0) throw line.Error("'bell' needs partials, such as: bell 1 2.76 5.4");
                    if (Partials[0] > 20) m_pitch = new(line, "1");
                    break;
                case "sine" or "saw" or "square" or "triangle" or "noise" or "dust": if (values.Length > 0) m_pitch = new(line, Word(0)); break;
                case "pitch": m_pitch = new(line, Word(0)); break;
                case "duty": m_duty = new(line, Word(0)); break;
                case "fm": Modulator = Value(0, 1); m_modulation = new(line, Word(1)); break;
                case "unison": Unison = (int)Value(0, 2); Cents = Value(1, 10); break;
                case "vibrato": m_vibratoHz = Value(0, 5); m_vibratoCents = Value(1, 15); m_vibratoWait = Value(2, 0); break;
                case "arp": m_arpTime = Value(0, 0.05f); m_arp = List(1); break;
                case "tune": m_gap = Value(0, 0.1f); m_tune = List(1); break;
                case "env": m_attack = Value(0, 0.002f); m_decay = Value(1, 0.2f); m_sustain = Value(2, 0); m_release = Value(3, m_sustain > 0 ? 0.08f : 0.05f); break;
                case "hold": m_hold = Value(0, 0); break;
                case "low" or "low4" or "high" or "band": m_filters.Add((key, new(line, Word(0)), Value(1, 0.7f))); break;
                case "vowel": m_mouths.Add(Mouth(line, Word(0), Value(1, 1))); break;
                case "drive": m_drive = Value(0, 2); break;
                case "crush": m_crush = MathF.Pow(2, Value(0, 6) - 1); break;
                case "chop": m_chopHz = Value(0, 20); m_chopDepth = Value(1, 1); break;
                case "gain": m_gain = MathF.Pow(10, Value(0, 0) / 20); break;
                case "pan": m_pan = Value(0, 0); break;
                case "at": m_at = Value(0, 0); break;
                default: throw line.Error($"a layer has no '{key}'");
            }
            if (values.Length > read) throw line.Error($"'{key}' takes no more than {read} values");
        }
    }

    public bool Sustained => m_sustain > 0;

    /// <summary>Seconds from the start of the recipe to this layer's end.</summary>
    public float Seconds(float gate) => m_at + (m_tune.Length - 1) * m_gap + Span(gate);

    private float Span(float gate) => Sustained ? gate + m_release : Math.Min(m_attack + m_hold + m_decay, gate + m_release);

    /// <summary>Adds the layer to a sound, once for each step of its tune.</summary>
    public void Play(Samples to, Note note, float scale, float slow, ref Chance dice)
    {
        for (int i = 0; i < m_tune.Length; i++)
            Once(to, note, (int)((m_at + i * m_gap) * slow * Samples.RATE), scale * MathF.Pow(2, m_tune[i] / 12), slow, ref dice);
    }

    private void Once(Samples to, Note note, int start, float scale, float slow, ref Chance dice)
    {
        Ramp hz = m_pitch.Draw(ref dice, note.Hz, note.Gate), open = m_duty.Draw(ref dice, 1, note.Gate), depth = m_modulation?.Draw(ref dice, 1, note.Gate) ?? default;
        Source source = new(this, ref dice);
        List<Pass> passes = new();
        foreach ((string kind, Curve curve, float q) in m_filters) passes.Add(new(kind, [curve.Draw(ref dice, note.Hz, note.Gate)], q));
        foreach (Curve[] mouth in m_mouths) passes.Add(new("vowel", [mouth[0].Draw(ref dice, 1, 1), mouth[1].Draw(ref dice, 1, 1), mouth[2].Draw(ref dice, 1, 1)], 1));

        // a note struck softly is darker too
        float level = m_gain * note.Force * 1.414f / MathF.Sqrt(Unison), soft = 0.45f + 0.55f * note.Force;
        float toLeft = MathF.Cos((m_pan + 1) * MathF.PI / 4) * level, toRight = MathF.Sin((m_pan + 1) * MathF.PI / 4) * level;
        int length = Math.Min((int)(Span(note.Gate) * slow * Samples.RATE), to.Length - start);
        Span<float> left = stackalloc float[BLOCK], right = stackalloc float[BLOCK];
        Drive leftDrive = default, rightDrive = default;
        bool two = Unison > 1;
        float before = Envelope(0, note.Gate);
        for (int i = 0; i < length; i += BLOCK)
        {
            float t = i / (slow * Samples.RATE), now = hz.At(t) * scale * Bend(note, t);
            source.Fill(left, right, now, open.At(t), m_modulation == null ? 0 : depth.At(t) * soft, t / m_decay, ref dice);
            foreach (Pass pass in passes) pass.Run(left, two ? right : default, t, scale, soft);
            for (int j = 0; j < BLOCK && m_drive > 0; j++)
            {
                left[j] = leftDrive.Run(left[j], m_drive);
                if (two) right[j] = rightDrive.Run(right[j], m_drive);
            }
            for (int j = 0; j < BLOCK && m_crush > 0; j++)
            {
                left[j] = MathF.Round(left[j] * m_crush) / m_crush;
                right[j] = MathF.Round(right[j] * m_crush) / m_crush;
            }
            float after = Envelope((i + BLOCK) / (slow * Samples.RATE), note.Gate);
            if (m_chopHz > 0 && t * m_chopHz % 1 >= 0.5f) after *= 1 - m_chopDepth;
            for (int j = 0; j < BLOCK && i + j < length; j++)
            {
                float loud = before + (after - before) * j / BLOCK;
                to.Left[start + i + j] += left[j] * loud * toLeft;
                to.Right[start + i + j] += (two ? right[j] : left[j]) * loud * toRight;
            }
            before = after;
        }
    }

    /// <summary>Slide from the last note, vibrato, and the quick steps of a chip arpeggio.</summary>
    private float Bend(Note note, float t)
    {
        float bend = 1;
        if (note.From > 0 && t < 0.07f) bend = MathF.Pow(note.From / note.Hz, 1 - t / 0.07f);
        if (t > m_vibratoWait && m_vibratoHz > 0) bend *= 1 + m_vibratoCents / 1731 * Math.Min(1, (t - m_vibratoWait) * 4) * MathF.Sin(MathF.Tau * m_vibratoHz * (t - m_vibratoWait));
        return m_arp.Length == 0 ? bend : bend * MathF.Pow(2, m_arp[(int)(t / m_arpTime) % m_arp.Length] / 12);
    }

    /// <summary>Rises in 'attack', stays for 'hold', falls to 'sustain' (or dies away in 'decay'), and ends in 'release' after the note.</summary>
    private float Envelope(float t, float gate)
    {
        static float Fall(float part) => Math.Max(0, MathF.Exp(-6.9f * part) - 0.001f);
        if (t > gate) return Envelope(gate, gate) * Fall((t - gate) / m_release);
        if (t < m_attack) return t / m_attack;
        t -= m_attack + m_hold;
        return t <= 0 ? 1 : m_sustain + (1 - m_sustain) * Fall(t / m_decay);
    }

    /// <summary>The three resonances of a mouth that moves through vowels ("a>i/.2"); a size above 1 is a smaller head.</summary>
    private static Curve[] Mouth(Line line, string text, float size) => [.. Enumerable.Range(0, 3).Select(i => new Curve(line, string.Join('>', text.Split('>').Select(part =>
    {
        float[] hz = part[0] switch
        {
            'a' => [790, 1250, 2650], 'e' => [480, 1900, 2650], 'i' => [290, 2300, 3100], 'o' => [460, 850, 2500], 'u' => [320, 720, 2350],
            _ => throw line.Error($"no vowel '{part[0]}'")
        };
        return FormattableString.Invariant($"{hz[i] * size}{part[1..]}");
    }))))];
}
