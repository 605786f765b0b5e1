using System.Linq;

namespace Halvanes.Baker;

/// <summary>A chord: root (0 to 11), its tones above the root, its bass note, its length in steps.</summary>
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
        string[] time = text.Split(':'), parts = time[0].Split('/');
        int Root(string name) => Tuning.Key(line, name.ToLowerInvariant() + "1") % 12;
        int letters = parts[0].Length > 1 && parts[0][1] is '#' or 'b' ? 2 : 1;
        if (!KINDS.TryGetValue(parts[0][letters..], out int[]? tones)) throw line.Error($"no chord '{parts[0]}'");
        int root = Root(parts[0][..letters]);
        return new(root, tones, parts.Length > 1 ? Root(parts[1]) : root, time.Length > 1 ? (int)line.Real(time[1]) : bar);
    }

    /// <summary>The n-th tone counted upwards from the lowest root at or above a key; 0 is the tone below it.</summary>
    public int Tone(int n, int from)
    {
        int octave = (int)MathF.Floor((n - 1f) / Tones.Length);
        return Above(Root, from) + Tones[n - 1 - octave * Tones.Length] + 12 * octave;
    }

    /// <summary>The same for a bass line: its first tone is the bass note.</summary>
    public int Low(int n, int from) => Bass == Root ? Tone(n, from) : Above(Bass, from) + (n > 1 ? 12 : 0);

    /// <summary>The position of the chord whose voices move least from the last one.</summary>
    public int[] Voices(int from, int[]? last)
    {
        IEnumerable<int[]> turns = Enumerable.Range(0, Tones.Length).Select(turn =>
        {
            int low = from - 1;
            return Enumerable.Range(turn, Tones.Length).Select(i => low = Above((Root + Tones[i % Tones.Length]) % 12, low + 1)).ToArray();
        });
        return turns.MinBy(keys => last == null ? Math.Abs(keys[0] - from - 3) : keys.Sum(k => last.Min(l => Math.Abs(l - k))) + 0.1f * Math.Abs(keys[^1] - last[^1]))!;
    }

    private static int Above(int tone, int key) => key + ((tone - key) % 12 + 12) % 12;
}
