namespace Halvanes.Service;

/// <summary>
/// halvanes-service [--folder FOLDER] [--port PORT] [--documents FOLDER] [--until-input-ends]
/// The first line that it prints is its address. Whoever starts it with the last switch ends it by closing its input, or by ending.
/// The installed game holds it in its own program, so that both share one runtime: halvanes --serve, and the same switches.
/// </summary>
public static class Program
{
    public static async Task<int> Main(string[] args)
    {
        string folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "halvanes", "service");
        string? documents = null;
        int port = 0;
        bool untilInputEnds = false;
        for (int i = 0; i < args.Length; i++)
        {
            if (args[i] == "--folder" && i + 1 < args.Length) folder = args[++i];
            else if (args[i] == "--documents" && i + 1 < args.Length) documents = args[++i];
            else if (args[i] == "--port" && i + 1 < args.Length && ushort.TryParse(args[i + 1], out ushort number)) (port, i) = (number, i + 1);
            else if (args[i] == "--until-input-ends") untilInputEnds = true;
            else
            {
                Console.Error.WriteLine("halvanes-service [--folder FOLDER] [--port PORT]    serves this machine alone, and keeps all it knows in that folder");
                return 1;
            }
        }
        try
        {
            await using Server server = await Server.Open(folder, port, documents: documents);
            Console.WriteLine(server.Address);
            Task end = server.WaitForEnd();    // the system, or somebody by hand
            await (untilInputEnds ? Task.WhenAny(end, Console.OpenStandardInput().CopyToAsync(Stream.Null)) : end);
            return 0;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or Microsoft.Data.Sqlite.SqliteException)
        {
            Console.Error.WriteLine($"The service can't start: {problem.Message}");
            return 1;
        }
    }
}
