namespace Halvanes;

/// <summary>Branches in zigzag up to a ledge, with coins on the turns.</summary>
public sealed class ClimbBeat : Beat
{
    private const float RISE = 3f;

    public override int Difficulty => 2;

    public override void Build(Road road)
    {
        road.Floor(5f);
        for (int i = 1; i <= Count; i++)
        {
            float left = (Count - i) % 2 == 0 ? 2f : 0f;    // the last one ends at the ledge
            road.Shelf(left, RISE * i, 3f);
            road.Coins(left + 1f, RISE * i, 2);
        }
        road.Step(RISE * N);
        road.Floor(3f);
    }
}
