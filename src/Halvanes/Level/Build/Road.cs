using System.Globalization;

namespace Halvanes;

/// <summary>What beats build with: a floor that grows to the right, and things on it. Places count from where the beat begins, on its floor.</summary>
public sealed partial class Road(int map)
{
    public const float PIT_DEPTH = 3f;         // everybody gets out again

    private const float LIP = 0.3f;            // units that a floor carries him past its drawn edge: who jumps a moment late still jumps

    private const float HOVER = 1f;            // units over its place that a flyer waits: it has no feet
    private static readonly string[] FLYERS = ["Bug", "Adware", "SpaceHacker", "LooseRocket"];

    private const int BEHIND = -19;            // drawing order, from that of things

    private Vector2 m_start;                   // of this beat
    private Place m_place;
    private Stretch m_last;                    // of floor, also of the segment before
    private bool m_isParted;                   // the next floor is a block of its own
    private bool m_isWithin;                   // another beat has laid the floor
    private string? m_look;                    // whose scenery it takes, if not the map's

    /// <summary>From 0.</summary>
    public int Map => map;

    /// <summary>Of all that is drawn in colours and belongs to the road.</summary>
    public Colour Tint { get; set; } = Colour.White;

    /// <summary>Of what carries branches: the same wood as behind the road.</summary>
    public Colour Wood { get; set; } = Colour.White;

    /// <summary>Where the floor ends by now.</summary>
    public Vector2 End { get; private set; }

    /// <summary>This segment is the last one.</summary>
    public bool IsWayHome { get; set; }

    /// <summary>Of the whole level.</summary>
    public int Secrets { get; set; }

    /// <summary>Where something stands on the floor, in the whole level: no stone may hide it.</summary>
    public List<float> Taken { get; } = [];

    /// <summary>Of this segment.</summary>
    public List<Stretch> Floors { get; } = [];
    public List<Element> Things { get; } = [];

    /// <param name="place">Faults in what it builds are told there.</param>
    public void Begin(Place place)
    {
        m_place = place;
        m_start = End;
    }

    /// <summary>How wide a beat is.</summary>
    public float Measure(Beat beat)
    {
        Road trial = new(map);
        trial.Begin(m_place);
        beat.Build(trial);
        return trial.End.X;
    }

    /// <summary>Puts what belongs to a beat on the floor of a wider one, in its middle.</summary>
    public void BuildWithin(Beat beat, float width, float own)
    {
        (Vector2 start, Vector2 end) = (m_start, End);
        m_start += new Vector2((width - own) / 2f, 0f);
        End = m_start;
        m_isWithin = true;
        beat.Build(this);
        m_isWithin = false;
        (m_start, End) = (start, end);
    }

    public void BeginSegment()
    {
        Floors.Clear();
        Things.Clear();
    }

    public void Floor(float width) => Lay(width, End.Y, false);
    public void Pit(float width) => Lay(width, End.Y - PIT_DEPTH, true);

    /// <summary>What comes next is a block of its own, also at the same height.</summary>
    public void Seam() => m_isParted = true;

    /// <summary>A dip without thorns.</summary>
    public void Dip(float width, float depth) => Lay(width, End.Y - depth, false);

    /// <summary>The floor goes on higher, or lower.</summary>
    public void Step(float height)
    {
        if (!m_isWithin) End += new Vector2(0f, height);
    }

    /// <summary>Nothing else may stand there.</summary>
    public void Take(float x, float length)
    {
        for (float along = 0f; along <= length; along += 1f) Taken.Add(m_start.X + x + along);
    }

    public Element Put(string template, float x, float y, params ReadOnlySpan<(string Name, object Value)> fields)
    {
        float hover = Array.IndexOf(FLYERS, template) >= 0 ? HOVER : 0f;
        Element thing = New(template, ("at", m_start + new Vector2(x, y + hover)));
        foreach ((string name, object value) in fields) Set(thing, name, value);
        if (y == 0f) Taken.Add(m_start.X + x);
        Things.Add(thing);
        return thing;
    }

    /// <summary>What stands in the file itself. With n it is that many units long, and looks like the map.</summary>
    public void Put(Element thing)
    {
        Vector2 at = Vector2.Zero;
        if (LevelBuilder.Take(thing, "at") is { } place)
        {
            string[] numbers = place.Value.Split(',');
            if (numbers.Length != 2 || !float.TryParse(numbers[0], CultureInfo.InvariantCulture, out at.X) || !float.TryParse(numbers[1], CultureInfo.InvariantCulture, out at.Y))
                throw new ContentException(place.Place, "a place is two numbers, from where the beat before it ends");
        }
        if (thing.Name == "Part")
        {
            Element part = AddPart(Put("Object", at.X, at.Y), LevelBuilder.Take(thing, "sprite")?.Value ?? "", 0f, 0f, BEHIND);
            if (LevelBuilder.Take(thing, "tiled") is not null) Set(part.Children[0], "tiled", true);    // walls of any size
            if (LevelBuilder.Take(thing, "solid") is not null) Set(part.Children[0], "solid", true);
            part.Attributes.AddRange(thing.Attributes);
            part.Children.AddRange(thing.Children);
            return;
        }
        if (LevelBuilder.Take(thing, "n") is { } length)
        {
            if (!float.TryParse(length.Value, CultureInfo.InvariantCulture, out float n)) throw new ContentException(length.Place, $"\"{length.Value}\" is no number");
            PutLong(thing, at, n);
            return;
        }
        if (thing.Name == "PCoin")
        {
            Coin(0, at.X, at.Y);
            return;
        }
        Set(thing, "at", m_start + at);
        Things.Add(thing);
    }

    private void PutLong(Element thing, Vector2 at, float n)
    {
        float height = LevelBuilder.Take(thing, "height") is { } own ? float.Parse(own.Value, CultureInfo.InvariantCulture) : FLOOR_HEIGHT;
        if (thing.Name == "Hall")
        {
            SecretRoom.BuildHall(this, at.X, at.Y, n, height);
            return;
        }
        if (thing.Name == "PCoin")
        {
            for (int i = 0; i < n; i++) Coin(i, at.X + i, at.Y);
            return;
        }
        Element made = thing.Name switch
        {
            "Branch" => BranchOf(thing, at, n),
            "Floor" => Solid(at.X, at.Y, new Vector2(n, height)),
            "Thorns" => Thorns(at.X, at.Y, n),
            "Heat" => TideBeat.Heat(this, at.X, at.Y, n, -7),
            _ => throw new ContentException(thing.Place, $"<{thing.Name}> has no length"),
        };
        made.Attributes.AddRange(thing.Attributes);
        made.Children.AddRange(thing.Children);
    }

    /// <summary>An element below another: a component, or more of what is in it.</summary>
    public Element Add(Element thing, string name, params ReadOnlySpan<(string Name, object Value)> fields)
    {
        Element added = New(name, fields);
        thing.Children.Add(added);
        return added;
    }

    public Element Marker(string point, float x, float y = 0f) => Put("Marker", x, y, ("point", point));

    /// <summary>A drawing that stands behind everybody and touches nobody.</summary>
    public void Decorate(string part, float x, float y = 0f, float scale = 1f) => AddPart(Put("Object", x, y, ("scale", scale)), part, 0f, 0f, BEHIND);

    public Element New(string name, params ReadOnlySpan<(string Name, object Value)> fields)
    {
        Element made = new(name, m_place);
        foreach ((string field, object value) in fields) Set(made, field, value);
        return made;
    }

    public void Set(Element thing, string name, object value) => thing.Attributes.Add(new Element.Attribute(name, Write(value), m_place));

    private static string Write(object value) => value switch
    {
        Vector2 at => string.Create(CultureInfo.InvariantCulture, $"{at.X:0.###},{at.Y:0.###}"),
        Vector3 at => string.Create(CultureInfo.InvariantCulture, $"{at.X:0.###},{at.Y:0.###},{at.Z:0.###}"),
        float number => number.ToString("0.###", CultureInfo.InvariantCulture),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };

    /// <summary>Carries only the hero, and only from above.</summary>
    private void AddLip(float x, float top) =>
        Things.Add(New("Lip", ("at", new Vector2(x, top)), ("size", new Vector2(LIP, SHELF_HEIGHT)), ("offset", new Vector2(LIP, -SHELF_HEIGHT) / 2f)));

    private void Lay(float width, float top, bool isPit)
    {
        float right = End.X + width;
        if (m_isWithin)
        {
            End = new Vector2(right, End.Y);
            return;
        }
        if (m_last.Width > 0f && m_last.IsPit != isPit) AddLip(isPit ? End.X : End.X - LIP, isPit ? m_last.Top : top);
        m_last = new Stretch(End.X, right, top, isPit);
        if (!m_isParted && Floors.Count > 0 && Floors[^1] is { } last && last.Top == top && last.IsPit == isPit) Floors[^1] = last with { Right = right };
        else Floors.Add(new Stretch(End.X, right, top, isPit));
        m_isParted = false;
        End = new Vector2(right, End.Y);
    }
}
