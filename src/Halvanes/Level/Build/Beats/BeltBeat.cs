namespace Halvanes;

/// <summary>A belt. Below 0 it runs against the way. With name="Kerb" it is fast and lies lower, so that walkers stay off it.</summary>
public sealed class BeltBeat : Beat
{
    private const float SPEED = 0.05f, FAST = 0.08f;    // units a step
    private const float DEPTH = 0.4f;                   // of the groove that it lies in
    private const float KERB = 0.5f;

    public override int Difficulty => 1;

    public override void Build(Road road) => Lay(road, N, Name == "Kerb" ? KERB : 0f);

    public static void Lay(Road road, float n, float kerb = 0f)
    {
        float speed = kerb > 0f ? FAST : SPEED;
        float length = MathF.Abs(n);
        road.Dip(length, DEPTH + kerb);
        road.Put("Belt", length / 2f, -kerb,
            ("size", new Vector2(length, DEPTH)),
            ("offset", new Vector2(0f, -DEPTH / 2f)),
            ("passengerSpeed", new Vector3(n < 0f ? -speed : speed, 0f, 0f)));
    }
}
