namespace Halvanes;

/// <summary>Puts pictures into a level. Each stands at its real distance, so that layers move at their own speed without any code.</summary>
public sealed class Easel(Road road, Light light, Element picture)
{
    private const float CAMERA = 10f;        // units before the road
    private const float EYE_HEIGHT = 2.6f;   // units above the road, where the picture's middle rests

    private readonly string m_sheet = $"scenery-{MapCfg.IndexOf(road.Map) + 1}/";

    public Light Light => light;

    public MapCfg Map { get; } = MapCfg.Of(road.Map);

    /// <summary>The map's earth below the grass's, in this light.</summary>
    public Colour Bed { get; } = Times(MapCfg.Of(road.Map).Bed, road.Tint);

    /// <summary>What the light does to the road, which is drawn in its own colours.</summary>
    public static Colour TintOf(int map, Light light)
    {
        const float SHARE = 0.35f;
        Colour bed = MapCfg.Of(map).Bed, near = light.Near;
        Vector3 part = new((float)near.R / bed.R, (float)near.G / bed.G, (float)near.B / bed.B);
        part *= 255f / MathF.Max(part.X, MathF.Max(part.Y, part.Z));
        return Light.Mix(Colour.White, new Colour((byte)part.X, (byte)part.Y, (byte)part.Z), SHARE);
    }

    /// <summary>For wood that is drawn in grey, with a paler lit side.</summary>
    public static Colour WoodOf(Light light)
    {
        const float GREY = 0.6f;
        Vector3 colour = Vector3.Min(new Vector3(light.Near.R, light.Near.G, light.Near.B) / GREY, new Vector3(byte.MaxValue));
        return new Colour((byte)colour.X, (byte)colour.Y, (byte)colour.Z);
    }

    /// <summary>What it paints goes with a component.</summary>
    public Easel With(string component, params ReadOnlySpan<(string Name, object Value)> fields)
    {
        Easel all = new(road, light, road.Add(picture, "Object", ("name", component)));
        all.Add(component, fields);
        return all;
    }

    public void Add(string component, params ReadOnlySpan<(string Name, object Value)> fields) => Add(picture, component, fields);
    public void Add(Element thing, string component, params ReadOnlySpan<(string Name, object Value)> fields) => road.Add(thing, component, fields);

    /// <summary>At the road itself.</summary>
    public void Draw(string part, string depth, float x, float y, Vector2 scale, int order = 0, float angle = 0f, string colour = "")
    {
        Element thing = road.Add(picture, "Object", ("at", new Vector2(x, y)));
        if (scale != Vector2.One) road.Set(thing, "scale", scale);
        if (angle != 0f) road.Set(thing, "angle", angle);
        AddPicture(thing, part, depth, order, colour.Length > 0 ? colour : Write(road.Tint));
    }

    public void Draw(string part, string depth, float x, float y, int order = 0, bool mirrored = false) =>
        Draw(part, depth, x, y, new Vector2(mirrored ? -1f : 1f, 1f), order);

    /// <summary>Far away, where it looks as large and stands as high as told.</summary>
    /// <param name="part">Of the map's sheet, unless it names another.</param>
    /// <param name="x">In the world.</param>
    /// <param name="foot">Its colour there: it stands in the haze.</param>
    public Element DrawFar(string part, string depth, float distance, float x, float y, Vector2 scale, int order, string colour = "", string foot = "")
    {
        float larger = (CAMERA + distance) / CAMERA;
        Element thing = road.Add(picture, "Object", ("at", new Vector3(x, EYE_HEIGHT + (y - EYE_HEIGHT) * larger, distance)), ("scale", scale * larger));
        Element look = AddPicture(thing, part, depth, order, colour);
        if (foot.Length > 0) road.Set(look, "foot", foot);
        return thing;
    }

    /// <summary>Nothing but colour, another one at its foot.</summary>
    /// <param name="strip">How wide its parts are. 0: it is one.</param>
    public void Wash(string depth, float left, float top, float width, float height, int order, Colour colour, Colour foot, float distance = 0f, float strip = 0f)
    {
        const float OVER = 0.01f;    // units that all tiles reach over themselves, against seams
        if (height <= 0f) return;
        Element depths = distance > 0f ? road.Add(picture, "Object", ("at", new Vector3(0f, 0f, distance))) : picture;    // an area has no depth of its own
        Vector2 size = new Vector2(width, height) + new Vector2(2f * OVER), scale = strip > 0f ? new Vector2(strip, size.Y) : Vector2.One;
        Element thing = road.Add(depths, "Object", ("at", new Vector2(left - OVER, top + OVER)), ("scale", scale), ("size", size / scale), ("pivot", new Vector2(0f, 1f)));
        Element look = AddPicture(thing, "plain", depth, order, Write(colour));
        if (strip > 0f) road.Set(look, "tiled", true);
        road.Set(look, "foot", Write(foot));
    }

    /// <summary>The same, but from a side on it gets clearer.</summary>
    /// <param name="width">Below 0 it goes to the left.</param>
    public void Fade(float x, float top, float width, float height, int order, Colour colour, Colour foot)
    {
        if (height <= 0f) return;
        Element thing = road.Add(picture, "Object", ("at", new Vector2(x, top)), ("scale", new Vector2(width, height)));
        road.Set(AddPicture(thing, "level/fade", "Ground", order, Write(colour)), "foot", Write(foot));
    }

    /// <summary>Earth hides what lies behind it, from this height down.</summary>
    public void Cover(float left, float top, float width, float height, int order)
    {
        Element thing = road.Add(picture, "Object", ("at", new Vector2(left, top)), ("size", new Vector2(width, height)), ("pivot", new Vector2(0f, 1f)));
        road.Add(thing, "Cover", ("depth", "Ground"), ("order", order));
    }

    /// <summary>The same far away, from one height as seen to another, as wide as the level.</summary>
    public void WashFar(string depth, float distance, float length, float top, float bottom, int order, Colour colour, Colour foot)
    {
        const float SIDE = 15f;    // units more than the camera sees, to each side
        const float STRIP = 3f;    // units as seen: earth and walls hide one after the other
        float larger = (CAMERA + distance) / CAMERA;
        Wash(depth, -SIDE * larger, EYE_HEIGHT + (top - EYE_HEIGHT) * larger, length + 2f * SIDE * larger, (top - bottom) * larger, order, colour, foot, distance, STRIP * larger);
    }

    /// <summary>As content files write it.</summary>
    public static string Write(Colour colour) => $"#{colour.R:x2}{colour.G:x2}{colour.B:x2}{(colour.A < 255 ? $"{colour.A:x2}" : "")}";

    public static string Mix(Colour one, Colour other, float part) => Write(Light.Mix(one, other, part));

    private static Colour Times(Colour one, Colour other) => new((byte)(one.R * other.R / 255), (byte)(one.G * other.G / 255), (byte)(one.B * other.B / 255));

    private Element AddPicture(Element thing, string part, string depth, int order, string colour)
    {
        Element look = road.Add(thing, "Picture", ("sprite", part == "plain" || part.Contains('/') ? part : m_sheet + part), ("depth", depth));
        if (order != 0) road.Set(look, "order", order);
        if (colour.Length > 0) road.Set(look, "colour", colour);
        return look;
    }
}
