namespace Halvanes.Baker;

/// <summary>A curve with its numbers drawn. Moves by equal ratios, as the ear hears; by equal steps where a value is 0 or less.</summary>
/// <param name="Ends">Seconds at which each value is reached.</param>
internal readonly record struct Ramp(float[] Values, float[] Ends)
{
    public float At(float time)
    {
        int next = 1;
        while (next < Values.Length && time >= Ends[next]) next++;
        if (next == Values.Length) return Values[^1];

        float from = Values[next - 1], to = Values[next];
        float part = (time - Ends[next - 1]) / (Ends[next] - Ends[next - 1]);
        return from > 0 && to > 0 ? from * MathF.Pow(to / from, part) : from + (to - from) * part;
    }
}
