using System.Diagnostics;
using System.Linq;
using Halvanes.Tests;

namespace Halvanes.Bench;

/// <summary>Starts the real program and an empty window in turns, on a screen that nobody sees.</summary>
internal static class WindowStart
{
    private const int TURNS = 9;
    private const int LIMIT = 20000;    // milliseconds until a window must be there
    private const int SETTLED = 8000;    // milliseconds after which a level has all that it needs

    private static readonly Lazy<(double Time, double Memory, double Level)> RATIOS = new(Measure);

    /// <summary>From the start until a picture is seen.</summary>
    public static double TimeRatio() => RATIOS.Value.Time;
    public static double MemoryRatio() => RATIOS.Value.Memory;
    public static double LevelMemoryRatio() => RATIOS.Value.Level;

    private static (double Time, double Memory, double Level) Measure()
    {
        if (VirtualScreen.MissingTool() is { } tool)
        {
            Console.WriteLine($"{tool} is not installed: windows can't be measured.");
            return (0.0, 0.0, 0.0);
        }
        string window = Path.Combine(Snapshot.PROJECT, "artifacts", "empty", "Empty");
        Run(Path.Combine(Snapshot.PROJECT, "play"), "--package");    // both as players run them: native
        Run("dotnet", "publish", Path.Combine(Snapshot.PROJECT, "bench", "Empty"), "-c", "Release", "-o", Path.GetDirectoryName(window)!, "--nologo", "-v", "quiet");
        Environment.SetEnvironmentVariable("HALVANES_PROGRAM", Path.Combine(Snapshot.PROJECT, "artifacts", "halvanes", "halvanes"));
        List<(double Time, double Memory)> ours = [], empty = [];
        for (int turn = 0; turn < TURNS; turn++)
        {
            ours.Add(Start(screen => screen.StartGame()));
            empty.Add(Start(screen => screen.Start(window)));
        }
        double level = Start(screen => screen.StartGame("--scene IngameScene"), SETTLED).Memory, least = Least(empty, one => one.Memory);
        return (Least(ours, one => one.Time) / Least(empty, one => one.Time), Least(ours, one => one.Memory) / least, level / least);
    }

    private static void Run(string program, params string[] arguments)
    {
        using Process build = Process.Start(program, arguments);
        build.WaitForExit();
        if (build.ExitCode != 0) throw new InvalidOperationException($"{program} has failed.");
    }

    private static (double Time, double Memory) Start(Func<VirtualScreen, Process> start, int wait = 0)
    {
        using VirtualScreen screen = new();
        long before = Stopwatch.GetTimestamp();
        using Process program = start(screen);
        while (screen.Pixel(640, 100) == 0 && Stopwatch.GetElapsedTime(before).TotalMilliseconds < LIMIT) Thread.Yield();
        double time = Stopwatch.GetElapsedTime(before).TotalSeconds;
        program.WaitForExit(wait);
        program.Refresh();
        double memory = program.WorkingSet64;
        program.Kill();
        program.WaitForExit();
        return (time, memory);
    }

    /// <summary>Whatever else the machine does only adds to it.</summary>
    private static double Least(List<(double Time, double Memory)> turns, Func<(double Time, double Memory), double> value) => turns.ConvertAll(turn => value(turn)).Min();
}
