namespace Halvanes;

/// <summary>Guns that aim, warn and fire, each with a crate before it as cover.</summary>
public sealed class TurretBeat : Beat
{
    public override int Difficulty => 3;

    public override void Build(Road road)
    {
        road.Floor(8f * N);
        for (int i = 0; i < Count; i++)
        {
            road.Crate(8f * i + 3.4f);
            road.Put("Turret", 8f * i + 6f, 0f);
        }
    }
}
