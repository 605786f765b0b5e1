namespace Halvanes;

/// <summary>One waits behind a pit, far enough from where a jump lands.</summary>
public sealed class GuardBeat : Beat
{
    public override int Difficulty => 3;

    public override void Build(Road road)
    {
        road.Floor(2f);
        road.Pit(3f);
        road.Floor(6f);
        road.Arc(3.5f, 2);
        road.Foes(Who, 7f, 8.8f);
    }
}
