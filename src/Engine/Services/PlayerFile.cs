namespace Halvanes.Engine;

/// <summary>A text file in the player's folder. Whatever happens to it, the game goes on, and nothing that can be read is lost.</summary>
public sealed class PlayerFile(World world, string name)
{
    private bool m_mayWrite = true;

    private string FullName => Path.Combine(world.Devices.DataFolder, name);

    /// <summary>Null when there is none. One that can't be opened may be whole and readable the next time, so it is never written over.</summary>
    public string? Read()
    {
        try
        {
            return File.Exists(FullName) ? File.ReadAllText(FullName) : null;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            m_mayWrite = false;
            world.Report($"{name} can't be opened. It stays as it is, and this run is not saved: {problem.Message}");
            return null;
        }
    }

    /// <summary>For one whose text makes no sense.</summary>
    public void PutAside()
    {
        try
        {
            File.Move(FullName, FullName + ".bad", overwrite: true);
            world.Report($"{name} is damaged. It was put aside as {name}.bad, and a new one begins.");
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            m_mayWrite = false;
            world.Report($"{name} is damaged and can't be put aside. This run is not saved: {problem.Message}");
        }
    }

    /// <summary>The new file takes the place of the old one only when it is complete and on the disk.</summary>
    /// <returns>Whether it did.</returns>
    public bool Write(string text)
    {
        if (!m_mayWrite) return false;
        string beside = FullName + ".new";
        try
        {
            Directory.CreateDirectory(world.Devices.DataFolder);
            using (FileStream stream = File.Create(beside))
            {
                stream.Write(System.Text.Encoding.UTF8.GetBytes(text));
                stream.Flush(flushToDisk: true);
            }
            File.Move(beside, FullName, overwrite: true);
            return true;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            world.Report($"{name} was not saved, the game goes on: {problem.Message}");
            return false;
        }
    }
}
