using System.ComponentModel;
using System.Diagnostics;

namespace Halvanes.Desktop;

/// <summary>The game's own service: this program once more, as a process of its own. It ends with the game, however that ends.</summary>
internal sealed class LocalService
{
    public const string SERVE = "--serve";    // first argument: it is the service

    private const int MOST_STARTS = 3;

    private static readonly string DOCUMENTS = Path.Combine(AppContext.BaseDirectory, "service");    // only the packaged game has them there

    private volatile Uri? m_address;

    public LocalService(string dataFolder) =>
        Task.Factory.StartNew(() => Keep(Path.Combine(dataFolder, "service")), TaskCreationOptions.LongRunning);

    /// <summary>Null until it has said where it is.</summary>
    public Uri? Address => m_address;

    /// <summary>Ended from outside, it begins again.</summary>
    private void Keep(string folder)
    {
        bool hasServed = true;
        for (int starts = 0; hasServed && starts < MOST_STARTS; starts++) hasServed = Run(folder);
    }

    /// <returns>Whether it has served.</returns>
    private bool Run(string folder)
    {
        if (!Directory.Exists(DOCUMENTS)) return false;
        try
        {
            using Process? service = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [SERVE, "--folder", folder, "--documents", DOCUMENTS, "--until-input-ends"])
            {
                RedirectStandardInput = true,    // it is closed when this program ends: that ends the service
                RedirectStandardOutput = true,
                CreateNoWindow = true,
                Environment = { ["DOTNET_GCGen0MaxBudget"] = "80000" },    // half a megabyte of garbage, as the runtime reads it: it has little to do
            });
            if (service == null) return false;
            if (Uri.TryCreate(service.StandardOutput.ReadLine(), UriKind.Absolute, out Uri? address)) m_address = address;
            service.WaitForExit();
        }
        catch (Exception problem) when (problem is Win32Exception or IOException or InvalidOperationException)
        {
            Console.Error.WriteLine($"The game goes on without its service: {problem.Message}");
        }
        bool hasServed = m_address != null;
        m_address = null;
        return hasServed;
    }
}
