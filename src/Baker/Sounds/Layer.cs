using System.Linq;

namespace Halvanes.Baker;

/// <summary>One line of a recipe: a source, then filters, distortion and an envelope.</summary>
internal sealed class Layer
{
    private const int BLOCK = 16;              // samples between two looks at the moving values
    private const float SLIDE_TIME = 0.07f;    // seconds from one note to the next
    private const float CENTS = 1731f;         // 1200 / ln 2: a small bend in cents, divided by it, is that part of the pitch

    private readonly Curve m_pitch, m_open;
    private readonly Curve? m_modulation;
    private readonly List<(string Kind, Curve Hz, float Sharpness)> m_filters = [];
    private readonly List<Curve[]> m_mouths = [];

    private readonly float m_start;                                       // seconds after the recipe's beginning
    private readonly float[] m_tune = [0];                                // semitones: it sounds once for each ...
    private readonly float m_tuneGap;                                     // ... so many seconds apart
    private readonly float[] m_arpeggio = [];                             // semitones that take turns within the note ...
    private readonly float m_arpeggioTime;                                // ... each for so many seconds
    private readonly float m_attack = 0.002f, m_hold, m_decay = 0.2f;     // seconds
    private readonly float m_sustain;                                     // loudness from 0 to 1
    private readonly float m_release = 0.05f;                             // seconds
    private readonly float m_vibratoHz, m_vibratoCents, m_vibratoWait;    // the last in seconds
    private readonly float m_chopHz, m_chopDepth;                         // the depth from 0 to 1
    private readonly float m_drive, m_crushSteps;                         // how hard it is bent, and its steps of loudness
    private readonly float m_gain = 1;
    private readonly float m_pan;                                         // -1 left, 1 right

    public string Source { get; }
    public float[] Partials { get; } = [];       // a bell's, against its pitch
    public int Unison { get; } = 1;              // voices
    public float Cents { get; }                  // how far the outer ones are from the pitch
    public float Modulator { get; }              // its pitch against the note's

    public Layer(Line line)
    {
        Source = line.Words[0];
        if (Source is not ("sine" or "saw" or "square" or "triangle" or "noise" or "dust" or "bell")) throw line.Error($"no source '{Source}'");

        m_pitch = new Curve(line, "x1");
        m_open = new Curve(line, ".5");
        foreach ((string key, string[] values) in line.Pairs(0))
        {
            int taken = 0;
            switch (key)
            {
                case "bell":
                    // partials above 20 are in hertz, others multiply the pitch
                    Partials = Rest(0);
                    if (Partials.Length == 0) throw line.Error("'bell' needs partials, such as: bell 1 2.76 5.4");
                    if (Partials[0] > 20) m_pitch = new Curve(line, "1");
                    break;
                case "sine" or "saw" or "square" or "triangle" or "noise" or "dust":
                    if (values.Length > 0) m_pitch = new Curve(line, Word(0));
                    break;
                case "env":
                    (m_attack, m_decay, m_sustain) = (Value(0, 0.002f), Value(1, 0.2f), Value(2, 0));
                    m_release = Value(3, Sustained ? 0.08f : 0.05f);
                    break;
                case "pitch": m_pitch = new Curve(line, Word(0)); break;
                case "duty": m_open = new Curve(line, Word(0)); break;
                case "fm": (Modulator, m_modulation) = (Value(0, 1), new Curve(line, Word(1))); break;
                case "unison": (Unison, Cents) = ((int)Value(0, 2), Value(1, 10)); break;
                case "vibrato": (m_vibratoHz, m_vibratoCents, m_vibratoWait) = (Value(0, 5), Value(1, 15), Value(2, 0)); break;
                case "arp": (m_arpeggioTime, m_arpeggio) = (Value(0, 0.05f), Rest(1)); break;
                case "tune": (m_tuneGap, m_tune) = (Value(0, 0.1f), Rest(1)); break;
                case "hold": m_hold = Value(0, 0); break;
                case "low" or "low4" or "high" or "band": m_filters.Add((key, new Curve(line, Word(0)), Value(1, 0.7f))); break;
                case "vowel": m_mouths.Add(Mouth(line, Word(0), Value(1, 1))); break;
                case "drive": m_drive = Value(0, 2); break;
                case "crush": m_crushSteps = MathF.Pow(2, Value(0, 6) - 1); break;
                case "chop": (m_chopHz, m_chopDepth) = (Value(0, 20), Value(1, 1)); break;
                case "gain": m_gain = Loudness.Gain(Value(0, 0)); break;
                case "pan": m_pan = Value(0, 0); break;
                case "at": m_start = Value(0, 0); break;
                default: throw line.Error($"a layer has no '{key}'");
            }
            if (values.Length > taken) throw line.Error($"'{key}' takes no more than {taken} values");

            string Word(int place)
            {
                taken = place + 1;
                return taken <= values.Length ? values[place] : throw line.Error($"'{key}' needs a value");
            }

            float Value(int place, float other)
            {
                taken = place + 1;
                return taken <= values.Length ? line.Real(values[place]) : other;
            }

            float[] Rest(int from)
            {
                taken = values.Length;
                return [.. values.Skip(from).Select(line.Real)];
            }
        }
    }

    public bool Sustained => m_sustain > 0;

    /// <summary>Seconds from the start of the recipe to this layer's end.</summary>
    /// <param name="gate">Seconds for which the note is held.</param>
    public float Seconds(float gate) => m_start + (m_tune.Length - 1) * m_tuneGap + Span(gate);

    private float Span(float gate) => Sustained ? gate + m_release : Math.Min(m_attack + m_hold + m_decay, gate + m_release);

    /// <summary>Adds the layer to a sound, once for each step of its tune.</summary>
    /// <param name="pitch">How much higher than written.</param>
    /// <param name="slow">How much slower.</param>
    public void Play(Samples sound, Note note, float pitch, float slow, ref Chance dice)
    {
        for (int i = 0; i < m_tune.Length; i++)
        {
            int start = (int)((m_start + i * m_tuneGap) * slow * Samples.RATE);
            PlayOnce(sound, note, start, pitch * Tuning.Ratio(m_tune[i]), slow, ref dice);
        }
    }

    private void PlayOnce(Samples sound, Note note, int start, float pitch, float slow, ref Chance dice)
    {
        // each draws from the same dice: in another order they would sound different
        Ramp hz = m_pitch.Draw(ref dice, note.Hz, note.Gate);
        Ramp open = m_open.Draw(ref dice, 1, note.Gate);
        Ramp? modulation = m_modulation?.Draw(ref dice, 1, note.Gate);
        Source source = new(this, ref dice);
        List<Pass> passes = DrawFilters(note, ref dice);

        float soft = 0.45f + 0.55f * note.Force;    // a note struck softly is darker too
        float level = m_gain * note.Force * 1.414f / MathF.Sqrt(Unison);
        float toLeft = MathF.Cos((m_pan + 1) * MathF.PI / 4) * level;
        float toRight = MathF.Sin((m_pan + 1) * MathF.PI / 4) * level;
        int length = Math.Min((int)(Span(note.Gate) * slow * Samples.RATE), sound.Length - start);
        bool isWide = Unison > 1;
        Span<float> left = stackalloc float[BLOCK], right = stackalloc float[BLOCK];
        Drive leftDrive = default, rightDrive = default;
        float before = Envelope(0, note.Gate);
        for (int i = 0; i < length; i += BLOCK)
        {
            float time = i / (slow * Samples.RATE);
            float bend = modulation is { } ramp ? ramp.At(time) * soft : 0;
            source.Fill(left, right, hz.At(time) * pitch * Bend(note, time), open.At(time), bend, time / m_decay, ref dice);
            foreach (Pass pass in passes) pass.Run(left, isWide ? right : default, time, pitch, soft);
            Distort(left, ref leftDrive);
            if (isWide) Distort(right, ref rightDrive);

            float after = Envelope((i + BLOCK) / (slow * Samples.RATE), note.Gate);
            if (m_chopHz > 0 && time * m_chopHz % 1 >= 0.5f) after *= 1 - m_chopDepth;
            for (int j = 0; j < BLOCK && i + j < length; j++)
            {
                float loud = before + (after - before) * j / BLOCK;
                sound.Left[start + i + j] += left[j] * loud * toLeft;
                sound.Right[start + i + j] += (isWide ? right[j] : left[j]) * loud * toRight;
            }
            before = after;
        }
    }

    private List<Pass> DrawFilters(Note note, ref Chance dice)
    {
        List<Pass> passes = [];
        foreach ((string kind, Curve hz, float sharpness) in m_filters)
        {
            passes.Add(new Pass(kind, [hz.Draw(ref dice, note.Hz, note.Gate)], sharpness));
        }
        foreach (Curve[] mouth in m_mouths)
        {
            passes.Add(new Pass("vowel", [mouth[0].Draw(ref dice, 1, 1), mouth[1].Draw(ref dice, 1, 1), mouth[2].Draw(ref dice, 1, 1)], 1));
        }
        return passes;
    }

    private void Distort(Span<float> side, ref Drive drive)
    {
        for (int i = 0; i < side.Length && m_drive > 0; i++) side[i] = drive.Run(side[i], m_drive);
        for (int i = 0; i < side.Length && m_crushSteps > 0; i++) side[i] = MathF.Round(side[i] * m_crushSteps) / m_crushSteps;
    }

    /// <summary>How far the pitch is from the note's: the slide from the last one, vibrato, and the quick steps of a chip arpeggio.</summary>
    private float Bend(Note note, float time)
    {
        float bend = 1;
        if (note.From > 0 && time < SLIDE_TIME) bend = MathF.Pow(note.From / note.Hz, 1 - time / SLIDE_TIME);
        if (time > m_vibratoWait && m_vibratoHz > 0)
        {
            float since = time - m_vibratoWait;
            bend *= 1 + m_vibratoCents / CENTS * Math.Min(1, since * 4) * MathF.Sin(MathF.Tau * m_vibratoHz * since);
        }
        return m_arpeggio.Length == 0 ? bend : bend * Tuning.Ratio(m_arpeggio[(int)(time / m_arpeggioTime) % m_arpeggio.Length]);
    }

    /// <summary>Rises in 'attack', stays for 'hold', falls to 'sustain' (or dies away in 'decay'), and ends in 'release' after the note.</summary>
    private float Envelope(float time, float gate)
    {
        if (time > gate) return Envelope(gate, gate) * Fall((time - gate) / m_release);
        if (time < m_attack) return time / m_attack;
        time -= m_attack + m_hold;
        return time <= 0 ? 1 : m_sustain + (1 - m_sustain) * Fall(time / m_decay);

        static float Fall(float part) => Math.Max(0, MathF.Exp(-Loudness.FADE * part) - 0.001f);
    }

    /// <summary>The three resonances of a mouth that moves through vowels ("a>i/.2"); a size above 1 is a smaller head.</summary>
    private static Curve[] Mouth(Line line, string text, float size)
    {
        string[] vowels = text.Split('>');
        return [.. Enumerable.Range(0, 3).Select(place => new Curve(line, string.Join('>', vowels.Select(vowel => Place(vowel, place)))))];

        string Place(string vowel, int place)
        {
            int[] hz = vowel[0] switch
            {
                'a' => [790, 1250, 2650],
                'e' => [480, 1900, 2650],
                'i' => [290, 2300, 3100],
                'o' => [460, 850, 2500],
                'u' => [320, 720, 2350],
                _ => throw line.Error($"no vowel '{vowel[0]}'")
            };
            return FormattableString.Invariant($"{hz[place] * size}{vowel[1..]}");
        }
    }
}
