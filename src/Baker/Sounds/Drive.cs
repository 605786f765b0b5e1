namespace Halvanes.Baker;

/// <summary>Soft distortion (tanh) by the difference of its integral: bends the wave without aliasing.</summary>
internal struct Drive
{
    private const double LEAST_STEP = 1e-4;    // nothing smaller can be divided by

    private double m_lastInput, m_lastIntegral;

    public float Run(float sample, float amount)
    {
        double input = sample * amount;
        double integral = Math.Abs(input) + Math.Log(1 + Math.Exp(-2 * Math.Abs(input))) - Math.Log(2);
        double step = input - m_lastInput;
        double bent = Math.Abs(step) < LEAST_STEP ? Math.Tanh((input + m_lastInput) / 2) : (integral - m_lastIntegral) / step;
        m_lastInput = input;
        m_lastIntegral = integral;
        return (float)(bent / Math.Tanh(amount));
    }
}
