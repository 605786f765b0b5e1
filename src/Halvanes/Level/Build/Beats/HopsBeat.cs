namespace Halvanes;

/// <summary>Stones in a pit: a jump a second.</summary>
public sealed class HopsBeat : Beat
{
    public override int Difficulty => 2;

    public override void Build(Road road)
    {
        for (int i = 0; i < Count; i++)
        {
            road.Pit(3f);
            road.Floor(3f);
            road.Arc(6f * i + 1.5f, 1);
        }
    }
}
