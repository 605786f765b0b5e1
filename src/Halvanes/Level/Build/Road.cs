using System.Globalization;

namespace Halvanes;

/// <summary>What beats build with: a floor that grows to the right, and things on it. Places count from where the beat begins, on its floor.</summary>
public sealed class Road(int map)
{
    public const float PIT_DEPTH = 3f;         // everybody gets out again

    private const float SHELF_HEIGHT = 0.4f;   // of a branch one stands on
    private const float FLOOR_HEIGHT = 0.6f;   // of one that hangs in the air
    private const float TREE_LENGTH = 6f;      // from here on a tree carries it, else a post
    private const float COIN_HEIGHT = 0.8f;
    private const string PALER = "#d2f0ff";
    private const float JUMP_WIDTH = 4.7f, JUMP_HEIGHT = 3.83f;

    private const float LIP = 0.3f;            // units that a floor carries him past its drawn edge: who jumps a moment late still jumps

    private const float THORN_HEIGHT = 0.5f;
    private const int BEHIND = -19;            // drawing order, from that of things

    private const string GREY_WOOD = "1234";   // maps whose posts are drawn in grey; on later ones signs hang there, in their own colours

    private static readonly string[] BRANCHES = ["branch-a", "branch-b", "branch-a", "branch-c", "branch-a"], THORNS = ["thorns-b", "thorns-c", "thorns-a"];
    private static readonly string[] UNDER = ["under-a", "under-c", "under-b"];
    private static readonly string[] CRATES = ["CoinCrate", "SupportCrate", "CoinCrate", "WeaponCrate", "CoinCrate"];

    private Vector2 m_start;                   // of this beat
    private Place m_place;
    private int m_crates;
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
        Element thing = New(template, ("at", m_start + new Vector2(x, y)));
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
            return;
        }
        if (LevelBuilder.Take(thing, "n") is { } length)
        {
            if (!float.TryParse(length.Value, CultureInfo.InvariantCulture, out float n)) throw new ContentException(length.Place, $"\"{length.Value}\" is no number");
            PutLong(thing, at, n);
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
            SecretRoom.Furnish(this, at.X, at.Y, n, height);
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

    public void Coins(float x, float y, int count, float stepX = 1f, float stepY = 0f)
    {
        for (int i = 0; i < count; i++) Coin(i, x + i * stepX, y + COIN_HEIGHT + i * stepY);
    }

    /// <summary>Coins where a jump goes.</summary>
    /// <param name="x">Its highest point.</param>
    public void Arc(float x, int count, float step = 1.2f)
    {
        for (int i = 0; i < count; i++)
        {
            float aside = (i - (count - 1) / 2f) * step, part = aside / (JUMP_WIDTH / 2f);
            Coin(i, x + aside, COIN_HEIGHT + JUMP_HEIGHT * (1f - part * part) * 0.75f);
        }
    }

    /// <summary>Each turns a moment after the one before it: a glint runs along the row, the way to go.</summary>
    private void Coin(int number, float x, float y)
    {
        const int FRAMES = 16, LATER = 2;
        Put("PCoin", x, y, ("firstFrame", FRAMES - 1 - number * LATER % FRAMES));
    }

    /// <summary>Three in five hold coins, one a support, one a weapon.</summary>
    public void Crate(float x, float y = 0f) => Put(CRATES[m_crates++ % CRATES.Length], x, y);

    /// <summary>Side by side, and every second one a little paler: one tells them apart when they crowd.</summary>
    public void Foes(string[] who, float left, float right, float y = 0f)
    {
        for (int i = 0; i < who.Length; i++)
        {
            Element foe = Put(who[i], left + (right - left) * (i + 0.5f) / who.Length, y);
            if (i % 2 == 1) Set(foe, "colour", PALER);
        }
    }

    /// <summary>With scenery="1" it looks like those of the first map.</summary>
    private Element BranchOf(Element thing, Vector2 at, float n)
    {
        m_look = LevelBuilder.Take(thing, "scenery")?.Value;
        Element branch = Branch(at.X, at.Y, n);
        m_look = null;
        return branch;
    }

    /// <summary>One jumps up through it, and leaves it at an open end.</summary>
    public Element Branch(float x, float y, float length)
    {
        Element branch = Put("Branch", x, y, ("size", new Vector2(length, SHELF_HEIGHT)), ("offset", new Vector2(length / 2f, -SHELF_HEIGHT / 2f)));
        for (int i = 0; i < length; i++) AddPart(branch, BRANCHES[i % BRANCHES.Length], i, 0f);
        AddPart(branch, "branch-end", length, 0f, BEHIND + 1);    // earth beside it hides its leaves
        Set(AddPart(branch, "branch-end", 0f, 0f, BEHIND + 1), "scale", new Vector2(-1f, 1f));
        if (y > PIT_DEPTH)
        {
            Hang(branch, 0.3f);
            Hang(branch, length - 0.3f);
            return branch;
        }
        AddPart(branch, length < TREE_LENGTH ? "shelf-post" : "shelf-tree", MathF.Min(length / 2f, 1.9f), 0f, BEHIND);
        if (length >= TREE_LENGTH) AddPart(branch, "shelf-post", length - 1.6f, 0f, BEHIND);
        return branch;
    }

    /// <summary>From somewhere above the picture.</summary>
    private void Hang(Element thing, float x)
    {
        const float WIDTH = 0.06f, LENGTH = 14f;
        Element rope = AddPart(thing, "rope", x, LENGTH, BEHIND - 1);
        Set(rope, "size", new Vector2(WIDTH, LENGTH));
        Set(rope, "pivot", new Vector2(0.5f, 1f));
    }

    /// <summary>A beam that nobody jumps through, from its upper left corner.</summary>
    public Element Solid(float x, float top, Vector2 size)
    {
        Element beam = Put("Beam", x, top, ("size", size), ("offset", size * new Vector2(0.5f, -0.5f)));
        Set(AddWall(beam, "deep-a", size, -1).Children[0], "solid", true);
        bool isWall = size.Y > size.X;
        for (float along = 0f; along < MathF.Max(size.X, size.Y) - 0.5f; along += 1f)
        {
            Element plank = isWall ? AddPart(beam, "plank", size.X, -along) : AddPart(beam, "plank", along, 0f, 1);
            if (isWall) Set(plank, "angle", -90f);
        }
        if (isWall) return beam;
        for (int i = 0; i < size.X - 0.9f; i++) AddPart(beam, UNDER[i % UNDER.Length], i, -size.Y);
        AddPart(beam, "plank-end", size.X, 0f, 2);
        Set(AddPart(beam, "plank-end", 0f, 0f, 2), "scale", new Vector2(-1f, 1f));
        return beam;
    }

    public Element Thorns(float x, float y, float length)
    {
        Element thorns = NewThorns(m_start + new Vector2(x, y), length);
        Things.Add(thorns);
        return thorns;
    }

    /// <param name="at">Its left end, in the level.</param>
    public Element NewThorns(Vector2 at, float length)
    {
        Element thorns = New("Thorns", ("at", at), ("size", new Vector2(length, THORN_HEIGHT)), ("offset", new Vector2(length, THORN_HEIGHT) / 2f));
        for (float x = 0f; x <= length; x += 1f) Taken.Add(at.X + x);
        for (int i = 0; i < length; i++) AddPart(thorns, THORNS[i % THORNS.Length], MathF.Min(i, length - 1f), 0f, 2);
        return thorns;
    }

    /// <summary>A drawing of the map's scenery that belongs to a thing, or of the sheet that its name tells.</summary>
    public Element AddPart(Element thing, string part, float x, float y, int order = 0, string depth = "Ground")
    {
        Element look = Add(thing, "Object", ("at", new Vector2(x, y)));
        string sheet = m_look ?? $"{Math.Max(map, 0) + 1}";
        Element picture = Add(look, "Picture", ("sprite", part.Contains('/') ? part : $"scenery-{sheet}/{part}"), ("depth", depth), ("order", 10 + order));
        bool isWood = GREY_WOOD.Contains(sheet, StringComparison.Ordinal) && part.StartsWith("shelf-", StringComparison.Ordinal);
        if (!Array.Exists(THORNS, thorn => thorn == part)) Set(picture, "colour", Easel.Write(isWood ? Wood : Tint));    // danger is pink in any light
        return look;
    }

    /// <summary>One that is the same all over, as large as wanted, from its upper left corner.</summary>
    public Element AddWall(Element thing, string part, Vector2 size, int order = 0, string depth = "Ground")
    {
        Element look = AddPart(thing, part, 0f, 0f, order, depth);
        Set(look, "size", size);
        Set(look, "pivot", new Vector2(0f, 1f));
        return look;
    }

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
