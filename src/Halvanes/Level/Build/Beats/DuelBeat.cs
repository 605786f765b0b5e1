namespace Halvanes;

/// <summary>A fight on a flat floor between two low steps.</summary>
public sealed class DuelBeat : Beat
{
    private const float STEP = 0.9f;    // units; shots pass over it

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
        road.Foes(Who, 1.5f, 9.5f);
    }
}
