namespace Halvanes.Baker;

/// <summary>A stretch of bars: chords, and the text of what each part plays over them.</summary>
internal sealed class Section
{
    public int Bars { get; set; }
    public int Up { get; set; }    // semitones
    public List<Chord> Chords { get; set; } = [];
    public Dictionary<string, (Line Line, string Text)> Plays { get; } = [];
    public List<(string Part, Curve Hz)> Sweeps { get; } = [];

    public Chord ChordAt(int step)
    {
        foreach (Chord chord in Chords)
        {
            step -= chord.Steps;
            if (step < 0) return chord;
        }
        return Chords[^1];
    }
}
