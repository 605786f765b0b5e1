namespace Halvanes.Baker;

/// <summary>Notes by name: "c4" is 60, "f#3" 54, "bb4" 70.</summary>
internal static class Tuning
{
    public const int OCTAVE = 12;    // semitones

    private const string NAMES = "c d ef g a b";    // each at its semitone
    private const int A4 = 69;                      // its key; it has 440 Hz

    public static int Key(Line line, string name)
    {
        int semitone = name.Length > 1 && name[0] != ' ' ? NAMES.IndexOf(name[0]) : -1;
        if (semitone < 0) throw line.Error($"'{name}' is not a note");

        string octave = name[1..];
        if (octave[0] is '#' or 'b')
        {
            semitone += octave[0] == '#' ? 1 : -1;
            octave = octave[1..];
        }
        return OCTAVE + semitone + OCTAVE * (int)line.Real(octave);
    }

    public static float Hz(float key) => 440 * Ratio(key - A4);

    /// <summary>By how much the pitch grows with so many semitones.</summary>
    public static float Ratio(float semitones) => MathF.Pow(2, semitones / OCTAVE);
}
