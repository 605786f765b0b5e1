using System.Globalization;

namespace Halvanes.Baker;

/// <summary>A curve with its numbers drawn. Moves by equal ratios, as the ear hears; by equal steps where a value is 0 or less.</summary>
internal readonly record struct Ramp(float[] Values, float[] Ends)
{
    public float At(float t)
    {
        int i = 1;
        while (i < Values.Length && t >= Ends[i]) i++;
        if (i == Values.Length) return Values[^1];
        float a = Values[i - 1], b = Values[i], part = (t - Ends[i - 1]) / (Ends[i] - Ends[i - 1]);
        return a > 0 && b > 0 ? a * MathF.Pow(b / a, part) : a + (b - a) * part;
    }
}
