namespace Halvanes;

/// <summary>Buoys in the arc of a jump: they rise and sink in four seconds, each a second after the one before. Who passes one passes all.</summary>
public sealed class EyeBeat : Beat
{
    public override int Difficulty => 3;

    public override void Build(Road road)
    {
        for (int i = 0; i < Count; i++)
        {
            road.Floor(1.5f);
            road.Pit(3f);
            road.Floor(1.5f);
            road.Put("Eye", 6f * i + 3f, 2.6f, ("moveDir", new Vector3(0f, 1.6f, 0f)), ("begin", -(float)i));
            road.Coins(6f * i + 2.4f, 0.6f, 2, 1.2f);
        }
    }
}
