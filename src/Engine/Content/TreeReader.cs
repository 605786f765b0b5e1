using System.Linq;

namespace Halvanes.Engine;

/// <summary>Makes trees of objects from elements. All that is wrong is noted, and the rest still read.</summary>
internal sealed class TreeReader(Content content, Values values, Faults faults)
{
    private static readonly string[] OWN = ["name", "at", "scale", "angle", "tag", "layer", "active", "later", "anchor", "pivot", "size", "fill"];

    /// <param name="file">The file's own name: inside it, that name means the class.</param>
    public Node? Read(Element element, string file, bool isRoot = false)
    {
        Node node;
        if (element.Name == "Object")
        {
            node = new Node(isRoot ? file : "Object", element.Place);
        }
        else
        {
            if (content.FindTree(element, faults) is not { } template) return null;
            node = template.Copy(element.Place);
            node.Name = isRoot ? file : element.Name;
        }
        foreach (Element.Attribute attribute in element.Attributes) Try(attribute, () => Set(node, element, attribute));
        foreach (Element child in element.Children)
        {
            if (child.Name != "Object" && (child.Name == file || !content.HasTemplate(child.Name)) && content.FindComponent(child.Name) is { } type)
            {
                node.Parts.Add(ReadPart(child, type));
            }
            else if (Read(child, file) is { } below)
            {
                node.Children.Add(below);
            }
        }
        return node;
    }

    public Part ReadPart(Element element, Type type)
    {
        Part part = new(Fields.Of(type), element.Place);
        Fill(part, element);
        return part;
    }

    public void Fill(Part part, Element element)
    {
        foreach (Element.Attribute attribute in element.Attributes)
        {
            Try(attribute, () =>
            {
                Member member = part.Fields.Find(attribute.Name)
                    ?? throw new FormatException($"<{element.Name}> has no field \"{attribute.Name}\"{Faults.Suggest(attribute.Name, part.Fields.Names)}");
                if (!part.Settings.TryAdd(member, Value(member, attribute))) throw new FormatException($"<{element.Name}> sets \"{attribute.Name}\" twice");
            });
        }
        foreach (Element child in element.Children)
        {
            Member? list = part.Fields.Members.FirstOrDefault(member => member.Kind.Name == child.Name && !member.IsReference);
            if (list == null)
            {
                faults.Add(child.Place, $"<{element.Name}> can't hold <{child.Name}>");
                continue;
            }
            if (!part.Items.TryGetValue(list, out List<Part>? items)) part.Items[list] = items = [];
            items.Add(ReadPart(child, list.Kind));
        }
    }

    private Part.Setting Value(Member member, Element.Attribute attribute)
    {
        try
        {
            return new Part.Setting(values.Read(member, attribute.Value), attribute.Place);
        }
        catch (FormatException problem)
        {
            throw new FormatException($"{member.Owner}.{member.CodeName} = \"{attribute.Value}\": {problem.Message}");
        }
    }

    private void Try(Element.Attribute attribute, Action read)
    {
        try
        {
            read();
        }
        catch (FormatException problem)
        {
            faults.Add(attribute.Place, problem.Message);
        }
    }

    /// <summary>An attribute belongs to the object, else to the first component that has it, else to the first below. A dotted name tells exactly.</summary>
    private void Set(Node node, Element element, Element.Attribute attribute)
    {
        string value = attribute.Value;
        switch (attribute.Name)
        {
            case "name": node.Name = value; return;
            case "at": node.At = Values.Vector3(value); return;
            case "scale": node.Scale = Values.Vector2(value); return;
            case "angle": node.Angle = Values.Float(value); return;
            case "tag": node.Tag = value; return;
            case "layer": node.Layer = values.Layer(value); return;
            case "active": node.Active = Values.Bool(value); return;
            case "later": node.IsLater = Values.Bool(value); return;
            case "anchor" or "pivot" or "fill":
                SetArea(node, attribute);
                return;
            case "size" when element.Name == "Object" || node.FindPart(typeof(Area)) != null:
                SetArea(node, attribute);
                return;
        }
        if (Find(node, attribute.Name) is not var (part, member))
        {
            throw new FormatException($"<{element.Name}> has no field \"{attribute.Name}\"{Faults.Suggest(attribute.Name, FieldsBelow(node).Concat(OWN))}");
        }
        part.Settings[member] = Value(member, attribute);
        part.Items.Remove(member);
    }

    private void SetArea(Node node, Element.Attribute attribute)
    {
        Part? area = node.FindPart(typeof(Area));
        if (area == null) node.Parts.Insert(0, area = new Part(Fields.Of(typeof(Area)), attribute.Place));
        Member member = area.Fields.Find(attribute.Name)!;
        area.Settings[member] = Value(member, attribute);
    }

    private static (Part, Member)? Find(Node node, string name)
    {
        string[] path = name.Split('.');
        int i = 0;
        for (; i < path.Length - 1 && node.Find(path[i]) is { } child; i++) node = child;
        return i < path.Length - 2 ? null : Find(node, i == path.Length - 2 ? path[i] : null, path[^1]);
    }

    private static (Part, Member)? Find(Node node, string? type, string field)
    {
        foreach (Part part in node.Parts)
        {
            if ((type == null || part.Fields.Type.Name == type) && part.Fields.Find(field) is { } member) return (part, member);
        }
        foreach (Node child in node.Children)
        {
            if (Find(child, type, field) is { } found) return found;
        }
        return null;
    }

    private static IEnumerable<string> FieldsBelow(Node node) =>
        node.Parts.SelectMany(part => part.Fields.Names).Concat(node.Children.SelectMany(FieldsBelow));
}
