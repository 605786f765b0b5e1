using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Halvanes.Baker;

/// <summary>State-variable filter (trapezoidal): low, band and high output at once; steady under fast sweeps.</summary>
internal struct Filter
{
    private float m_a1, m_a2, m_a3, m_damp, m_s1, m_s2;

    public void Set(float hz, float q)
    {
        float g = MathF.Tan(MathF.PI * Math.Clamp(hz, 15, 21000) / Samples.RATE);
        m_damp = 1 / q;
        m_a1 = 1 / (1 + g * (g + m_damp)); m_a2 = g * m_a1; m_a3 = g * m_a2;
    }

    public void Run(float x, out float low, out float band, out float high)
    {
        float v3 = x - m_s2;
        band = m_a1 * m_s1 + m_a2 * v3;
        low = m_s2 + m_a2 * m_s1 + m_a3 * v3;
        m_s1 = 2 * band - m_s1; m_s2 = 2 * low - m_s2;
        high = x - m_damp * band - low;
        band *= m_damp;
    }
}
