using System.Linq;

namespace Halvanes.Baker;

/// <summary>What sounds in a layer before any filter: a wave in one or more voices, noise, or a bell.</summary>
internal sealed class Source
{
    private readonly Layer m_layer;
    private readonly float[] m_phase, m_ratio;
    private float m_modulator;

    public Source(Layer layer, ref Chance dice)
    {
        m_layer = layer;
        int voices = layer.Partials.Length > 0 ? layer.Partials.Length : layer.Unison;
        m_phase = new float[voices];
        m_ratio = new float[voices];
        for (int u = 0; u < voices; u++)
        {
            if (layer.Unison > 1) m_phase[u] = (dice.Next() + 1) / 2;
            m_ratio[u] = layer.Partials.Length > 0 ? layer.Partials[u] : voices > 1 ? MathF.Pow(2, layer.Cents * (2f * u / (voices - 1) - 1) / 1200) : 1;
        }
    }

    /// <summary>Makes the next samples. 'Age' counts in decays: a bell's high partials die first.</summary>
    public void Fill(Span<float> left, Span<float> right, float hz, float duty, float depth, float age, ref Chance dice)
    {
        left.Clear();
        right.Clear();
        float step = hz / Samples.RATE;
        switch (m_layer.Source)
        {
            case "noise":
                for (int j = 0; j < left.Length; j++) left[j] = dice.Next();
                if (m_layer.Unison > 1) for (int j = 0; j < right.Length; j++) right[j] = dice.Next();
                break;
            case "dust":
                Dust(left, step, ref dice);
                if (m_layer.Unison > 1) Dust(right, step, ref dice);
                break;
            case "bell":
                for (int u = 0; u < m_phase.Length; u++)
                {
                    if (step * m_ratio[u] < 0.45f)
                        Wave(left, u, Waves.Sine, step, 0, MathF.Exp(-6.9f * age * (MathF.Sqrt(m_ratio[u] / m_ratio[0]) - 1)) / (1 + u * 0.35f));
                }

                break;
            case "sine" when depth > 0:
                for (int u = 0; u < m_phase.Length; u++) Modulated(Side(u, left, right), u, step, depth / MathF.Tau);
                break;
            default:
                float[] table = m_layer.Source switch { "sine" => Waves.Sine, "triangle" => Waves.Triangle(hz), _ => Waves.Saw(hz) };
                float open = m_layer.Source == "square" ? Math.Clamp(duty, 0.02f, 0.98f) : 0;
                for (int u = 0; u < m_phase.Length; u++)
                {
                    if (m_phase.Length > 1 && 2 * u == m_phase.Length - 1)
                    {
                        // the middle voice of an odd number sounds on both sides
                        float start = m_phase[u];
                        Wave(left, u, table, step, open, 0.7f);
                        m_phase[u] = start;
                        Wave(right, u, table, step, open, 0.7f);
                    }
                    else
                    {
                        Wave(Side(u, left, right), u, table, step, open, 1);
                    }
                }

                break;
        }
    }

    /// <summary>The voice below the pitch and its twin above it take opposite sides.</summary>
    private Span<float> Side(int u, Span<float> left, Span<float> right)
    {
        int twin = m_phase.Length - 1 - u;
        return Math.Min(u, twin) % 2 == 0 == u <= twin ? left : right;
    }

    private void Wave(Span<float> to, int u, float[] table, float step, float open, float loud)
    {
        float p = m_phase[u];
        step *= m_ratio[u];
        for (int j = 0; j < to.Length; j++)
        {
            // a square is a saw less the same saw a little later
            to[j] += (open > 0 ? Waves.Read(table, p) - Waves.Read(table, p + open) : Waves.Read(table, p)) * loud;
            if ((p += step) >= 1) p -= (int)p;
        }
        m_phase[u] = p;
    }

    private void Modulated(Span<float> to, int u, float step, float depth)
    {
        for (int j = 0; j < to.Length; j++)
        {
            float p = m_phase[u] + depth * Waves.Read(Waves.Sine, m_modulator) + 16;
            to[j] += Waves.Read(Waves.Sine, p - (int)p);
            if ((m_modulator += step * m_layer.Modulator) >= 1) m_modulator -= (int)m_modulator;
            if ((m_phase[u] += step * m_ratio[u]) >= 1) m_phase[u] -= (int)m_phase[u];
        }
    }

    private static void Dust(Span<float> to, float density, ref Chance dice)
    {
        for (int j = 0; j < to.Length; j++) to[j] = (dice.Next() + 1) / 2 < density ? dice.Next() * 4 : 0;
    }
}
