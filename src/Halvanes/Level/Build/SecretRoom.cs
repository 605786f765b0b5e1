namespace Halvanes;

/// <summary>A room over the road, open on its left.</summary>
public static class SecretRoom
{
    private const float WALL = 0.6f;            // units
    private const float DOOR = 1.2f, OUTSIDE = 0.5f;    // units from its left edge: where one is in, and out again

    /// <param name="speech">What is said at its door when the hero first finds one.</param>
    public static void Build(Road road, float left, float floor, float width, float height, string speech = "")
    {
        road.Put("RoomWall", left, floor + height, ("size", new Vector2(width, height)));
        Solid(road, left, floor, width, WALL);
        Solid(road, left, floor + height + WALL, width, WALL);
        Solid(road, left + width - WALL, floor + height, WALL, height);
        Element door = road.Put("SecretDoor", left + DOOR, floor);
        if (speech.Length > 0) road.Add(door, nameof(TutorialSpeechHandler), ("tutorialName", speech));
        if (speech.Length > 0) road.Set(door, "name", speech);
        road.Put("SecretExit", left + OUTSIDE, floor);
        road.Secrets++;
    }

    /// <summary>They belong to the room: the road is open without them.</summary>
    public static void Guard(Road road, string[] who, float left, float right, float floor)
    {
        for (int i = 0; i < who.Length; i++)
            road.Add(road.Put(who[i], left + (right - left) * (i + 0.5f) / who.Length, floor), "EnemyOverrideSettings", ("SECRET_AREA", true), ("DONT_NEED_TO_KILL", true));
    }

    private static void Solid(Road road, float left, float top, float width, float height)
    {
        Element beam = road.Put("Beam", left, top, ("size", new Vector2(width, height)), ("offset", new Vector2(width, -height) / 2f));
        bool isWall = height > width;
        for (float along = 0f; along < MathF.Max(width, height) - 0.5f; along += 1f)
        {
            Element plank = isWall ? road.AddPart(beam, "plank", 0.2f, -along) : road.AddPart(beam, "plank", along, 0f, 1);
            if (isWall) road.Set(plank, "angle", -90f);
        }
        if (isWall) return;
        road.AddPart(beam, "plank-end", width, 0f, 2);
        road.Set(road.AddPart(beam, "plank-end", 0f, 0f, 2), "scale", new Vector2(-1f, 1f));
    }
}
