namespace Halvanes;

/// <summary>A belt. Below 0 it runs against the way.</summary>
public sealed class BeltBeat : Beat
{
    private const float SPEED = 0.05f;    // units a step
    private const float DEPTH = 0.4f;     // of the groove that it lies in

    public override int Difficulty => 1;

    public override void Build(Road road) => Lay(road, N);

    public static void Lay(Road road, float n)
    {
        float length = MathF.Abs(n);
        road.Dip(length, DEPTH);
        road.Put("Belt", length / 2f, 0f, ("size", new Vector2(length, DEPTH)), ("offset", new Vector2(0f, -DEPTH / 2f)), ("passengerSpeed", new Vector3(n < 0f ? -SPEED : SPEED, 0f, 0f)));
    }
}
