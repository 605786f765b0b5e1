namespace Halvanes;

/// <summary>A fight on a flat floor between two low steps.</summary>
public sealed class DuelBeat : Beat
{
    private const float STEP = 1f;

    public override int Difficulty => 2;

    public override void Build(Road road)
    {
        road.Floor(1f);
        road.Step(STEP);
        road.Floor(1f);
        road.Step(-STEP);
        road.Floor(8f);
        road.Step(STEP);
        road.Floor(1f);
        road.Step(-STEP);
        road.Floor(1f);
        road.Foes(Who, 5f, 8f);
    }
}
