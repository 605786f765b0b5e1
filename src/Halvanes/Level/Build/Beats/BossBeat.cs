namespace Halvanes;

/// <summary>The arena of a boss, between two walls that only he meets. The name says which texts are his: "1_4" are MEET_1_4 and WIN_1_4.</summary>
public class BossBeat : Beat
{
    protected const float WIDTH = 28f;                       // units
    private const float HOME = 24f;                          // units from its left end
    private const float WALL = 20f;                          // units high

    public override int Difficulty => 5;

    /// <summary>Units from its left end: where he begins to speak, and where he stands.</summary>
    protected virtual (float Meeting, float Boss) Places => (11f, 20f);

    public override void Build(Road road)
    {
        LayFloor(road);
        road.Marker("Begin", 0.5f);    // the camera stays in from now on, and the hero with it
        AddWall(road, -0.5f);
        AddWall(road, WIDTH - 0.5f);
        road.Put("Speech", Places.Meeting, 0f, ("name", $"MEET_{Name}"), ("tutorialName", $"MEET_{Name}"));
        foreach (string boss in Who) PutBoss(road, boss);
        road.Marker("Outro", HOME);
    }

    protected virtual void LayFloor(Road road) => road.Floor(WIDTH);

    protected virtual Element PutBoss(Road road, string boss) => road.Put(boss, Places.Boss, 0f, ("tutorialName", $"WIN_{Name}"));

    private static void AddWall(Road road, float x) => road.Add(road.Put("Object", x, WALL / 2f, ("layer", "Boss")), "BoxCollider", ("size", new Vector2(1f, WALL)));
}
