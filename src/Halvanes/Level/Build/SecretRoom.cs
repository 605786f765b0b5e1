namespace Halvanes;

/// <summary>A room over the road, open on its left.</summary>
public static class SecretRoom
{
    private const float WALL = 0.6f;            // units
    private const float POST = 3.3f;            // as drawn
    private const float BEAM = 0.16f;           // units: how wide a hall's posts are. A wide one would look like a wall
    private const float DOOR = 1.5f, OUTSIDE = 0.2f;    // units from its left edge: where one is in, and out again. He fits between them

    public static void Build(Road road, float left, float floor, float width, float height)
    {
        Furnish(road, left, floor + height, width, height);
        for (float x = 2.5f; x < width; x += 5f) road.Decorate("shelf-post", left + x, floor, (floor + 0.3f) / POST);
        road.Solid(left, floor, new Vector2(width, WALL));
        road.Solid(left, floor + height + WALL, new Vector2(width, WALL));
        road.Solid(left + width - WALL, floor + height, new Vector2(WALL, height));
        road.Put("SecretDoor", left + DOOR, floor);
        road.Put("SecretExit", left + OUTSIDE, floor);
        Element front = road.Put("Object", left, floor + height);
        road.Add(front, nameof(RoomFront), ("size", new Vector2(width, height)));
        road.AddWall(front, "air", new Vector2(width, height), 0, "ObjectsOverlay");
        road.Secrets++;
    }

    /// <summary>A house on the road that one sees into and runs through: light falls in at both ends. Posts stand there, or its wall would cut through the sky.</summary>
    public static void BuildHall(Road road, float left, float ceiling, float width, float height)
    {
        Furnish(road, left, ceiling, width, height, isOpen: true);
        foreach (float x in (ReadOnlySpan<float>)[left - BEAM / 2f, left + width - BEAM / 2f])
            road.AddWall(road.Put("Object", x, ceiling), "deep-a", new Vector2(BEAM, height), 13, "Near");
    }

    /// <summary>They belong to the room: the road is open without them.</summary>
    public static void Guard(Road road, string[] who, float left, float right, float floor)
    {
        for (int i = 0; i < who.Length; i++)
            road.Add(road.Put(who[i], left + (right - left) * (i + 0.5f) / who.Length, floor), "EnemyOverrideSettings", ("SECRET_AREA", true), ("DONT_NEED_TO_KILL", true));
    }

    /// <summary>A pale wall with traces in it, because ink needs light behind it; dark in its corners, and a lamp that breathes.</summary>
    /// <param name="isOpen">Also on its right.</param>
    public static void Furnish(Road road, float left, float ceiling, float width, float height, bool isOpen = false)
    {
        const float EVERY = 2.4f, LOW = 1.5f, SHADE = 1.1f;    // units
        Element room = road.Put("Object", left, ceiling);
        road.Set(road.AddWall(room, "room-a", new Vector2(width, height), 0, "Near").Children[0], "solid", true);
        int part = 0;
        for (float x = 1f; x < width - 2f; x += EVERY / 2f, part++) road.AddPart(room, part % 3 == 0 ? "room-b" : "room-c", x, part % 2 == 0 ? -0.5f : -0.5f - LOW, 1, "Near");
        Shade(road, room, new Vector2(width, 0f), -90f, new Vector2(SHADE, width));
        if (!isOpen) Shade(road, room, new Vector2(width - WALL, 0f), 0f, new Vector2(-SHADE, height));
        for (float x = 3f; x < width - 2f; x += 6f) road.Put("RoomLamp", left + x, ceiling);
    }

    /// <summary>Dark at its left edge, before it is turned or mirrored.</summary>
    private static void Shade(Road road, Element room, Vector2 at, float angle, Vector2 scale)
    {
        Element shade = road.Add(room, "Object", ("at", at), ("angle", angle), ("scale", scale));
        road.Add(shade, "Picture", ("sprite", "level/secret-edge"), ("depth", "Near"), ("order", 12), ("colour", "#ffffff99"));
    }
}
