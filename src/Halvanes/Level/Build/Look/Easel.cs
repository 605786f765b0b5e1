namespace Halvanes;

/// <summary>Puts pictures into a level. Each stands at its real distance, so that layers move at their own speed without any code.</summary>
public sealed class Easel(Road road, int map, Element picture)
{
    private const float CAMERA = 10f;        // units before the road
    private const float EYE_HEIGHT = 2.2f;   // units above the road, where the picture's middle rests

    private readonly string m_sheet = $"scenery-{Math.Clamp(map, 0, 6) + 1}/";

    public Palette Palette { get; } = Palette.Of(map);

    /// <summary>At the road itself.</summary>
    public void Draw(string part, string depth, float x, float y, Vector2 scale, int order = 0, float angle = 0f, string colour = "")
    {
        Element thing = road.Add(picture, "Object", ("at", new Vector2(x, y)));
        if (scale != Vector2.One) road.Set(thing, "scale", scale);
        if (angle != 0f) road.Set(thing, "angle", angle);
        AddPicture(thing, part, depth, order, colour);
    }

    public void Draw(string part, string depth, float x, float y, int order = 0, bool mirrored = false) =>
        Draw(part, depth, x, y, new Vector2(mirrored ? -1f : 1f, 1f), order);

    /// <summary>Far away, where it looks as large and stands as high as told.</summary>
    /// <param name="x">In the world.</param>
    /// <param name="foot">Its colour there: it stands in the haze.</param>
    public void DrawFar(string part, string depth, float distance, float x, float y, Vector2 scale, int order, string colour = "", string foot = "")
    {
        float larger = (CAMERA + distance) / CAMERA;
        Element thing = road.Add(picture, "Object", ("at", new Vector3(x, EYE_HEIGHT + (y - EYE_HEIGHT) * larger, distance)), ("scale", scale * larger));
        Element look = AddPicture(thing, part, depth, order, colour);
        if (foot.Length > 0) road.Set(look, "foot", foot);
    }

    /// <summary>A tile that is one colour all over, stretched, darker towards its foot.</summary>
    public void Wash(string part, float left, float top, float width, float height, int order, string colour, string foot)
    {
        const float OVER = 0.01f;    // units that all tiles reach over themselves, against seams
        if (height <= 0f) return;
        Element thing = road.Add(picture, "Object", ("at", new Vector2(left - OVER, top + OVER)), ("size", new Vector2(width, height) + new Vector2(2f * OVER)), ("pivot", new Vector2(0f, 1f)));
        Element look = AddPicture(thing, part, "Ground", order, colour);
        road.Set(look, "foot", foot);
    }

    private Element AddPicture(Element thing, string part, string depth, int order, string colour)
    {
        Element look = road.Add(thing, "Picture", ("sprite", m_sheet + part), ("depth", depth));
        if (order != 0) road.Set(look, "order", order);
        if (colour.Length > 0) road.Set(look, "colour", colour);
        return look;
    }
}
