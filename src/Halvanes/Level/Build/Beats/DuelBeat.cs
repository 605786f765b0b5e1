namespace Halvanes;

/// <summary>A fight on a flat floor.</summary>
public sealed class DuelBeat : Beat
{
    public override int Difficulty => 2;

    public override void Build(Road road)
    {
        road.Floor(12f);
        road.Foes(Who, 1.5f, 9.5f);
    }
}
