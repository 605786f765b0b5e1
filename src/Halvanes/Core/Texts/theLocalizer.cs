namespace Halvanes;

/// <summary>Every text that the player reads, by its id.</summary>
public sealed class theLocalizer : Singleton<theLocalizer>
{
    private const string FOLDER = "Eng";    // for every language
    private static readonly string[] TABLES = ["menu", "Credits", "TutorialSpeech", "Tips", "Missions"];

    private const string TOUCH = "_TOUCH";    // ends the id of what takes a text's place while fingers play

    private readonly Dictionary<string, string> m_dTags = [], m_forFingers = [];

    /// <summary>"" when there is no such text.</summary>
    public static string GetText(string sTag)
    {
        if (!Instance.Exists()) return "";
        if (!KeyCap.KeysInUse && Instance.m_forFingers.TryGetValue(sTag, out string? touch)) return touch;
        return Instance.m_dTags.TryGetValue(sTag, out string? text) ? text : "";
    }

    /// <summary>The text with its places filled. One that can't be filled is shown as it stands.</summary>
    public static string Format(string sTag, params ReadOnlySpan<object?> values)
    {
        string text = GetText(sTag);
        try
        {
            return string.Format(System.Globalization.CultureInfo.InvariantCulture, text, values);
        }
        catch (FormatException)
        {
            World.Current.Report($"The text {sTag} has other places than the game fills: {text}");
            return text;
        }
    }

    /// <summary>Reads a table. A text replaces an earlier one of the same id.</summary>
    /// <returns>Whether there was any text in it.</returns>
    public bool Add(string sFileName)
    {
        KVO.TagFile file = new();
        if (file.ResourceLoad(sFileName) != 0) return false;
        foreach (KVO.TagLine line in file.m_root.m_lines)
        {
            line.GetArgString(0, out string text);
            AddText(line.m_name, text);
        }
        return file.m_root.m_lines.Count > 0;
    }

    public void AddText(string sTag, string sText)
    {
        sText = sText.Replace("\\n", "\n", StringComparison.Ordinal);
        if (sTag.EndsWith(TOUCH, StringComparison.Ordinal)) m_forFingers[sTag[..^TOUCH.Length]] = sText;
        else m_dTags[sTag] = sText;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (IsSpare) return;
        foreach (string table in TABLES) Add($"Text/{FOLDER}/{table}");
    }
}
