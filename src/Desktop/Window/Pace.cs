using System.Diagnostics;

namespace Halvanes.Desktop;

/// <summary>When the next step is due, and how many at once. A display within 1 % of 60 pictures a second gets exactly one step a picture.</summary>
/// <param name="now">Seconds, on any clock.</param>
public sealed class Pace(Func<double> now)
{
    public const double STEP = 1.0 / 60.0;    // seconds

    private const int MOST_STEPS = 3;         // in a row; after a stall the rest is dropped
    private const double NEARLY = 0.001;      // seconds; so much too early is early enough
    private const double FOLLOW = 0.2;        // of that time a step follows the display

    private double m_due = now();
    private double m_last;    // when a step ran
    private bool m_hasWaited;

    public Pace() : this(() => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency) { }

    /// <summary>Seconds to sleep after a picture, in whole milliseconds. Where the display sets the pace, none are left.</summary>
    public double Rest()
    {
        double early = Math.Floor((m_due - now()) * 1000.0) / 1000.0;
        m_hasWaited = early >= NEARLY;
        return m_hasWaited ? early : 0.0;
    }

    /// <summary>0: nothing has changed since the last picture.</summary>
    public int Steps()
    {
        double time = now(), late = time - m_due;
        if (late < -NEARLY) return 0;
        int steps = 1 + (int)((late + NEARLY) / STEP);
        if (steps > MOST_STEPS)
        {
            m_due = time + STEP;
            steps = MOST_STEPS;
        }
        else
        {
            bool followsDisplay = !m_hasWaited && Math.Abs(time - m_last - steps * STEP) < NEARLY;
            if (followsDisplay) m_due += Math.Clamp(late - (steps - 1) * STEP, -NEARLY, NEARLY) * FOLLOW;
            m_due += steps * STEP;
        }
        m_last = time;
        return steps;
    }
}
