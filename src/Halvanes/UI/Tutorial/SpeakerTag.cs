namespace Halvanes;

/// <summary>A line begins with who says it: "MON:Halt." That is never shown.</summary>
public static class SpeakerTag
{
    public const string NARRATOR = "STORY:", COMPLETE = "COMPLETE:", HERO = "VUZ:";    // whoever plays

    /// <summary>In the order in which they are looked for.</summary>
    private static readonly string[] ALL = ["SAT:", "DAN:", "MON:", "TUE:", NARRATOR, COMPLETE, "THU:", "WED:", "SUN:", "FRI:", "KING:", HERO];

    /// <summary>Takes the first known one out of the line, wherever it stands. "" when there is none.</summary>
    public static string TakeFrom(ref string line)
    {
        foreach (string tag in ALL)
        {
            if (!line.Contains(tag, StringComparison.Ordinal)) continue;
            line = line.Replace(tag, "", StringComparison.Ordinal);
            return tag;
        }
        return "";
    }
}
