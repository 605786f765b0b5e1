namespace KVO;

/// <summary>A named block of lines and further blocks.</summary>
public sealed class TagDir() : TagNode(TagNodeType.TYPE_TAGDIR)
{
    private const int DEEPEST = 64;    // blocks inside each other; a text from outside must not exhaust the stack

    public string? m_attribute;
    public readonly List<TagLine> m_lines = [];
    public readonly List<TagDir> m_dirs = [];

    /// <summary>Lines and blocks together, as they stand in the text.</summary>
    public readonly List<TagNode> m_nodes = [];

    public void Clear()
    {
        m_lines.Clear();
        m_dirs.Clear();
        m_nodes.Clear();
    }

    /// <summary>The first line of that name.</summary>
    public TagLine? GetTag(string name) => m_lines.Find(line => line.m_name == name);

    /// <summary>A block further down, by the names on the way to it: "menus/home". Case does not matter.</summary>
    /// <param name="attr">Null: whatever it has.</param>
    public TagDir? GetDir(string path, string? attr = null)
    {
        TagDir? block = this;
        foreach (string name in path.Split(['/', '\\'], StringSplitOptions.RemoveEmptyEntries))
        {
            block = block.m_dirs.Find(child => child.m_name.Equals(name, StringComparison.OrdinalIgnoreCase));
            if (block == null) return null;
        }
        return attr == null || attr.Equals(block.m_attribute, StringComparison.OrdinalIgnoreCase) ? block : null;
    }

    public TagLine AddLine(string lineStr)
    {
        TagLine line = new() { m_name = lineStr };
        m_lines.Add(line);
        m_nodes.Add(line);
        return line;
    }

    public TagDir AddDir(string dirStr, string? dirAtt = null)
    {
        TagDir block = new() { m_name = dirStr, m_attribute = dirAtt, m_parent = this };
        m_dirs.Add(block);
        m_nodes.Add(block);
        return block;
    }

    /// <summary>Reads one block. The end of the text closes all that are open.</summary>
    public bool ParseRecursive(TagReader text) => ParseRecursive(text, 1);

    private bool ParseRecursive(TagReader text, int depth)
    {
        if (depth > DEEPEST || !ParseHeader(text)) return false;
        while (!text.IsAtEnd)
        {
            int start = text.At;
            string line = CleanString(text.ReadLine());
            if (line.Length == 0) continue;
            if (line[0] == '}') return true;

            TagLine made = new() { m_parent = this };
            made.ParseFromLine(line);
            if (text.IsBracketNext && IsValidTagName(made.m_name))
            {
                text.At = start;
                TagDir block = new() { m_parent = this };
                if (!block.ParseRecursive(text, depth + 1)) return false;
                m_dirs.Add(block);
                m_nodes.Add(block);
            }
            else
            {
                m_lines.Add(made);
                m_nodes.Add(made);
            }
        }
        return true;
    }

    /// <summary>Name, perhaps an attribute, and the opening bracket on a line of its own.</summary>
    private bool ParseHeader(TagReader text)
    {
        List<string> tokens = [];
        if (!TokenizeLine(text.ReadLine(), tokens) || tokens.Count > 2 || !IsValidTagName(tokens[0])) return false;
        m_name = tokens[0];
        m_attribute = tokens.Count > 1 ? tokens[1] : null;
        while (!text.IsAtEnd)
        {
            string line = CleanString(text.ReadLine());
            if (line.Length > 0) return line[0] == '{';
        }
        return false;
    }
}
