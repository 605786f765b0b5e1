using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Halvanes.Baker;

/// <summary>Soft distortion (tanh) by the difference of its integral: bends the wave without aliasing.</summary>
internal struct Drive
{
    private double m_lastX, m_lastF;

    public float Run(float x, float amount)
    {
        double u = x * amount, f = Math.Abs(u) + Math.Log(1 + Math.Exp(-2 * Math.Abs(u))) - Math.Log(2), step = u - m_lastX;
        double y = Math.Abs(step) < 1e-4 ? Math.Tanh((u + m_lastX) / 2) : (f - m_lastF) / step;
        m_lastX = u; m_lastF = f;
        return (float)(y / Math.Tanh(amount));
    }
}
