using System.IO;
using Halvanes.Service;

namespace Halvanes.Tests;

/// <summary>A service for one test: real, on this machine, with a date that the test sets.</summary>
internal sealed class OwnService : TimeProvider, IDisposable
{
    private const float PATIENCE = 60f;    // seconds; only what never happens takes as long
    private const int NAP = 2;    // milliseconds that an answer gets between two steps

    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("halvanes-service");
    private Server m_server;

    private readonly string? m_documents;

    /// <param name="documents">What anybody may read. Null: what the game brings along.</param>
    public OwnService(string? documents = null)
    {
        m_documents = documents;
        m_server = Open(0);
    }

    /// <summary>In UTC.</summary>
    public DateTime Now { get; set; } = new(2030, 1, 2, 12, 0, 0, DateTimeKind.Utc);    // a Wednesday
    public Uri Address => m_server.Address;
    public string Folder => m_folder.FullName;

    public override DateTimeOffset GetUtcNow() => Now;

    /// <summary>Steps the game until that has come true: answers take real time, and the game asks by its own, which a busy machine slows.</summary>
    public static void WaitFor(HeadlessGame game, Func<bool> condition, float seconds = PATIENCE)
    {
        long end = Environment.TickCount64 + (long)(seconds * 1000f);
        for (int steps = 0; !condition(); steps++, Task.Delay(NAP).Wait())
        {
            if (Environment.TickCount64 > end && steps > seconds * 60f) Assert.Fail($"It did not happen within {seconds} seconds.");
            game.Step();
        }
    }

    /// <summary>Somebody ends it by hand.</summary>
    public void Kill() => m_server.DisposeAsync().AsTask().Wait();

    /// <summary>It comes back where it was, with all it knew.</summary>
    public void Restart() => m_server = Open(Address.Port);

    public void Dispose()
    {
        Kill();
        m_folder.Delete(true);
    }

    private Server Open(int port) => Server.Open(m_folder.FullName, port, this, m_documents).GetAwaiter().GetResult();
}
