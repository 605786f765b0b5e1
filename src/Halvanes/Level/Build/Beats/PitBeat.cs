namespace Halvanes;

/// <summary>Thorns from edge to edge: for set pieces, where no floor lies before or behind them.</summary>
public sealed class PitBeat : Beat
{
    public override int Difficulty => 1;

    public override void Build(Road road) => road.Pit(N);
}
