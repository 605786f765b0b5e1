namespace KVO;

/// <summary>A text of named blocks: our text tables are such files.</summary>
public sealed class TagFile
{
    public TagDir m_root = new() { m_name = "TagFile" };
    public string m_name = "";

    /// <returns>0, or 1 when it can't be read.</returns>
    public int ResourceLoad(string fileName) => World.Current.Content.Text(fileName) is { } text ? LoadFromData(text) : 1;

    public TagDir? GetDir(string path, string? attr = null) => m_root.GetDir(path, attr);

    /// <returns>0, or 1 when it can't be read.</returns>
    public int LoadFromData(string data)
    {
        m_root.Clear();
        return m_root.ParseRecursive(new TagReader(data)) ? 0 : 1;
    }
}
