using System.Diagnostics;

namespace Halvanes.Bench;

/// <summary>What must stay fast. Ratios and counts, so that they hold on any machine.</summary>
/// <param name="What">With the unit of the two numbers.</param>
/// <param name="Most">More breaks it.</param>
internal sealed record Budget(string What, double Most, Func<double> Measure)
{
    public const double STEP = 1.0 / 60.0;    // seconds

    private const double PATIENCE = 1.5;      // seconds of work for a measurement; the first part of it warms up

    /// <summary>Prints a line. False when it is broken.</summary>
    public bool Check()
    {
        double measured = Measure();
        bool isKept = measured <= Most;
        Console.WriteLine($"{(isKept ? "ok    " : "BROKEN")} {measured,8:0.####} of {Most,-6:0.####} {What}");
        return isKept;
    }

    /// <summary>In seconds. The fastest of many runs: whatever else the machine does only makes it slower.</summary>
    public static double Time(Action run) => Time(run, static () => { }).Ours;

    /// <summary>How much longer the first takes. They run in turns, so both meet the same machine.</summary>
    public static double Ratio(Action ours, Action theirs)
    {
        (double Ours, double Theirs) fastest = Time(ours, theirs);
        return fastest.Ours / fastest.Theirs;
    }

    private static (double Ours, double Theirs) Time(Action ours, Action theirs)
    {
        (double Ours, double Theirs) fastest = (double.MaxValue, double.MaxValue);
        for (TimeSpan start = Environment.CpuUsage.TotalTime; (Environment.CpuUsage.TotalTime - start).TotalSeconds < PATIENCE;)    // by the clock, a busy machine would not let it warm up
        {
            fastest.Ours = Math.Min(fastest.Ours, TimeOnce(ours));
            fastest.Theirs = Math.Min(fastest.Theirs, TimeOnce(theirs));
        }
        return fastest;
    }

    private static double TimeOnce(Action run)
    {
        long start = Stopwatch.GetTimestamp();
        run();
        return Stopwatch.GetElapsedTime(start).TotalSeconds;
    }
}
