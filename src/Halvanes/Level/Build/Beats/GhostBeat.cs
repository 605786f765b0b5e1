namespace Halvanes;

/// <summary>Floors that come when one is near. Coins tell where.</summary>
public sealed class GhostBeat : Beat
{
    public override int Difficulty => 2;

    public override void Build(Road road)
    {
        for (int i = 0; i < Count; i++)
        {
            road.Pit(6f);
            road.Put("HiddenFloor", 6f * i + 3f, 0f);
            road.Coins(6f * i + 2f, 0.4f, 3);
        }
        road.Floor(2f);
    }
}
