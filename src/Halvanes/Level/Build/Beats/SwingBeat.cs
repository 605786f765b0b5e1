namespace Halvanes;

/// <summary>Pendulums over small gaps: a second from side to side.</summary>
public sealed class SwingBeat : Beat
{
    private const float PIVOT = 5.1f;
    private const float ANGLE = 30f;    // degrees to each side

    public override int Difficulty => 3;

    public override void Build(Road road)
    {
        for (int i = 0; i < Count; i++)
        {
            road.Floor(2f);
            road.Pit(2f);
            road.Floor(2f);
            road.Put("Pendulum", 6f * i + 3f, PIVOT, ("Arm.PendulumRotation.angle", i % 2 == 0 ? ANGLE : -ANGLE));    // a second later it hangs on the same side
        }
    }
}
