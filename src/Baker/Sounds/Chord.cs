using System.Linq;

namespace Halvanes.Baker;

/// <summary>Tones that sound together for a while.</summary>
/// <param name="Root">0 is c, 11 is b.</param>
/// <param name="Tones">Semitones above the root.</param>
/// <param name="Bass">The lowest note, counted like the root.</param>
/// <param name="Steps">How long it lasts, in sixteenths.</param>
internal sealed record Chord(int Root, int[] Tones, int Bass, int Steps)
{
    private static readonly Dictionary<string, int[]> KINDS = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["5"] = [0, 7], ["dim"] = [0, 3, 6], ["aug"] = [0, 4, 8], ["sus2"] = [0, 2, 7], ["sus4"] = [0, 5, 7],
        ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11],
        ["m7b5"] = [0, 3, 6, 10], ["dim7"] = [0, 3, 6, 9], ["7sus4"] = [0, 5, 7, 10]
    };

    /// <summary>Reads "F#m7/E:8": root and kind, bass note if another, steps if not a whole bar.</summary>
    public static Chord Read(Line line, string text, int bar)
    {
        string[] time = text.Split(':');
        string[] parts = time[0].Split('/');
        string name = parts[0];
        int letters = name.Length > 1 && name[1] is '#' or 'b' ? 2 : 1;
        if (!KINDS.TryGetValue(name[letters..], out int[]? tones)) throw line.Error($"no chord '{name}'");

        int root = ReadTone(line, name[..letters]);
        int bass = parts.Length > 1 ? ReadTone(line, parts[1]) : root;
        int steps = time.Length > 1 ? (int)line.Real(time[1]) : bar;
        return new Chord(root, tones, bass, steps);
    }

    /// <summary>The n-th tone counted upwards from the lowest root at or above a key; 0 is the tone below it.</summary>
    public int Tone(int n, int from)
    {
        int octave = (int)MathF.Floor((n - 1f) / Tones.Length);
        return Above(Root, from) + Tones[n - 1 - octave * Tones.Length] + Tuning.OCTAVE * octave;
    }

    /// <summary>The same for a bass line: its first tone is the bass note.</summary>
    public int Low(int n, int from) => Bass == Root ? Tone(n, from) : Above(Bass, from) + (n > 1 ? Tuning.OCTAVE : 0);

    /// <summary>The keys of the position whose voices move least from the last one.</summary>
    public int[] Voices(int from, int[]? last)
    {
        IEnumerable<int[]> positions = Enumerable.Range(0, Tones.Length).Select(lowest => Position(lowest, from));
        return positions.MinBy(keys => last == null ? Math.Abs(keys[0] - from - 3) : Way(last, keys))!;
    }

    private int[] Position(int lowest, int from)
    {
        int[] keys = new int[Tones.Length];
        for (int i = 0; i < keys.Length; i++)
        {
            int tone = (Root + Tones[(lowest + i) % Tones.Length]) % Tuning.OCTAVE;
            keys[i] = Above(tone, i == 0 ? from : keys[i - 1] + 1);
        }
        return keys;
    }

    /// <summary>Of two positions that are as near, the one whose highest voice moves less.</summary>
    private static float Way(int[] from, int[] to) => to.Sum(key => from.Min(old => Math.Abs(old - key))) + 0.1f * Math.Abs(to[^1] - from[^1]);

    private static int ReadTone(Line line, string name) => Tuning.Key(line, name.ToLowerInvariant() + "1") % Tuning.OCTAVE;

    private static int Above(int tone, int key) => key + ((tone - key) % Tuning.OCTAVE + Tuning.OCTAVE) % Tuning.OCTAVE;
}
