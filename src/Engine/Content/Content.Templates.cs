using System.Linq;
using System.Xml;

namespace Halvanes.Engine;

/// <summary>Templates, records and puppets.</summary>
public sealed partial class Content
{
    private static readonly string[] PLACES = ["objects", "scenes", "pages", "levels", "stories"];

    private readonly Lock m_reading = new();
    private readonly Dictionary<string, string> m_files = [];              // by path and by name, without the ending
    private readonly Dictionary<string, Node?> m_trees = [];               // by path; null while one is read
    private readonly Dictionary<string, Template> m_templates = [];
    private readonly Dictionary<string, Type> m_types = [];
    private readonly List<Record> m_records = [];
    private readonly Dictionary<string, PuppetData?> m_puppets = [];
    private readonly Faults m_faults = new();
    private int m_told;                                                    // faults that were reported
    private bool m_indexed, m_recordsRead;

    /// <summary>Null when there is none or when it has faults, which are reported. From any thread: scenes are read while the game goes on.</summary>
    /// <param name="name">Its file's name, or its path: "scenes/HomeScene".</param>
    public Template? Template(string name)
    {
        lock (m_reading)
        {
            return FindTemplate(name) is { IsSound: true } template ? template : null;
        }
    }

    /// <summary>Always the same instance.</summary>
    public T? Record<T>(string name) where T : Record => (T?)Record(typeof(T), name);

    /// <summary>In file order.</summary>
    public IReadOnlyList<T> Records<T>() where T : Record
    {
        lock (m_reading)
        {
            ReadRecords();
            return [.. m_records.OfType<T>()];
        }
    }

    /// <summary>Null when there is none or when it has faults, which are reported.</summary>
    public PuppetData? Puppet(string name)
    {
        lock (m_reading)
        {
            if (m_puppets.TryGetValue(name, out PuppetData? known)) return known;
            string path = "puppets/" + name;
            if (!File.Exists(Path.Combine(m_folder.Value, path + ".xml"))) return null;
            int before = m_faults.Count;
            PuppetData? read = ReadFile(path) is { } file ? PuppetData.Read(file, m_faults) : null;
            if (m_faults.Count > before) read = null;
            for (int i = 0; read is { IsStory: true } && i < read.Sheets.Length; i++) m_pages[read.Sheets[i]] = read.Sheets.ElementAtOrDefault(i + 1);
            Tell();
            return m_puppets[name] = read;
        }
    }

    /// <summary>Reads every file and gives all that is wrong.</summary>
    public IReadOnlyList<string> Check()
    {
        lock (m_reading)
        {
            Index();
            ReadRecords();
            Templates();
            foreach (string path in Files("puppets")) Puppet(Path.GetFileName(path));
            return m_faults.All;
        }
    }

    /// <summary>Of all files, except those with faults.</summary>
    public IReadOnlyList<Template> Templates()
    {
        lock (m_reading)
        {
            Index();
            return [.. m_files.Values.Distinct().Order(StringComparer.Ordinal).Select(Template).OfType<Template>()];
        }
    }

    /// <summary>A tree that stands in no file, for tests.</summary>
    public Template? Template(Element root)
    {
        lock (m_reading)
        {
            Index();
            int before = m_faults.Count;
            Template? made = new(m_world, "Objects", "");
            if (Read(root, "Objects") is { } tree) made.Finish(tree, m_faults);
            Tell();
            return m_faults.Count > before ? null : made;
        }
    }

    /// <summary>Its file is read when the template is first used. So templates may name each other in a circle.</summary>
    internal Template? FindTemplate(string name)
    {
        lock (m_reading)
        {
            Index();
            if (!m_files.TryGetValue(name, out string? path)) return null;
            if (!m_templates.TryGetValue(path, out Template? template)) m_templates[path] = template = new Template(m_world, Path.GetFileName(path), path);
            return template;
        }
    }

    internal void Finish(Template template)
    {
        lock (m_reading)
        {
            if (template.IsFinished) return;
            Node tree = Tree(template.Path)!;
            template.Finish(tree.Copy(tree.Place), m_faults);
            Tell();
        }
    }

    internal Record? Record(Type type, string name)
    {
        lock (m_reading)
        {
            ReadRecords();
            return m_records.Find(record => record.Name == name && type.IsInstanceOfType(record));
        }
    }

    internal string SuggestRecord(Type type, string wrong) => Faults.Suggest(wrong, m_records.Where(type.IsInstanceOfType).Select(record => record.Name));

    internal string SuggestSprite(string wrong)
    {
        int slash = wrong.LastIndexOf('/');
        return slash > 0 && Parts(wrong[..slash]) is { } sheet
            ? Faults.Suggest(wrong, sheet.Parts.Select(part => $"{wrong[..slash]}/{part.Name}")) : "";
    }

    internal string SuggestTemplate(string wrong) => Faults.Suggest(wrong, m_files.Keys);
    internal bool HasTemplate(string name) => m_files.ContainsKey(name);
    internal Type? FindComponent(string name) => m_types.GetValueOrDefault(name) is { } type && typeof(Component).IsAssignableFrom(type) ? type : null;

    /// <summary>The tree of the file that an element names.</summary>
    internal Node? FindTree(Element element, Faults faults)
    {
        if (!m_files.TryGetValue(element.Name, out string? path))
        {
            faults.Add(element.Place, $"there is no template or component <{element.Name}>{Faults.Suggest(element.Name, m_types.Keys.Concat(m_files.Keys))}");
            return null;
        }
        Node? tree = Tree(path);
        if (tree == null) faults.Add(element.Place, $"<{element.Name}> contains itself");
        else if (tree.IsBroken) faults.AddKnown();
        return tree;
    }

    /// <summary>Null while it is being read.</summary>
    private Node? Tree(string path)
    {
        if (m_trees.TryGetValue(path, out Node? known)) return known;
        m_trees[path] = null;
        int before = m_faults.Count;
        string name = Path.GetFileName(path);
        Node? tree = ReadFile(path) is { } root ? Read(root, name) : null;
        if (m_faults.Count > before) tree = new Node(name, new Place($"content/{path}.xml", 1, 1)) { IsBroken = true };
        return m_trees[path] = tree;
    }

    private Node? Read(Element root, string name)
    {
        try
        {
            Element built = m_setup.Builders?.GetValueOrDefault(root.Name) is { } builder ? builder(root) : root;
            return new TreeReader(this, new Values(this, m_setup), m_faults).Read(built, name, isRoot: true);
        }
        catch (ContentException problem)
        {
            m_faults.Add(problem.Place, problem.Message);
            return null;
        }
    }

    private Element? ReadFile(string path)
    {
        using FileStream file = Open(path + ".xml")!;
        string name = $"content/{path}.xml";
        try
        {
            return Element.Read(file, name);
        }
        catch (XmlException problem)
        {
            m_faults.Add(new Place(name, problem.LineNumber, problem.LinePosition), problem.Message.Split(" Line ")[0]);
            return null;
        }
    }

    private void Index()
    {
        if (m_indexed) return;
        m_indexed = true;
        foreach (Type type in typeof(Content).Assembly.GetTypes().Concat(m_setup.Game.GetTypes()))
            if (!type.IsAbstract && (typeof(Component).IsAssignableFrom(type) || typeof(Record).IsAssignableFrom(type))) m_types[type.Name] = type;
        foreach (string place in PLACES)
        {
            foreach (string path in Files(place))
            {
                string name = Path.GetFileName(path);
                if (!m_files.TryAdd(name, path)) m_faults.Add(new Place($"content/{path}.xml", 1, 1), $"content/{m_files[name]}.xml has the same name");
                m_files[path] = path;
            }
        }
    }

    /// <summary>All are there before the first one is filled, so that they can name each other.</summary>
    private void ReadRecords()
    {
        if (m_recordsRead) return;
        m_recordsRead = true;
        Index();
        List<(Record, Element)> all = [];
        foreach (string path in Files("tuning"))
        {
            foreach (Element element in ReadFile(path)?.Children ?? [])
            {
                if (m_types.GetValueOrDefault(element.Name) is not { } type || !typeof(Record).IsAssignableFrom(type))
                {
                    m_faults.Add(element.Place, $"there is no record <{element.Name}>{Faults.Suggest(element.Name, m_types.Keys)}");
                    continue;
                }
                Record record = (Record)Fields.Of(type).Create();
                record.Name = element.Attributes.Find(attribute => attribute.Name == "name").Value ?? "";
                if (m_records.Exists(other => other.GetType() == type && other.Name == record.Name))
                    m_faults.Add(element.Place, $"there are two {type.Name} \"{record.Name}\"");
                m_records.Add(record);
                all.Add((record, element));
            }
        }
        TreeReader reader = new(this, new Values(this, m_setup), m_faults);
        foreach ((Record record, Element element) in all)
        {
            Part part = reader.ReadPart(element, record.GetType());
            Engine.Template.FindTargets(null, part, m_faults);    // there are none: a record stands alone
            Engine.Template.Fill(record, part, []);
        }
        Tell();
    }

    /// <summary>Without the ending, in order.</summary>
    private IEnumerable<string> Files(string place)
    {
        string folder = Path.Combine(m_folder.Value, place);
        if (!Directory.Exists(folder)) return [];
        return Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(m_folder.Value, file)[..^4].Replace('\\', '/'))
            .Order(StringComparer.Ordinal);
    }

    private void Tell()
    {
        for (; m_told < m_faults.All.Count; m_told++) m_world.Report(m_faults.All[m_told]);
    }
}
