namespace Halvanes;

/// <summary>Steady light: dash through it, or pay.</summary>
public sealed class GridBeat : Beat
{
    public override int Difficulty => 2;

    public override void Build(Road road)
    {
        road.Floor(8f);
        road.Put("LightGate", 4f, 0f);
        road.Coins(6.2f, 0f, 2);
    }
}
