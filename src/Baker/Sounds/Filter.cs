namespace Halvanes.Baker;

/// <summary>State-variable filter (trapezoidal): low, band and high output at once; steady under fast sweeps.</summary>
internal struct Filter
{
    private const float LOWEST = 15f;        // Hz
    private const float HIGHEST = 21000f;    // Hz; near half the sample rate the tangent runs away

    private float m_damping, m_keep, m_toBand, m_toLow;    // how much of each goes on
    private float m_lastBand, m_lastLow;

    /// <param name="sharpness">0.7 is even, above that the filter rings at its frequency.</param>
    public void Set(float hz, float sharpness)
    {
        float speed = MathF.Tan(MathF.PI * Math.Clamp(hz, LOWEST, HIGHEST) / Samples.RATE);
        m_damping = 1 / sharpness;
        m_keep = 1 / (1 + speed * (speed + m_damping));
        m_toBand = speed * m_keep;
        m_toLow = speed * m_toBand;
    }

    public void Run(float sample, out float low, out float band, out float high)
    {
        float rest = sample - m_lastLow;
        band = m_keep * m_lastBand + m_toBand * rest;
        low = m_lastLow + m_toBand * m_lastBand + m_toLow * rest;
        m_lastBand = 2 * band - m_lastBand;
        m_lastLow = 2 * low - m_lastLow;
        high = sample - m_damping * band - low;
        band *= m_damping;
    }
}
