namespace Halvanes;

/// <summary>Coins and a box above, enemies below: the hero chooses from where the fight starts.</summary>
public sealed class LoftBeat : Beat
{
    public override int Difficulty => 2;

    public override void Build(Road road)
    {
        road.Floor(N + 6f);
        road.Shelf(3f, 3f, N);
        road.Coins(3f, 3f, Count, (N - 1f) / N);
        road.Crate(N + 2.4f, 3f);
        road.Foes(Who, 5f, N + 2f);
    }
}
