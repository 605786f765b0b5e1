using System.Linq;

namespace Halvanes.Baker;

/// <summary>A recipe: layers that sound together, then effects. An effect plays it once, an instrument once a note.</summary>
internal sealed class Patch
{
    public string[] Names { get; }
    public string Kind { get; private set; } = "";
    public string Text { get; private set; }
    private List<(Layer Layer, float Pitch, float Slow)> m_layers = [];
    private List<(string Name, float[] Values)> m_after = [];
    private float[]? m_notes;
    private float m_up, m_slow = 1, m_vary, m_length;
    private (Line Line, string Name)? m_like;

    public bool Loop { get; private set; }

    /// <summary>How far takes and repeats lie apart, in semitones.</summary>
    public float Vary => m_vary;
    public float Hz => m_notes?[0] ?? 440;

    public Samples Play(Note note, int seed)
    {
        Chance dice = new(seed);
        float pitch = MathF.Pow(2, m_vary * dice.Next() / 12), pace = 1 + m_vary * 0.02f * dice.Next();
        float seconds = m_layers.Max(l => l.Layer.Seconds(note.Gate) * l.Slow) * pace + 0.005f + m_after.Sum(e => Effects.Tail(e.Name, e.Values));
        Samples sound = new((int)(Math.Min(seconds, 30) * Samples.RATE));
        foreach ((Layer Layer, float Pitch, float Slow) l in m_layers) l.Layer.Play(sound, note, pitch * l.Pitch, pace * l.Slow, ref dice);
        foreach ((string name, float[] values) in m_after) Effects.Run(sound, name, values);
        return sound;
    }

    /// <summary>The effect as the game plays it: trimmed, at its kind's loudness, without clicks at its ends.</summary>
    public Samples Finished(int variant)
    {
        const int blend = 9600;
        int seed = Chance.Seed(Names[0]) + variant;
        Samples sound = Play(new(m_notes?[variant % m_notes.Length] ?? 440, Loop ? m_length + 0.5f : m_length > 0 ? m_length : 20), seed);
        int end = sound.Length;
        if (Loop)
        {
            // the end is blended into the start, so the join can't be heard
            end = (int)(m_length * Samples.RATE);
            foreach (float[] side in (float[][])[sound.Left, sound.Right])
                for (int i = 0; i < blend; i++)
                {
                    (float rising, float falling) = MathF.SinCos(i * MathF.PI / 2f / blend);    // begins gently: a jump of one part in a hundred clicks
                    side[i] = side[i] * rising + side[end + i] * falling;
                }
            sound = sound.Cut(end);
        }
        else
        {
            float floor = sound.Peak() * 0.0015f;
            while (end > 480 && Math.Abs(sound.Left[end - 1]) < floor && Math.Abs(sound.Right[end - 1]) < floor) end--;
            sound = sound.Cut(end);
            for (int i = 0; i < 240; i++) { sound.Left[end - 1 - i] *= i / 240f; sound.Right[end - 1 - i] *= i / 240f; }
        }
        if (!SoundKind.ALL[Kind].Stereo) sound.Join();    // what is heard is measured: two sides of noise lose 3 dB when they become one
        sound.Scale(MathF.Pow(10, (SoundKind.ALL[Kind].Recorded - Loudness.Loudest(sound)) / 20));
        Effects.Limit(sound, 0.9f);
        return sound;
    }

    /// <summary>Reads all recipes of a folder. A line at the margin opens one; indented lines are its layers and effects.</summary>
    public static Dictionary<string, Patch> ReadAll(string folder)
    {
        Dictionary<string, Patch> all = new();
        foreach (string file in Directory.GetFiles(folder, "*.patch").Concat(Directory.GetFiles(folder, "*.sound")).Order(StringComparer.Ordinal))
        {
            Patch? patch = null;
            foreach (Line line in Line.Read(file))
            {
                if (line.Text[0] != ' ')
                {
                    if (line.Words.Length < 2 || line.Words[0] is not ("sound" or "patch")) throw line.Error("a recipe starts with 'sound NAME' or 'patch NAME'");
                    if (!all.TryAdd(line.Words[1], patch = new(line))) throw line.Error($"'{line.Words[1]}' is written twice");
                }
                else if (patch == null)
                {
                    throw line.Error("a layer without a recipe");
                }
                else
                {
                    patch.Add(line);
                }
            }
        }
        foreach (Patch patch in all.Values) patch.Inherit(all);
        return all;
    }

    private Patch(Line line)
    {
        string[] w = line.Words;
        Text = line.Text;
        Names = Series(line, w[1]);
        for (int i = 2; i < w.Length; i++)
        {
            string key = w[i];
            string Next() => ++i < w.Length ? w[i] : throw line.Error($"'{key}' needs a value");
            switch (key)
            {
                case "like": m_like = (line, Next()); break;
                case "up": m_up = line.Real(Next()); break;
                case "slow": m_slow = line.Real(Next()); break;
                case "vary": m_vary = line.Real(Next()); break;
                case "length": m_length = line.Real(Next()); break;
                case "loop": Loop = true; m_length = line.Real(Next()); break;
                case "notes": m_notes = [.. Next().Split(',').Select(n => Tuning.Hz(Tuning.Key(line, n)))]; break;
                default: Kind = SoundKind.ALL.ContainsKey(key) ? key : throw line.Error($"a recipe has no '{key}'"); break;
            }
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
        if (Effects.NAMES.Split(' ').Contains(line.Words[0]))
        {
            foreach ((string key, string[] values) in line.Pairs(0))
                m_after.Add((key, values.Length > 0 ? [.. values.Select(line.Real)] : throw line.Error($"'{key}' needs a value")));
        }
        else
        {
            Layer layer = new(line);
            if (layer.Sustained && Kind != "" && m_length == 0) throw line.Error("a layer that sustains: give the sound a length");
            m_layers.Add((layer, 1, 1));
        }
    }

    /// <summary>Takes over what the recipe is like, moved up and slowed down; its own lines come on top.</summary>
    private void Inherit(Dictionary<string, Patch> all)
    {
        if (m_like is not { } parent) return;
        m_like = null;
        if (!all.TryGetValue(parent.Name, out Patch? other)) throw parent.Line.Error($"no recipe '{parent.Name}'");
        other.Inherit(all);
        m_layers = [.. other.m_layers.Select(l => (l.Layer, l.Pitch * MathF.Pow(2, m_up / 12), l.Slow * m_slow)), .. m_layers];
        m_after = [.. other.m_after, .. m_after];
        m_notes ??= other.m_notes;
        if (m_vary == 0) m_vary = other.m_vary;
        if (m_length == 0) (m_length, Loop) = (other.m_length, other.Loop);
        if (Kind == "") Kind = other.Kind;
        Text += other.Text;
    }
}
