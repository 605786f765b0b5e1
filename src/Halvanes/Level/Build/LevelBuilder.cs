using System.Globalization;
using System.Linq;

namespace Halvanes;

/// <summary>Makes a level's tree of its beats: &lt;Level&gt; holds segments, these hold beats and whatever else stands between them.</summary>
public static class LevelBuilder
{
    private const float GROUND_DEPTH = 6f;          // units that its box reaches down
    private const float BEGIN_X = 0.5f, HERO_X = 4f;
    private const float GATE_BEFORE_END = 1f;       // units between an end marker and its segment's edge

    /// <summary>Rewrites a level's file before it is read.</summary>
    public static Element Build(Element level)
    {
        Element root = new("Object", level.Place), platform = new("LevelPlatform", level.Place);
        platform.Attributes.AddRange(level.Attributes);
        Light light = FindLight(platform);
        Landmark? landmark = Landmark.Take(platform);
        int map = (int)(Take(platform, "scenery") is { } ? Number(level, "scenery") : Number(level, "mapIndex"));    // the arena lies on no map
        Road road = new(map) { Tint = Easel.TintOf(map, light), Wood = Easel.WoodOf(light) };
        root.Children.Add(platform);
        List<string> names = [];
        List<Stretch> floors = [];
        foreach (Element segment in level.Children)
        {
            if (segment.Name != "Segment") throw new ContentException(segment.Place, $"a level holds segments, no <{segment.Name}>");
            names.Add($"Segment{names.Count}");
            road.IsWayHome = segment == level.Children[^1];
            root.Children.Add(BuildSegment(segment, road, names[^1], IsClosed(level.Children, names.Count - 1)));
            Append(floors, road.Floors);
        }
        road.Begin(level.Place);
        Easel easel = Paint(root, road, floors, light, landmark, (int)Number(level, "levelIndex"), new Dice(names.Count + (int)road.End.X));
        if (Has(level.Children[^1], static beat => beat is BossBeat)) Earth.PaintBeyond(easel, floors);    // in a fight the picture leans out there
        road.Set(platform, "rootPlatforms", string.Join(' ', names));
        road.Set(platform, "maxAreaSecret", road.Secrets);
        road.Set(platform, "soundEnviroment", light.Sound);
        return root;
    }

    /// <summary>A floor that goes on in the next block or segment is painted as one.</summary>
    private static void Append(List<Stretch> floors, List<Stretch> more)
    {
        foreach (Stretch floor in more)
        {
            if (floors.Count > 0 && floors[^1] is { } last && last.Top == floor.Top && last.IsPit == floor.IsPit) floors[^1] = last with { Right = floor.Right };
            else floors.Add(floor);
        }
    }

    /// <summary>The same level always looks the same.</summary>
    private static Easel Paint(Element root, Road road, List<Stretch> floors, Light light, Landmark? landmark, int number, Dice dice)
    {
        Element picture = road.New("Object", ("name", "Scenery"));
        root.Children.Insert(1, picture);
        Easel easel = new(road, light, picture);
        new Backdrop(easel, floors, landmark, number, dice).Paint();
        Earth.Paint(easel, floors, road.Taken, dice);
        return easel;
    }

    /// <summary>The attribute is for the painter alone. A level without one has the first light of all.</summary>
    private static Light FindLight(Element platform)
    {
        if (Take(platform, "light") is not { } named) return Light.All[0];
        foreach (Light light in Light.All)
            if (light.Name == named.Value) return light;
        throw new ContentException(named.Place, $"there is no light \"{named.Value}\"");
    }

    /// <summary>Reads an attribute that is for the builder alone.</summary>
    public static Element.Attribute? Take(Element element, string name)
    {
        int at = element.Attributes.FindIndex(attribute => attribute.Name == name);
        if (at < 0) return null;
        Element.Attribute found = element.Attributes[at];
        element.Attributes.RemoveAt(at);
        return found;
    }

    /// <summary>The road stops behind a fight in waves, before a keeper and at the way home. gate="true" stops it behind others as well. A gate waits for the last fight before it, and for nobody else.</summary>
    private static bool IsClosed(List<Element> segments, int index) =>
        index == segments.Count - 1
        || Text(segments[index], "gate") == "true"
        || Has(segments[index], static beat => beat.IsAnnounced)
        || Has(segments[index + 1], static beat => beat is BossBeat);

    private static bool Has(Element segment, Predicate<Beat> wanted) => segment.Children.Exists(element => Read(element) is { } beat && wanted(beat));

    private static Element BuildSegment(Element segment, Road road, string name, bool isClosed)
    {
        float left = road.End.X, fight = left;
        road.BeginSegment();
        road.Begin(segment.Place);
        if (left == 0f || Text(segment, "room") == "true")    // nobody gets back out of a room
        {
            road.Marker("Begin", BEGIN_X);
            road.Marker("PlayerPosition", HERO_X);
        }
        foreach (Element element in segment.Children)
        {
            road.Begin(element.Place);
            try
            {
                if (Read(element) is { } beat)
                {
                    if (beat.IsFight) fight = beat is FightBeat ? left : road.End.X;    // its waves come in all over the place
                    BuildTogether(beat, road);
                }
                else road.Put(element);
            }
            catch (FormatException problem)    // in what a beat reads by itself
            {
                throw new ContentException(element.Place, problem.Message);
            }
        }
        if (road.Floors.Count == 0) throw new ContentException(segment.Place, "a segment needs a floor");
        road.Begin(segment.Place);
        if (isClosed)
        {
            Element end = road.Marker("End", -GATE_BEFORE_END);
            if (!Has(segment, static beat => beat is BossBeat)) RoadGate.Hang(road, end);    // he has walls of his own
        }

        Element made = road.New("Object", ("name", name));
        road.Add(made, "RootPlatform", ("normalTiled", "Ground"), ("fightLeft", isClosed ? fight : road.End.X));
        AddGround(made, road, left);
        made.Children.AddRange(road.Things);
        return made;
    }

    private static void BuildTogether(Beat beat, Road road)
    {
        if (beat.Inside.Count == 0)
        {
            beat.Build(road);
            return;
        }
        List<Beat> all = [beat, .. beat.Inside];
        float[] widths = [.. all.Select(one => road.Measure(one))];
        int widest = Array.IndexOf(widths, widths.Max());
        all[widest].Build(road);
        for (int i = 0; i < all.Count; i++)
            if (i != widest) road.BuildWithin(all[i], widths[widest], widths[i]);
    }

    /// <summary>One piece below all, and blocks on it where the floor is higher: walkers patrol the whole of a block.</summary>
    private static void AddGround(Element segment, Road road, float left)
    {
        List<Stretch> floors = road.Floors;
        float lowest = float.MaxValue, right = road.End.X;
        foreach (Stretch floor in floors) lowest = MathF.Min(lowest, floor.Top);
        bool isFlat = floors.Count == 1 || floors.TrueForAll(floor => floor.Top > lowest || floor.IsPit);
        float ground = isFlat ? lowest : lowest - Road.PIT_DEPTH;
        road.Add(segment, "Ground", ("at", new Vector2(left, ground)), ("limitLeft", left), ("limitRight", right),
            ("size", new Vector2(right - left, GROUND_DEPTH)), ("offset", new Vector2((right - left) / 2f, -GROUND_DEPTH / 2f)));
        foreach (Stretch floor in floors)
        {
            float height = floor.Top - ground;
            if (height > 0f)
            {
                Vector2 corner = new(floor.Left, floor.Top), size = new(floor.Width, height);
                road.Add(segment, "Block", ("at", corner), ("size", size), ("offset", new Vector2(floor.Width, -height) / 2f));
            }
            if (floor.IsPit) segment.Children.Add(road.NewThorns(new Vector2(floor.Left, floor.Top), floor.Width));
        }
    }

    /// <summary>Null when the element is no beat: whatever has a place of its own is a template, also if a beat has the same name.</summary>
    public static Beat? Read(Element element)
    {
        if (element.Attributes.Exists(attribute => attribute.Name == "at")) return null;
        if (typeof(Beat).Assembly.GetType($"{nameof(Halvanes)}.{element.Name}Beat") is not { } type) return null;
        foreach (Element.Attribute attribute in element.Attributes)
            if (attribute.Name is not ("n" or "who" or "name"))
                throw new ContentException(attribute.Place, $"the beat <{element.Name}> has no \"{attribute.Name}\", only n, who and name");
        Beat beat = (Beat)Activator.CreateInstance(type)!;
        beat.N = Number(element, "n");
        beat.Who = Text(element, "who").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        beat.Name = Text(element, "name");
        foreach (Element inside in element.Children) beat.Inside.Add(Read(inside) ?? throw new ContentException(inside.Place, $"only beats stand in a beat, no <{inside.Name}>"));
        return beat;
    }

    private static string Text(Element element, string name) => element.Attributes.Find(attribute => attribute.Name == name).Value ?? "";

    private static float Number(Element element, string name)
    {
        Element.Attribute attribute = element.Attributes.Find(one => one.Name == name);
        if (attribute.Value is not { } text) return 0f;
        return float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw new ContentException(attribute.Place, $"\"{text}\" is no number");
    }
}
