using System.Linq;

namespace Halvanes.Baker;

/// <summary>A recipe: layers that sound together, then effects. An effect plays it once, an instrument once a note.</summary>
internal sealed class Patch
{
    private const float A4 = 440f;              // Hz, where no note is written
    private const float LONGEST = 30f;          // seconds
    private const float HELD = 20f;             // seconds for which a sound without a length is held: until it has died away
    private const float SPARE = 0.005f;         // seconds of room behind the last layer
    private const int BLEND = 9600;             // samples of a loop's end that sound on under its start
    private const int LEAST = 480;              // samples that are left of a sound, however soft
    private const int FADE = 240;               // samples; no click at a sound's end
    private const float UNHEARD = 0.0015f;      // of its peak: what is softer at its end is cut off

    private List<(Layer Layer, float Pitch, float Slow)> m_layers = [];
    private List<(string Name, float[] Values)> m_effects = [];
    private float[]? m_notes;                   // Hz: each variant takes the next one
    private float m_up;                         // semitones above what it is like
    private float m_slow = 1;                   // how much slower than that
    private float m_length;                     // seconds
    private (Line Line, string Name)? m_like;

    public string[] Names { get; }
    public string Kind { get; private set; } = "";    // empty for instruments
    public string Text { get; private set; }          // all that it is made of
    public bool Loop { get; private set; }
    public float Vary { get; private set; }           // semitones by which its takes differ
    public float Hz => m_notes?[0] ?? A4;

    /// <summary>Reads all recipes of a folder. A line at the margin opens one; indented lines are its layers and effects.</summary>
    public static Dictionary<string, Patch> ReadAll(string folder)
    {
        Dictionary<string, Patch> all = [];
        foreach (string file in Directory.GetFiles(folder, "*.patch").Concat(Directory.GetFiles(folder, "*.sound")).Order(StringComparer.Ordinal))
        {
            Patch? patch = null;
            foreach (Line line in Line.Read(file))
            {
                if (line.Text[0] == ' ')
                {
                    if (patch == null) throw line.Error("a layer without a recipe");
                    patch.Add(line);
                    continue;
                }
                if (line.Words.Length < 2 || line.Words[0] is not ("sound" or "patch")) throw line.Error("a recipe starts with 'sound NAME' or 'patch NAME'");
                patch = new Patch(line);
                if (!all.TryAdd(line.Words[1], patch)) throw line.Error($"'{line.Words[1]}' is written twice");
            }
        }
        foreach (Patch patch in all.Values) patch.Inherit(all);
        return all;
    }

    private Patch(Line line)
    {
        string[] words = line.Words;
        Text = line.Text;
        Names = Series(line, words[1]);
        for (int i = 2; i < words.Length; i++)
        {
            string key = words[i];
            switch (key)
            {
                case "like": m_like = (line, Next()); break;
                case "up": m_up = line.Real(Next()); break;
                case "slow": m_slow = line.Real(Next()); break;
                case "vary": Vary = line.Real(Next()); break;
                case "length": m_length = line.Real(Next()); break;
                case "loop": (Loop, m_length) = (true, line.Real(Next())); break;
                case "notes": m_notes = [.. Next().Split(',').Select(note => Tuning.Hz(Tuning.Key(line, note)))]; break;
                default: Kind = SoundKind.ALL.ContainsKey(key) ? key : throw line.Error($"a recipe has no '{key}'"); break;
            }

            string Next() => ++i < words.Length ? words[i] : throw line.Error($"'{key}' needs a value");
        }
        if (m_like == null && (m_up != 0 || m_slow != 1)) throw line.Error("'up' and 'slow' change what a recipe is like: write like NAME");
    }

    /// <summary>"Name[00-03]" stands for Name00 to Name03.</summary>
    private static string[] Series(Line line, string name)
    {
        int open = name.IndexOf('[');
        if (open < 0) return [name];

        string[] ends = name[(open + 1)..].TrimEnd(']').Split('-');
        if (ends.Length != 2) throw line.Error($"'{name}': write Name[00-03]");
        int first = (int)line.Real(ends[0]), last = (int)line.Real(ends[1]);
        return [.. Enumerable.Range(first, last - first + 1).Select(i => name[..open] + i.ToString("D" + ends[0].Length))];
    }

    private void Add(Line line)
    {
        Text += line.Text;
        if (!Effects.Has(line.Words[0]))
        {
            Layer layer = new(line);
            if (layer.Sustained && Kind != "" && m_length == 0) throw line.Error("a layer that sustains: give the sound a length");
            m_layers.Add((layer, 1, 1));
            return;
        }
        foreach ((string key, string[] values) in line.Pairs(0))
        {
            if (values.Length == 0) throw line.Error($"'{key}' needs a value");
            m_effects.Add((key, [.. values.Select(line.Real)]));
        }
    }

    /// <summary>Takes over what the recipe is like, moved up and slowed down; its own lines come on top.</summary>
    private void Inherit(Dictionary<string, Patch> all)
    {
        if (m_like is not { } parent) return;
        m_like = null;
        if (!all.TryGetValue(parent.Name, out Patch? other)) throw parent.Line.Error($"no recipe '{parent.Name}'");

        other.Inherit(all);
        m_layers = [.. other.m_layers.Select(part => (part.Layer, part.Pitch * Tuning.Ratio(m_up), part.Slow * m_slow)), .. m_layers];
        m_effects = [.. other.m_effects, .. m_effects];
        m_notes ??= other.m_notes;
        if (Vary == 0) Vary = other.Vary;
        if (m_length == 0) (m_length, Loop) = (other.m_length, other.Loop);
        if (Kind == "") Kind = other.Kind;
        Text += other.Text;
    }

    /// <summary>One take of it; each seed gives another one.</summary>
    public Samples Play(Note note, int seed)
    {
        Chance dice = new(seed);
        float pitch = Tuning.Ratio(Vary * dice.Next());
        float slow = 1 + Vary * 0.02f * dice.Next();
        float longest = m_layers.Max(part => part.Layer.Seconds(note.Gate) * part.Slow);
        float seconds = longest * slow + SPARE + m_effects.Sum(effect => Effects.Tail(effect.Name, effect.Values));
        Samples sound = new((int)(Math.Min(seconds, LONGEST) * Samples.RATE));
        foreach ((Layer layer, float higher, float slower) in m_layers) layer.Play(sound, note, pitch * higher, slow * slower, ref dice);
        foreach ((string name, float[] values) in m_effects) Effects.Run(sound, name, values);
        return sound;
    }

    /// <summary>The effect as the game plays it: trimmed, at its kind's loudness, without clicks at its ends.</summary>
    public Samples Finished(int variant)
    {
        SoundKind kind = SoundKind.ALL[Kind];
        float hz = m_notes?[variant % m_notes.Length] ?? A4;
        float gate = Loop ? m_length + 0.5f : m_length > 0 ? m_length : HELD;
        Samples sound = Play(new Note(hz, gate), Chance.Seed(Names[0]) + variant);
        sound = Loop ? Joined(sound) : Trimmed(sound);
        if (!kind.Stereo) sound.Join();    // what is heard is measured: two sides of noise lose 3 dB when they become one
        sound.Scale(Loudness.Gain(kind.Recorded - Loudness.Loudest(sound)));
        Effects.Limit(sound, 0.9f);
        return sound;
    }

    /// <summary>What follows a loop's end is blended into its start, so nobody hears where they meet.</summary>
    private Samples Joined(Samples sound)
    {
        int end = (int)(m_length * Samples.RATE);
        foreach (float[] side in sound.Sides)
        {
            for (int i = 0; i < BLEND; i++)
            {
                (float rising, float falling) = MathF.SinCos(i * MathF.PI / 2f / BLEND);    // begins gently: a jump of one part in a hundred clicks
                side[i] = side[i] * rising + side[end + i] * falling;
            }
        }
        return sound.Cut(end);
    }

    private static Samples Trimmed(Samples sound)
    {
        int end = sound.Length;
        float unheard = sound.Peak() * UNHEARD;
        while (end > LEAST && Math.Abs(sound.Left[end - 1]) < unheard && Math.Abs(sound.Right[end - 1]) < unheard) end--;

        Samples trimmed = sound.Cut(end);
        for (int i = 0; i < FADE; i++)
        {
            trimmed.Left[end - 1 - i] *= i / (float)FADE;
            trimmed.Right[end - 1 - i] *= i / (float)FADE;
        }
        return trimmed;
    }
}
