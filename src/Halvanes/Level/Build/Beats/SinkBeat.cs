namespace Halvanes;

/// <summary>Scales that sink by 2 as soon as one stands on them, over thorns.</summary>
public sealed class SinkBeat : Beat
{
    public override int Difficulty => 2;

    public override void Build(Road road)
    {
        for (int i = 0; i < Count; i++)
        {
            road.Pit(5f);
            road.Put("Scale", 5f * i + 2.5f, 0f);
            road.Coins(5f * i + 2.5f, 1.2f, 1);
        }
    }
}
