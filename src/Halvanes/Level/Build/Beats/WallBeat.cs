namespace Halvanes;

/// <summary>A block to hop over, and somebody with a shield behind it: get behind him.</summary>
public sealed class WallBeat : Beat
{
    public override int Difficulty => 3;

    public override void Build(Road road)
    {
        road.Floor(4f);
        road.Step(1.5f);
        road.Floor(2f);
        road.Step(-1.5f);
        road.Floor(6f);
        road.Foes(Who, 7f, 10f);
    }
}
