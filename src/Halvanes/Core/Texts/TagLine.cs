namespace KVO;

/// <summary>A name and what stands behind it.</summary>
public sealed partial class TagLine() : TagNode(TagNodeType.TYPE_TAGLINE)
{
    public readonly List<string> m_tags = [];

    public bool ParseFromLine(string line)
    {
        if (!TokenizeLine(line, m_tags)) return false;
        m_name = m_tags[0];
        m_tags.RemoveAt(0);
        return true;
    }

    /// <param name="argc">0 is the first after the name.</param>
    public bool GetArgString(int argc, out string ret)
    {
        bool known = argc >= 0 && argc < m_tags.Count;
        ret = known ? m_tags[argc] : "";
        if (ret.Length > 1 && ret[0] == '"' && ret[^1] == '"') ret = ret[1..^1];
        return known;
    }

    public string GetOrgArg(int argc) => m_tags[argc];

    public void Clear() => m_tags.Clear();

    public override string ToString() => string.Join(' ', [m_name, .. m_tags]);
}
