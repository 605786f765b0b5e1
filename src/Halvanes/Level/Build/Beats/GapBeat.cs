namespace Halvanes;

/// <summary>A pit, and coins along the jump over it.</summary>
public sealed class GapBeat : Beat
{
    public override int Difficulty => 1;

    public override void Build(Road road)
    {
        road.Floor(2f);
        road.Pit(N);
        road.Floor(2f);
        road.Arc(2f + N / 2f, 3);
    }
}
