namespace Halvanes.Baker;

/// <summary>A filter of a layer at work, on one or two sides.</summary>
internal sealed class Pass(string kind, Ramp[] hz, float q)
{
    private readonly Filter[] m_left = new Filter[3], m_right = new Filter[3];

    public void Run(Span<float> l, Span<float> r, float t, float scale, float soft)
    {
        Side(l, m_left, t, scale, soft);
        if (r.Length > 0) Side(r, m_right, t, scale, soft);
    }

    private void Side(Span<float> x, Filter[] f, float t, float scale, float soft)
    {
        if (kind == "vowel")
        {
            for (int k = 0; k < 3; k++) f[k].Set(hz[k].At(t) * scale, 5 + 3 * k);
            for (int j = 0; j < x.Length; j++)
            {
                f[0].Run(x[j], out _, out float a, out _);
                f[1].Run(x[j], out _, out float b, out _);
                f[2].Run(x[j], out _, out float c, out _);
                x[j] = a * 2 + b * 1.6f + c;
            }
            return;
        }
        float cut = hz[0].At(t) * scale * (kind[0] == 'l' ? soft : 1);
        f[0].Set(cut, q);
        if (kind == "low4") f[1].Set(cut, 0.6f);
        for (int j = 0; j < x.Length; j++)
        {
            f[0].Run(x[j], out float low, out float band, out float high);
            if (kind == "low4") f[1].Run(low, out low, out _, out _);
            x[j] = kind == "high" ? high : kind == "band" ? band : low;
        }
    }
}
