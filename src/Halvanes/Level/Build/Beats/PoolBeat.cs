namespace Halvanes;

/// <summary>A deep basin of boiling copper: it throws the hero out again, and nobody else.</summary>
public sealed class PoolBeat : Beat
{
    private const float SURFACE = -2.5f;    // from the walking line

    public override int Difficulty => 2;

    public override void Build(Road road)
    {
        road.Dip(N, Road.PIT_DEPTH);
        TideBeat.Heat(road, 0f, SURFACE, N);
    }
}
