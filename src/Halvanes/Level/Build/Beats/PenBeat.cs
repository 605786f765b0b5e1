namespace Halvanes;

/// <summary>A dip with coins, and enemies who may stay there. A branch leads over it.</summary>
public sealed class PenBeat : Beat
{
    public override int Difficulty => 3;

    public override void Build(Road road)
    {
        road.Floor(2f);
        road.Dip(8f, Road.PIT_DEPTH);
        road.Floor(2f);
        road.Branch(2f, 0f, 6f);
        road.Coins(3.5f, -Road.PIT_DEPTH, 6, 0.8f);
        for (int i = 0; i < Who.Length; i++)
            road.Add(road.Put(Who[i], 5f + 1.5f * i, -Road.PIT_DEPTH), "EnemyOverrideSettings", ("DONT_NEED_TO_KILL", true));
    }
}
