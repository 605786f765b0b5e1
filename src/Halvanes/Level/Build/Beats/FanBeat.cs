namespace Halvanes;

/// <summary>Fans where a jump would go: stay down.</summary>
public sealed class FanBeat : Beat
{
    public override int Difficulty => 2;

    public override void Build(Road road)
    {
        road.Floor(6f * N);
        for (int i = 0; i < Count; i++)
        {
            road.Put("Fan", 6f * i + 3f, 3.4f);
            road.Coins(6f * i + 3f, 0f, 1);
        }
    }
}
