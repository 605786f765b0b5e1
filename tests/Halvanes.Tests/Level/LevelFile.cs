using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Halvanes.Tests;

/// <summary>A level as it is written and as it is built, and what is wrong with it.</summary>
internal sealed class LevelFile
{
    private readonly Element m_built;

    private LevelFile(string name, Stream text)
    {
        Name = name;
        Written = Element.Read(text, $"content/levels/{Name}.xml");
        m_built = LevelBuilder.Build(Written);
        Segments = [.. m_built.Children.Where(child => child.Children.Exists(part => part.Name == "RootPlatform")).Select(segment => new Segment(segment))];
        Things = [.. Segments.SelectMany(segment => segment.Things)];
        Solids = [.. Things.Where(thing => thing.Kind is "Ground" or "Block" or "Beam" or "Belt" or "NullcoinTable")];
    }

    /// <summary>"1-3".</summary>
    public string Name { get; }
    public Element Written { get; }
    public List<Segment> Segments { get; }
    public List<Thing> Things { get; }
    public List<Thing> Solids { get; }
    public float Par => float.Parse(Written.Attributes.Find(attribute => attribute.Name == "par").Value, CultureInfo.InvariantCulture);
    public bool HasBoss => Beats(Written.Children[^1]).Any(part => part.Beat is BossBeat);

    /// <summary>Without the fight with its boss: that has a time of its own.</summary>
    public float RoadPar => HasBoss ? Par / 2f : Par;
    public Element Platform => m_built.Children[0];

    public IEnumerable<Thing> Enemies => Things.Where(thing => thing.IsEnemy);
    public IEnumerable<Thing> Markers(string point) => Things.Where(thing => thing["point"] == point || (point == "CheckPoint" && thing.Kind == "Post"));

    /// <summary>The beats of a segment, with their elements.</summary>
    public static IEnumerable<(Element Element, Beat? Beat)> Beats(Element segment) => segment.Children.Select(element => (element, LevelBuilder.Read(element)));

    /// <summary>The floor that somebody at this height walks on there. Rooms over the road don't count.</summary>
    public float FloorAt(float x, float below = float.MaxValue) =>
        Solids.Where(solid => solid.Kind != "Beam" && solid.Left <= x && solid.Right > x && solid.Top <= below + 0.01f).Select(solid => solid.Top).DefaultIfEmpty(float.MinValue).Max();

    public static LevelFile Read(string name)
    {
        using FileStream stream = File.OpenRead(Path.Combine(Snapshot.PROJECT, "content", "levels", name + ".xml"));
        return new LevelFile(name, stream);
    }

    /// <summary>One that a test has written.</summary>
    public static LevelFile Of(string text) => new("test", new MemoryStream(System.Text.Encoding.UTF8.GetBytes(text)));

    /// <summary>Those that lie on the way; the arena has rules of its own.</summary>
    public static void All(Action<LevelFile, List<string>> check)
    {
        List<string> faults = [];
        foreach (string file in Directory.EnumerateFiles(Path.Combine(Snapshot.PROJECT, "content", "levels"), "?-*.xml").Order()) check(Read(Path.GetFileNameWithoutExtension(file)), faults);
        Assert.That(string.Join('\n', faults), Is.Empty);
    }

    internal sealed class Segment
    {
        public Segment(Element built)
        {
            Collect(built, this, Vector2.Zero, Things);
            Ground = Things.Single(thing => thing.Kind == "Ground");
            FightLeft = float.Parse(built.Children.Find(static part => part.Name == "RootPlatform")!.Attributes.Find(static attribute => attribute.Name == "fightLeft").Value, CultureInfo.InvariantCulture);
        }

        /// <summary>One may run past whoever stands left of it.</summary>
        public float FightLeft { get; }

        public List<Thing> Things { get; } = [];
        public Thing Ground { get; }
        public float Left => Ground.Number("limitLeft");
        public float Right => Ground.Number("limitRight");
        public Place Place => Ground.Place;

        private static void Collect(Element element, Segment segment, Vector2 at, List<Thing> found)
        {
            foreach (Element child in element.Children)
            {
                Vector2 own = at + Thing.Pair(child, "at");
                if (child.Name != "Object" && child.Attributes.Exists(attribute => attribute.Name == "at")) found.Add(new Thing(child, segment, own));
                Collect(child, segment, own, found);
            }
        }
    }

    internal sealed class Thing(Element element, Segment segment, Vector2 at)
    {
        private static readonly HashSet<string> ENEMIES = [.. Directory.EnumerateFiles(Path.Combine(Snapshot.PROJECT, "content", "objects", "enemies")).Select(file => Path.GetFileNameWithoutExtension(file)!)];

        public string Kind => element.Name;
        public Segment Segment => segment;
        public Vector2 At => at;
        public Place Place => element.Place;
        public string this[string name] => element.Attributes.Find(attribute => attribute.Name == name).Value ?? "";

        public bool IsEnemy => ENEMIES.Contains(Kind) && !Kind.EndsWith("Dummy", StringComparison.Ordinal);
        public bool IsSecret => Has("SECRET_AREA");
        public bool MayStay => at.X < segment.FightLeft || Has("DONT_NEED_TO_KILL");

        private Vector2 Middle => at + Pair(element, "offset");
        public Vector2 Size => Pair(element, "size");
        public float Left => Middle.X - Size.X / 2f;
        public float Right => Middle.X + Size.X / 2f;
        public float Top => Middle.Y + Size.Y / 2f;

        public float Number(string name) => float.Parse(this[name], CultureInfo.InvariantCulture);
        private bool Has(string setting) => element.Children.Exists(child => child.Attributes.Exists(attribute => attribute.Name == setting));

        public static Vector2 Pair(Element element, string name)
        {
            if (element.Attributes.Find(attribute => attribute.Name == name).Value is not { } text) return Vector2.Zero;
            float[] numbers = [.. text.Split(',').Select(number => float.Parse(number, CultureInfo.InvariantCulture))];
            return new Vector2(numbers[0], numbers[^1]);
        }
    }
}
