namespace Halvanes;

/// <summary>The arena of a boss, between two walls that only he meets. The name says which texts are his: "1_4" are MEET_1_4 and WIN_1_4.</summary>
public sealed class BossBeat : Beat
{
    private const float WIDTH = 28f, MEETING = 11f, BOSS = 20f, HOME = 24f;    // units from its left end
    private const float WALL = 20f;                                          // units high

    public override int Difficulty => 5;

    public override void Build(Road road)
    {
        road.Floor(WIDTH);
        road.Marker("Begin", 0.5f);    // the camera stays in from now on, and the hero with it
        AddWall(road, -0.5f);
        AddWall(road, WIDTH - 0.5f);
        road.Put("Speech", MEETING, 0f, ("name", $"MEET_{Name}"), ("tutorialName", $"MEET_{Name}"));
        foreach (string boss in Who) road.Put(boss, N > 0f ? N : BOSS, 0f, ("tutorialName", $"WIN_{Name}"));
        road.Marker("Outro", HOME);
    }

    private static void AddWall(Road road, float x) => road.Add(road.Put("Object", x, WALL / 2f, ("layer", "Boss")), "BoxCollider", ("size", new Vector2(1f, WALL)));
}
