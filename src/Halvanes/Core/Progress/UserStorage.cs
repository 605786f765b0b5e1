using System.Linq;
using System.Reflection;
using System.Text.Json;

namespace Halvanes;

/// <summary>The player's file. Whatever happens to it, the game starts, and nothing that can be read is lost.</summary>
public sealed class UserStorage
{
    public const string SAVE_FILE_NAME = "kvo_halvane_savedata";

    /// <summary>Eight lower-case letters, set in Halvanes.csproj. Files can be read only with the one they were written with.</summary>
    public static readonly string PASSWORD =
        typeof(UserStorage).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(setting => setting.Key == "SavePassword").Value!;

    public SaveData m_data = null!;    // from Load on
    private bool m_bDirty = true;
    private bool m_mayWrite = true;

    private static string FilePath => Path.Combine(World.Current.Devices.DataFolder, SAVE_FILE_NAME);

    public void SetDirty(bool b) => m_bDirty = b;
    public bool IsDirty() => m_bDirty;

    /// <summary>Counts a start of the game, and so writes the file back at once.</summary>
    public void Load()
    {
        SaveData? read = Read();
        if (read == null) m_bDirty = true;
        m_data = read ?? new SaveData();
        m_data.SyncData();
        m_data.m_playerData.m_nRunApp++;
        if (m_bDirty) Save();
    }

    /// <summary>The new file replaces the old one only when it is complete.</summary>
    public void Save()
    {
        m_bDirty = false;
        if (!m_mayWrite) return;
        try
        {
            string text = Encrypt(JsonSerializer.Serialize(m_data, SaveJson.Default.SaveData), PASSWORD);
            File.WriteAllText(FilePath + ".new", text);
            File.Move(FilePath + ".new", FilePath, overwrite: true);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            World.Current.Report($"The progress was not saved, the game goes on: {problem.Message}");
        }
    }

    public static string Encrypt(string plainText, string password) => SaveCipher.Encrypt(plainText, password);
    public static bool TryDecrypt(string cipherText, string password, out string plainText) => SaveCipher.TryDecrypt(cipherText, password, out plainText);

    /// <summary>Null when there is none that can be read.</summary>
    private SaveData? Read()
    {
        string text;
        try
        {
            if (!File.Exists(FilePath)) return null;
            text = File.ReadAllText(FilePath);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            m_mayWrite = false;    // it may be whole, and readable the next time
            World.Current.Report($"The progress can't be opened. It stays as it is, and this run is not saved: {problem.Message}");
            return null;
        }
        if (Parse(text) is { } data) return data;
        PutAside();
        return null;
    }

    private static SaveData? Parse(string text)
    {
        if (!TryDecrypt(text, PASSWORD, out string json)) return null;
        try
        {
            return JsonSerializer.Deserialize(json, SaveJson.Default.SaveData);
        }
        catch (JsonException problem)
        {
            World.Current.Report($"The progress is damaged: {problem.Message}");
            return null;
        }
    }

    private void PutAside()
    {
        try
        {
            File.Move(FilePath, FilePath + ".bad", overwrite: true);
            World.Current.Report($"The progress can't be read. It was put aside as {SAVE_FILE_NAME}.bad, and the game starts anew.");
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            m_mayWrite = false;
            World.Current.Report($"The progress can't be read and can't be put aside. This run is not saved: {problem.Message}");
        }
    }
}
