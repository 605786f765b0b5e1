namespace Halvanes;

/// <summary>A small secret room over the road, behind a step that hides. With n it is a ledge for the high kick.</summary>
public sealed class AtticBeat : Beat
{
    private const float FLOOR = 6f, LEDGE = 0.2f;

    public override int Difficulty => 1;

    public override void Build(Road road)
    {
        road.Floor(14f);
        float floor = N > 0f ? N + LEDGE : FLOOR;
        if (N == 0f)
        {
            road.Set(road.Branch(0.5f, FLOOR / 2f, 3f), "isHidden", true);
            road.Coins(2f, 1.6f, 3, 0f, 1.3f);    // whoever jumps for them finds the step
            road.Put("LooseLamp", 4.2f, FLOOR - 0.6f);
        }
        SecretRoom.Build(road, 4f, floor, 10f, 3.6f);
        SecretRoom.Guard(road, Who, 7f, 10f, floor);
        road.Coins(5.8f, floor, 6, 0.8f);
        road.Coins(5.8f, floor + 0.7f, 6, 0.8f);
        road.Crate(11.4f, floor);
        road.Crate(12.4f, floor);
    }
}
