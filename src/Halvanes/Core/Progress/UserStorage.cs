using System.Linq;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Halvanes;

/// <summary>The player's progress and its file.</summary>
public sealed class UserStorage
{
    public const string SAVE_FILE_NAME = "kvo_halvane_savedata";

    /// <summary>Eight lower-case letters, set in Halvanes.csproj. Files can be read only with the one they were written with.</summary>
    public static readonly string PASSWORD =
        typeof(UserStorage).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(setting => setting.Key == "SavePassword").Value!;

    public SaveData m_data = null!;    // from Load on

    private readonly PlayerFile m_file = new(World.Current, SAVE_FILE_NAME);
    private volatile bool m_bDirty = true;
    private bool m_isGuest;

    public void SetDirty(bool b) => m_bDirty = b;
    public bool IsDirty() => m_bDirty;

    /// <summary>Counts a start of the game. The first time it writes the file back at once.</summary>
    public void Load()
    {
        SaveData? read = m_file.Read(Parse);
        m_bDirty |= read == null;
        m_data = read ?? new SaveData();
        m_data.SyncData();
        m_data.m_playerData.m_nRunApp++;
        if (m_bDirty) Save();
    }

    /// <summary>Until the game is closed somebody else plays, and nothing of that is kept.</summary>
    public void PlayAsGuest()
    {
        if (!m_isGuest && m_bDirty) Save();
        m_isGuest = true;
        m_data = new SaveData();
        m_data.SyncData();
        m_data.m_playerData.m_tutFinished = true;
        m_data.m_playerData.m_choiceCharacter = false;
    }

    /// <summary>What a full disk refuses stays to be saved.</summary>
    public void Save()
    {
        m_bDirty = false;
        if (m_isGuest) return;
        string json = JsonSerializer.Serialize(m_data, SaveJson.Default.SaveData);
        m_file.Write(() => Encrypt(json, PASSWORD), refused: () => m_bDirty = true);
    }

    public static string Encrypt(string plainText, string password) => SaveCipher.Encrypt(plainText, password);
    public static bool TryDecrypt(string cipherText, string password, out string plainText) => SaveCipher.TryDecrypt(cipherText, password, out plainText);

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
            return ReadWithout(json, problem.Path);
        }
    }

    /// <summary>A value of another kind begins anew, as if the file lacked it: another version may have written it. The rest stays.</summary>
    private static SaveData? ReadWithout(string json, string? path)
    {
        try
        {
            JsonNode? all = JsonNode.Parse(json);
            while (Forget(all, path))
            {
                try
                {
                    return all.Deserialize(SaveJson.Default.SaveData);
                }
                catch (JsonException problem)
                {
                    path = problem.Path;    // there is another one
                }
            }
        }
        catch (Exception problem) when (problem is JsonException or ArgumentException)
        {
            // not even a tree
        }
        return null;
    }

    /// <param name="path">As "$.m_playerData.m_stages[0].m_id". A list goes as a whole, or the rest of it would move up.</param>
    /// <returns>False: without that there is nothing left worth having, and the copy may be whole.</returns>
    private static bool Forget(JsonNode? node, string? path)
    {
        JsonObject? owner = null;
        string name = "";
        foreach (string step in (path ?? "").Split('.', '[').Skip(1))
        {
            if (node is JsonObject record) (owner, name, node) = (record, step, record[step]);
            else if (node is JsonArray list && int.TryParse(step.TrimEnd(']'), out int index) && index < list.Count) node = list[index];
            else return false;
        }
        return name != nameof(SaveData.m_playerData) && owner?.Remove(name) == true;
    }
}
