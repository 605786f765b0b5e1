namespace Halvanes;

/// <summary>One stands where a jump lands: lure it, or come from above.</summary>
public sealed class GuardBeat : Beat
{
    public override int Difficulty => 3;

    public override void Build(Road road)
    {
        road.Floor(2f);
        road.Pit(3f);
        road.Floor(5f);
        road.Arc(3.5f, 2);
        road.Foes(Who, 5.5f, 6.5f);
    }
}
