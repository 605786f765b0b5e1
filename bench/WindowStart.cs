using System.Diagnostics;
using Halvanes.Tests;
using Microsoft.Xna.Framework;

namespace Halvanes.Bench;

/// <summary>Starts the real program and an empty window in turns, on a screen that nobody sees.</summary>
internal static class WindowStart
{
    public const string EMPTY = "--empty-window";    // with it, this program shows nothing else

    private const int TURNS = 5;
    private const int LIMIT = 20000;    // milliseconds until a window must be there

    private static readonly Lazy<(double Time, double Memory)> RATIOS = new(Measure);

    /// <summary>From the start until a picture is seen.</summary>
    public static double TimeRatio() => RATIOS.Value.Time;
    public static double MemoryRatio() => RATIOS.Value.Memory;

    public static void ShowEmptyWindow()
    {
        using EmptyWindow window = new();
        window.Run();
    }

    private static (double Time, double Memory) Measure()
    {
        if (VirtualScreen.MissingTool() is { } tool)
        {
            Console.WriteLine($"{tool} is not installed: windows can't be measured.");
            return (0.0, 0.0);
        }
        string built = Path.Combine(Snapshot.PROJECT, "artifacts", "halvanes", "halvanes");
        if (File.Exists(built)) Environment.SetEnvironmentVariable("HALVANES_PROGRAM", built);
        else Console.WriteLine("\"./play --package\" makes the program that players run. The ordinary one is measured in its place, and starts more slowly.");
        List<(double Time, double Memory)> ours = [], empty = [];
        for (int turn = 0; turn < TURNS; turn++)
        {
            ours.Add(Start(screen => screen.StartGame()));
            empty.Add(Start(screen => screen.Start(Environment.ProcessPath!, EMPTY)));
        }
        return (Middle(ours, one => one.Time) / Middle(empty, one => one.Time), Middle(ours, one => one.Memory) / Middle(empty, one => one.Memory));
    }

    private static (double Time, double Memory) Start(Func<VirtualScreen, Process> start)
    {
        using VirtualScreen screen = new();
        long before = Stopwatch.GetTimestamp();
        using Process program = start(screen);
        while (screen.Pixel(640, 100) == 0 && Stopwatch.GetElapsedTime(before).TotalMilliseconds < LIMIT) Thread.Yield();
        double time = Stopwatch.GetElapsedTime(before).TotalSeconds;
        program.Refresh();
        double memory = program.WorkingSet64;
        program.Kill();
        program.WaitForExit();
        return (time, memory);
    }

    private static double Middle(List<(double Time, double Memory)> turns, Func<(double Time, double Memory), double> value)
    {
        List<double> values = turns.ConvertAll(turn => value(turn));
        values.Sort();
        return values[TURNS / 2];
    }

    private sealed class EmptyWindow : Game
    {
        private readonly GraphicsDeviceManager m_graphics;

        public EmptyWindow() => m_graphics = new GraphicsDeviceManager(this) { PreferredBackBufferWidth = 1280, PreferredBackBufferHeight = 720 };

        protected override void Draw(GameTime gameTime) => GraphicsDevice.Clear(Color.CornflowerBlue);

        protected override void Dispose(bool disposing)
        {
            m_graphics.Dispose();
            base.Dispose(disposing);
        }
    }
}
