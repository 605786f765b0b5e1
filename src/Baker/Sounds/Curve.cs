namespace Halvanes.Baker;

/// <summary>
/// A value that moves with time. "800" stays; "200>800/.1" moves in a tenth of a second; "200>800/.1>90/.3" goes on;
/// "2..3" is drawn for each variant; "x2" is twice the note's pitch; "/1g" lasts as long as the note is held.
/// </summary>
internal sealed class Curve
{
    private readonly (float Low, float High, bool IsOfNote)[] m_points;
    private readonly (float Time, bool IsOfGate)[] m_times;

    public Curve(Line line, string text)
    {
        string[] parts = text.Split('>');
        m_points = new (float, float, bool)[parts.Length];
        m_times = new (float, bool)[parts.Length];
        for (int i = 0; i < parts.Length; i++)
        {
            string[] halves = parts[i].Split('/');
            if (halves.Length != (i == 0 ? 1 : 2)) throw line.Error($"'{text}': write start>value/seconds");
            if (i > 0) m_times[i] = (line.Real(halves[1].TrimEnd('g')), halves[1].EndsWith('g'));
            string[] range = halves[0].TrimStart('x').Split("..");
            m_points[i] = (line.Real(range[0]), line.Real(range[^1]), halves[0].StartsWith('x'));
        }
    }

    /// <param name="note">Hz.</param>
    /// <param name="gate">Seconds for which the note is held.</param>
    public Ramp Draw(ref Chance dice, float note, float gate)
    {
        Ramp ramp = new(new float[m_points.Length], new float[m_points.Length]);
        float end = 0;
        for (int i = 0; i < m_points.Length; i++)
        {
            (float low, float high, bool isOfNote) = m_points[i];
            ramp.Values[i] = (low == high ? low : dice.Between(low, high)) * (isOfNote ? note : 1);
            end += m_times[i].Time * (m_times[i].IsOfGate ? gate : 1);
            ramp.Ends[i] = end;
        }
        return ramp;
    }
}
