namespace Halvanes.Engine;

/// <summary>An object as a file describes it.</summary>
internal sealed class Node(string name, Place place)
{
    public string Name { get; set; } = name;
    public Place Place => place;
    public Vector3 At { get; set; }
    public Vector2 Scale { get; set; } = Vector2.One;
    public float Angle { get; set; }
    public string Tag { get; set; } = "";
    public int Layer { get; set; }
    public bool Active { get; set; } = true;

    /// <summary>It shows when the scene has long been open: its sheets don't come with that.</summary>
    public bool IsLater { get; set; }
    public List<Part> Parts { get; private init; } = [];
    public List<Node> Children { get; private init; } = [];

    /// <summary>Of a file's root: the file has faults, which are told.</summary>
    public bool IsBroken { get; init; }

    /// <summary>Its number in the template, once that is whole.</summary>
    public int Number { get; set; }
    public Node? Parent { get; set; }

    /// <param name="at">Where the copy stands in its file.</param>
    public Node Copy(Place at) => new(Name, at)
    {
        At = At, Scale = Scale, Angle = Angle, Tag = Tag, Layer = Layer, Active = Active, IsLater = IsLater, IsBroken = IsBroken,
        Parts = Parts.ConvertAll(part => part.Copy()),
        Children = Children.ConvertAll(child => child.Copy(child.Place)),
    };

    public Part? FindPart(Type type) => Parts.Find(part => type.IsAssignableFrom(part.Fields.Type));

    /// <summary>Below it, depth first.</summary>
    public Node? Find(string name)
    {
        foreach (Node child in Children)
        {
            if (child.Name == name) return child;
            if (child.Find(name) is { } found) return found;
        }
        return null;
    }
}
