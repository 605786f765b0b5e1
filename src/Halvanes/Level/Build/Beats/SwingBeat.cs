namespace Halvanes;

/// <summary>Pendulums over small gaps: a second from side to side.</summary>
public sealed class SwingBeat : Beat
{
    private const float PIVOT = 5.1f;
    private const float ANGLE = 30f;    // degrees to each side
    private const float APART = 7f;     // units: neither reaches the middle between two

    public override int Difficulty => 3;

    public override void Build(Road road)
    {
        for (int i = 0; i < Count; i++)
        {
            if (i > 0) road.Floor(APART - 6f);
            road.Floor(2f);
            road.Pit(2f);
            road.Floor(2f);
            if (i > 0) road.Coins(APART * i - 0.5f, 0f, 1);    // here one can wait
            road.Put("Pendulum", APART * i + 3f, PIVOT, ("Arm.PendulumRotation.angle", i % 2 == 0 ? ANGLE : -ANGLE));    // a second later it hangs on the same side
        }
        road.Arc(3f, 3);    // the way leads over them: the first one shows it
    }
}
