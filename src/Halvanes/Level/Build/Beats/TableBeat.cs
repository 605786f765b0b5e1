namespace Halvanes;

/// <summary>The last boss's arena: he sits in the middle of a table, and below it is a shaft.</summary>
public sealed class TableBeat : BossBeat
{
    private const float EDGE = 1f, DEPTH = 6.4f;    // units of floor at both ends, and down to the ground of the shaft

    protected override (float Meeting, float Boss) Places => (6f, WIDTH / 2f);

    protected override void LayFloor(Road road)
    {
        road.Floor(EDGE);
        road.Dip(WIDTH - 2f * EDGE, DEPTH);
        road.Floor(EDGE);
    }

    protected override Element PutBoss(Road road, string boss)
    {
        Vector2 size = new(WIDTH - 2f * EDGE, 1f);
        road.Put("NullcoinTable", WIDTH / 2f, 0f, ("name", "Table"), ("size", size), ("offset", new Vector2(0f, -size.Y / 2f)));
        Element him = base.PutBoss(road, boss);
        road.Set(him, "mainSubTile", "Table");
        return him;
    }
}
