namespace Halvanes.Baker;

/// <summary>A filter of a layer at work, on one or two sides.</summary>
/// <param name="kind">low, low4 (twice as steep), band, high or vowel.</param>
/// <param name="hz">Where it cuts; a vowel has three places.</param>
internal sealed class Pass(string kind, Ramp[] hz, float sharpness)
{
    private readonly Filter[] m_left = new Filter[3], m_right = new Filter[3];

    /// <param name="right">Empty if both sides are the same.</param>
    /// <param name="time">Seconds since the layer's start.</param>
    /// <param name="pitch">Moves all that it cuts with the sound.</param>
    /// <param name="soft">Below 1 the note is struck softly and sounds darker.</param>
    public void Run(Span<float> left, Span<float> right, float time, float pitch, float soft)
    {
        Run(left, m_left, time, pitch, soft);
        if (right.Length > 0) Run(right, m_right, time, pitch, soft);
    }

    private void Run(Span<float> side, Filter[] filters, float time, float pitch, float soft)
    {
        if (kind == "vowel")
        {
            for (int i = 0; i < filters.Length; i++) filters[i].Set(hz[i].At(time) * pitch, 5 + 3 * i);
            Speak(side, filters);
            return;
        }

        bool isLow = kind is "low" or "low4", isSteep = kind == "low4";
        float cut = hz[0].At(time) * pitch * (isLow ? soft : 1);
        filters[0].Set(cut, sharpness);
        if (isSteep) filters[1].Set(cut, 0.6f);
        for (int i = 0; i < side.Length; i++)
        {
            filters[0].Run(side[i], out float low, out float band, out float high);
            if (isSteep) filters[1].Run(low, out low, out _, out _);
            side[i] = isLow ? low : kind == "band" ? band : high;
        }
    }

    /// <summary>What three places of a mouth let through.</summary>
    private static void Speak(Span<float> side, Filter[] filters)
    {
        for (int i = 0; i < side.Length; i++)
        {
            filters[0].Run(side[i], out _, out float throat, out _);
            filters[1].Run(side[i], out _, out float tongue, out _);
            filters[2].Run(side[i], out _, out float lips, out _);
            side[i] = throat * 2 + tongue * 1.6f + lips;
        }
    }
}
