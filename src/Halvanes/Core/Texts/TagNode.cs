namespace KVO;

/// <summary>A line or a block of a tag text, and the rules by which both are read.</summary>
public abstract class TagNode
{
    public enum TagNodeType { TYPE_TAGLINE = 0, TYPE_TAGDIR = 1 }

    public readonly TagNodeType m_type;
    public string m_name = "";
    public TagDir? m_parent;

    protected TagNode(TagNodeType type) => m_type = type;

    /// <summary>Every control character but the last one counts, too.</summary>
    public static bool IsWhiteSpace(int chr) => chr is ' ' or '\t' or <= 30;

    public static bool IsValidTagName(string tag)
    {
        foreach (char letter in tag)
        {
            if (!char.IsAsciiLetterOrDigit(letter) && letter is not ('-' or '_')) return false;
        }
        return tag.Length > 0;
    }

    /// <summary>Without its comment and the space at both ends.</summary>
    public static string CleanString(string str)
    {
        bool quoted = false;
        int end = 0;
        for (; end < str.Length; end++)
        {
            if (str[end] == '"') quoted = !quoted;
            else if (!quoted && (str[end] == '#' || str.AsSpan(end).StartsWith("//"))) break;
        }
        int start = 0;
        while (start < end && IsWhiteSpace(str[start])) start++;
        while (end > start && IsWhiteSpace(str[end - 1])) end--;
        return str[start..end];
    }

    /// <returns>False for a blank line.</returns>
    public static bool TokenizeLine(string str, List<string> tokens)
    {
        tokens.Clear();
        string line = CleanString(str);
        for (int at = 0; at < line.Length;)
        {
            if (IsWhiteSpace(line[at])) at++;
            else tokens.Add(ReadToken(line, ref at));
        }
        return tokens.Count > 0;
    }

    /// <summary>Quotes fall away, brackets stay. One that is never closed runs to the end of the line.</summary>
    private static string ReadToken(string line, ref int at)
    {
        int start = at;
        char closing = line[start] switch { '"' => '"', '\'' => '\'', '(' => ')', '[' => ']', _ => '\0' };
        if (closing == '\0')
        {
            while (at < line.Length && !IsWhiteSpace(line[at])) at++;
            return line[start..at];
        }
        int end = line.IndexOf(closing, start + 1);
        if (end < 0) end = line.Length;
        at = System.Math.Min(end + 1, line.Length);
        return closing is '"' or '\'' ? line[(start + 1)..end] : line[start..at];
    }
}
