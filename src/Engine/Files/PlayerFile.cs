namespace Halvanes.Engine;

/// <summary>A text file in the player's folder. Whatever happens to it, the game goes on, and nothing that can be read is lost.</summary>
public sealed class PlayerFile(World world, string name)
{
    private const long LARGEST = 16 << 20;    // bytes; what is longer was not written by this game

    /// <summary>Nobody else on this machine reads them: some hold who the player is.</summary>
    private static readonly FileStreamOptions CREATE = OperatingSystem.IsWindows()
        ? new() { Mode = FileMode.Create, Access = FileAccess.Write }
        : new() { Mode = FileMode.Create, Access = FileAccess.Write, UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite };

    private volatile bool m_mayWrite = true;
    private Func<string>? m_next;    // the newest text; whatever was to be written before it, nobody misses

    /// <summary>A link stays one: what it leads to is written.</summary>
    private string FullName
    {
        get
        {
            string path = Path.Combine(world.Devices.DataFolder, name);
            return new FileInfo(path).LinkTarget == null ? path : File.ResolveLinkTarget(path, returnFinalTarget: true)!.FullName;
        }
    }

    /// <summary>Null when there is none. One that can't be opened may be whole and readable the next time, so it is never written over.</summary>
    public string? Read()
    {
        world.FinishWriting();
        try
        {
            using FileStream file = File.OpenRead(FullName);
            return file.Length > LARGEST ? "" : new StreamReader(file).ReadToEnd();
        }
        catch (Exception problem) when (problem is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            m_mayWrite = false;
            world.Report($"{name} can't be opened. It stays as it is, and this run is not saved: {problem.Message}", concernsPlayer: true);
            return null;
        }
    }

    /// <summary>As it was before the last writing, should it be missing or make no sense.</summary>
    /// <param name="parse">Null is nonsense.</param>
    public T? Read<T>(Func<string, T?> parse) where T : class
    {
        string? text = Read();
        if (text != null)
        {
            if (parse(text) is { } whole) return whole;
            PutAside();
        }
        PlayerFile copy = new(world, name + ".old");
        T? old = m_mayWrite && copy.Read() is { } spare ? parse(spare) : null;
        m_mayWrite &= copy.m_mayWrite;    // the second save would take its place
        if (text != null && old == null) world.Report($"What you had can't be read any more, nor can its copy. You begin anew. ({name})", concernsPlayer: true);
        return old;
    }

    private void PutAside()
    {
        world.FinishWriting();
        try
        {
            string bad = ".bad";
            for (int i = 2; File.Exists(FullName + bad); i++) bad = $".bad{i}";    // an earlier one may be worth as much
            File.Move(FullName, FullName + bad);
            world.Report($"{name} is damaged. It was put aside as {name}{bad}.");
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            m_mayWrite = false;
            world.Report($"{name} is damaged and can't be put aside. This run is not saved: {problem.Message}", concernsPlayer: true);
        }
    }

    /// <summary>On another thread: a busy disk can take seconds.</summary>
    /// <param name="text">Made there, too.</param>
    /// <param name="refused">Called there if it could not be saved.</param>
    public void Write(Func<string> text, Action? refused = null)
    {
        m_next = text;
        world.Write(() =>
        {
            if (Interlocked.Exchange(ref m_next, null) is { } next && !Replace(next())) refused?.Invoke();
        });
    }

    /// <summary>The new file takes the place of the old one only when it is complete and on the disk.</summary>
    /// <returns>Whether it did.</returns>
    private bool Replace(string text)
    {
        if (!m_mayWrite) return false;
        try
        {
            string beside = FullName + ".new";
            Directory.CreateDirectory(world.Devices.DataFolder);
            using (FileStream stream = new(beside, CREATE))
            {
                stream.Write(System.Text.Encoding.UTF8.GetBytes(text));
                stream.Flush(flushToDisk: true);
            }
            if (File.Exists(FullName)) File.Replace(beside, FullName, FullName + ".old");    // the last one stays, should this one be damaged
            else File.Move(beside, FullName);
            using (FileStream moved = new(FullName, FileMode.Open, FileAccess.ReadWrite)) moved.Flush(flushToDisk: true);    // its new name, too
            return true;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            world.Report($"Your game is not saved, but goes on: {problem.Message}", concernsPlayer: true);
            return false;
        }
    }
}
