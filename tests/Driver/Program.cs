using System.Diagnostics;
using System.Globalization;
using Halvanes.Tests;

// Plays the real program on a screen that nobody sees, and takes pictures: artifacts/play/012.3.png shows the 12th second.
//   dotnet run -c Release --project tests/Driver -- [--scene NAME] ACTION...
//     Right:3         holds a key for 3 seconds; keys are named as xdotool does (Right, space, Escape, x)
//     Right+space:1   two at once
//     Escape          presses it
//     640,360         clicks there; x from the left, y from the top of 1280 x 720
//     wait:5          does nothing for 5 seconds
const float EVERY = 2f;    // seconds between two pictures; each action ends with one, too

if (VirtualScreen.MissingTool() is { } tool)
{
    Console.Error.WriteLine($"{tool} is not installed.");
    return 1;
}
string folder = Path.Combine(Snapshot.PROJECT, "artifacts", "play");
if (Directory.Exists(folder)) Directory.Delete(folder, true);
Directory.CreateDirectory(folder);

bool hasScene = args is ["--scene", _, ..];
using VirtualScreen screen = new();
using Process game = screen.StartGame(hasScene ? $"--scene {args[1]}" : "");
Stopwatch clock = Stopwatch.StartNew();
List<Task> pictures = [];
Watch(2f);    // it opens
foreach (string action in hasScene ? args[2..] : args)
{
    if (game.HasExited) break;
    string[] parts = action.Split(':');
    float seconds = parts.Length > 1 ? float.Parse(parts[1], CultureInfo.InvariantCulture) : 0.3f;
    if (parts[0] == "wait")
    {
        Watch(seconds);
    }
    else if (parts[0].Split(',') is [string x, string y])
    {
        screen.Click(int.Parse(x, CultureInfo.InvariantCulture), int.Parse(y, CultureInfo.InvariantCulture));
        Watch(seconds);
    }
    else
    {
        screen.Hold(parts[0]);
        Watch(parts.Length > 1 ? seconds : 0.05f);
        screen.Release(parts[0]);
    }
}
Task.WaitAll(pictures);
Console.WriteLine(game.HasExited ? $"The game has ended with code {game.ExitCode}." : $"Pictures: {folder}");
if (!game.HasExited) game.Kill();
return 0;

void Watch(float seconds)
{
    for (double end = clock.Elapsed.TotalSeconds + seconds; clock.Elapsed.TotalSeconds < end;)
    {
        Task.Delay(TimeSpan.FromSeconds(Math.Clamp(end - clock.Elapsed.TotalSeconds, 0.0, EVERY))).Wait();
        pictures.Add(screen.Save(Path.Combine(folder, clock.Elapsed.TotalSeconds.ToString("000.0", CultureInfo.InvariantCulture) + ".png")));
    }
}
