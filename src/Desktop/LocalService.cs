using System.ComponentModel;
using System.Diagnostics;

namespace Halvanes.Desktop;

/// <summary>The game's own service, a program beside it. It ends with the game, however that ends.</summary>
internal sealed class LocalService
{
    private static readonly string PROGRAM = Path.Combine(AppContext.BaseDirectory, "service", OperatingSystem.IsWindows() ? "halvanes-service.exe" : "halvanes-service");

    private volatile Uri? m_address;

    public LocalService(string dataFolder) =>
        Task.Factory.StartNew(() => Run(Path.Combine(dataFolder, "service")), TaskCreationOptions.LongRunning);

    /// <summary>Null until it has said where it is.</summary>
    public Uri? Address => m_address;

    private void Run(string folder)
    {
        if (!File.Exists(PROGRAM)) return;
        try
        {
            using Process? service = Process.Start(new ProcessStartInfo(PROGRAM, ["--folder", folder, "--until-input-ends"])
            {
                RedirectStandardInput = true,    // it is closed when this program ends: that ends the service
                RedirectStandardOutput = true,
                CreateNoWindow = true,
            });
            if (service == null) return;
            if (Uri.TryCreate(service.StandardOutput.ReadLine(), UriKind.Absolute, out Uri? address)) m_address = address;
            service.WaitForExit();
        }
        catch (Exception problem) when (problem is Win32Exception or IOException or InvalidOperationException)
        {
            Console.Error.WriteLine($"The game goes on without its service: {problem.Message}");
        }
        m_address = null;
    }
}
