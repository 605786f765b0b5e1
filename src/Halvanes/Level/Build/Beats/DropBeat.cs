namespace Halvanes;

/// <summary>A fall along coins, to a safe floor.</summary>
public sealed class DropBeat : Beat
{
    public override int Difficulty => 1;

    public override void Build(Road road)
    {
        road.Floor(2f);
        road.Step(-N);
        road.Floor(4f);
        road.Coins(2.6f, 0f, 3, 0.2f, -N / 3f);
    }
}
