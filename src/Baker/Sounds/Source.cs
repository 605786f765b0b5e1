namespace Halvanes.Baker;

/// <summary>What sounds in a layer before any filter: a wave in one or more voices, noise, or a bell.</summary>
internal sealed class Source
{
    private readonly Layer m_layer;
    private readonly float[] m_phases;    // of each voice, from 0 to 1
    private readonly float[] m_ratios;    // its pitch against the note's
    private float m_modulatorPhase;

    public Source(Layer layer, ref Chance dice)
    {
        m_layer = layer;
        bool isBell = layer.Partials.Length > 0;
        int voices = isBell ? layer.Partials.Length : layer.Unison;
        m_phases = new float[voices];
        m_ratios = new float[voices];
        for (int voice = 0; voice < voices; voice++)
        {
            if (layer.Unison > 1) m_phases[voice] = (dice.Next() + 1) / 2;
            m_ratios[voice] = isBell ? layer.Partials[voice] : voices > 1 ? MathF.Pow(2, layer.Cents * (2f * voice / (voices - 1) - 1) / 1200) : 1;
        }
    }

    /// <summary>Makes the next samples.</summary>
    /// <param name="open">The part of its period for which a square is up.</param>
    /// <param name="modulation">How far a second sine bends the first one.</param>
    /// <param name="age">Counted in decays: a bell's high partials die first.</param>
    public void Fill(Span<float> left, Span<float> right, float hz, float open, float modulation, float age, ref Chance dice)
    {
        left.Clear();
        right.Clear();
        float step = hz / Samples.RATE;    // periods a sample
        switch (m_layer.Source)
        {
            case "noise":
                AddNoise(left, ref dice);
                if (m_layer.Unison > 1) AddNoise(right, ref dice);
                break;
            case "dust":
                AddDust(left, step, ref dice);
                if (m_layer.Unison > 1) AddDust(right, step, ref dice);
                break;
            case "bell":
                AddBell(left, step, age);
                break;
            case "sine" when modulation > 0:
                for (int voice = 0; voice < m_phases.Length; voice++) AddModulated(SideOf(voice, left, right), voice, step, modulation / MathF.Tau);
                break;
            case "sine":
                AddVoices(left, right, Waves.Sine, step, 0);
                break;
            case "triangle":
                AddVoices(left, right, Waves.Triangle(hz), step, 0);
                break;
            case "saw":
                AddVoices(left, right, Waves.Saw(hz), step, 0);
                break;
            case "square":
                AddVoices(left, right, Waves.Saw(hz), step, Math.Clamp(open, 0.02f, 0.98f));
                break;
        }
    }

    private static void AddNoise(Span<float> side, ref Chance dice)
    {
        for (int i = 0; i < side.Length; i++) side[i] = dice.Next();
    }

    /// <summary>Single cracks, as many a second as the pitch says.</summary>
    private static void AddDust(Span<float> side, float density, ref Chance dice)
    {
        for (int i = 0; i < side.Length; i++) side[i] = (dice.Next() + 1) / 2 < density ? dice.Next() * 4 : 0;
    }

    private void AddBell(Span<float> side, float step, float age)
    {
        for (int voice = 0; voice < m_phases.Length; voice++)
        {
            if (step * m_ratios[voice] >= 0.45f) continue;    // too high for any speaker
            float left = MathF.Exp(-Loudness.FADE * age * (MathF.Sqrt(m_ratios[voice] / m_ratios[0]) - 1));
            AddWave(side, voice, Waves.Sine, step, 0, left / (1 + voice * 0.35f));
        }
    }

    private void AddVoices(Span<float> left, Span<float> right, float[] table, float step, float open)
    {
        for (int voice = 0; voice < m_phases.Length; voice++)
        {
            bool isMiddle = m_phases.Length > 1 && 2 * voice == m_phases.Length - 1;
            if (!isMiddle)
            {
                AddWave(SideOf(voice, left, right), voice, table, step, open, 1);
                continue;
            }
            // it sounds the same on both sides
            float start = m_phases[voice];
            AddWave(left, voice, table, step, open, 0.7f);
            m_phases[voice] = start;
            AddWave(right, voice, table, step, open, 0.7f);
        }
    }

    /// <summary>The voice below the pitch and its twin above it take opposite sides.</summary>
    private Span<float> SideOf(int voice, Span<float> left, Span<float> right)
    {
        int twin = m_phases.Length - 1 - voice;
        return Math.Min(voice, twin) % 2 == 0 == voice <= twin ? left : right;
    }

    /// <summary>A square is a saw less the same saw a little later.</summary>
    private void AddWave(Span<float> side, int voice, float[] table, float step, float open, float gain)
    {
        float phase = m_phases[voice];
        step *= m_ratios[voice];
        for (int i = 0; i < side.Length; i++)
        {
            float sample = Waves.Read(table, phase);
            if (open > 0) sample -= Waves.Read(table, phase + open);
            side[i] += sample * gain;
            phase = Next(phase, step);
        }
        m_phases[voice] = phase;
    }

    private void AddModulated(Span<float> side, int voice, float step, float depth)
    {
        const int AHEAD = 16;    // periods: the bent phase is never below 0
        for (int i = 0; i < side.Length; i++)
        {
            float phase = m_phases[voice] + depth * Waves.Read(Waves.Sine, m_modulatorPhase) + AHEAD;
            side[i] += Waves.Read(Waves.Sine, phase - (int)phase);
            m_modulatorPhase = Next(m_modulatorPhase, step * m_layer.Modulator);
            m_phases[voice] = Next(m_phases[voice], step * m_ratios[voice]);
        }
    }

    private static float Next(float phase, float step)
    {
        phase += step;
        return phase >= 1 ? phase - (int)phase : phase;
    }
}
