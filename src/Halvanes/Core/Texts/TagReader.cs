namespace KVO;

/// <summary>A text that is read line by line.</summary>
public sealed class TagReader(string text)
{
    private const string BREAKS = "\n\r\0";

    /// <summary>The next character to be read.</summary>
    public int At { get; set; }
    public bool IsAtEnd => At >= text.Length;

    /// <summary>The next character that is no white space opens a block.</summary>
    public bool IsBracketNext
    {
        get
        {
            int next = At;
            while (next < text.Length && TagNode.IsWhiteSpace(text[next])) next++;
            return next < text.Length && text[next] == '{';
        }
    }

    /// <summary>Takes the empty lines behind it along.</summary>
    public string ReadLine()
    {
        int start = At;
        while (!IsAtEnd && !BREAKS.Contains(text[At])) At++;
        int end = At;
        while (!IsAtEnd && BREAKS.Contains(text[At])) At++;
        return text[start..end];
    }
}
