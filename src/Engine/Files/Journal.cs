using System.Collections.Concurrent;

namespace Halvanes.Engine;

/// <summary>A file in the player's folder that only grows. Its lines are gathered and written on another thread: nobody waits for them, neither pictures nor the player's own files.</summary>
public sealed class Journal : IDisposable
{
    private const int GATHER = 2000;    // milliseconds; the first picture is there by then
    private const long MOST = 1 << 20;  // bytes; then it becomes the old file

    private readonly World m_world;
    private readonly string m_name, m_oldName;
    private readonly ConcurrentQueue<byte[]> m_lines = [];
    private readonly Lock m_writing = new();
    private readonly Timer m_timer;
    private volatile bool m_isClosing;
    private int m_isAsked;    // 1: the lines so far will be written

    /// <param name="oldName">Of the file that a full one becomes.</param>
    public Journal(World world, string name, string oldName)
    {
        (m_world, m_name, m_oldName) = (world, name, oldName);
        m_timer = new Timer(_ => Write());
        world.Quitting += Dispose;
    }

    public void Add(byte[] line)
    {
        m_lines.Enqueue(line);
        if (m_isClosing || m_world.Scenes.WaitsForFiles) Write();
        else if (Interlocked.Exchange(ref m_isAsked, 1) == 0) m_timer.Change(GATHER, Timeout.Infinite);
    }

    /// <summary>What comes later is written at once.</summary>
    public void Dispose()
    {
        m_isClosing = true;
        m_timer.Dispose();
        Write();
    }

    /// <summary>A full or read-only disk must not stop the game.</summary>
    private void Write()
    {
        lock (m_writing)
        {
            m_isAsked = 0;
            if (m_lines.IsEmpty) return;
            string folder = m_world.Devices.DataFolder, file = Path.Combine(folder, m_name);
            try
            {
                Directory.CreateDirectory(folder);
                if (File.Exists(file) && new FileInfo(file).Length > MOST) File.Move(file, Path.Combine(folder, m_oldName), true);
                using FileStream stream = new(file, FileMode.Append);
                while (m_lines.TryDequeue(out byte[]? line)) stream.Write(line);
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
            {
                m_lines.Clear();
                m_world.Report($"Events are not noted: {problem.Message}");
            }
        }
    }
}
