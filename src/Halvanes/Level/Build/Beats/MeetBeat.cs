namespace Halvanes;

/// <summary>A new enemy alone, in sight before it wakes.</summary>
public sealed class MeetBeat : Beat
{
    public override int Difficulty => 1;

    public override void Build(Road road)
    {
        road.Floor(12f);
        road.Foes(Who, 6f, 8f);
    }
}
