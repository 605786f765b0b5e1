namespace Halvanes;

/// <summary>Movement that speeds up and slows down by itself.</summary>
public static class Smooth
{
    private const float SHORTEST = 0.0001f;    // seconds

    /// <summary>A critically damped spring: it never passes its goal.</summary>
    /// <param name="time">Seconds, about.</param>
    public static float Damp(float current, float goal, ref float velocity, float time, float delta, float maxSpeed = float.PositiveInfinity)
    {
        if (delta <= 0f) return current;
        time = MathF.Max(time, SHORTEST);
        float w = 2f / time, x = w * delta;
        float decay = 1f / (1f + x + 0.48f * x * x + 0.235f * x * x * x);
        float way = Math.Clamp(current - goal, -maxSpeed * time, maxSpeed * time);
        float pull = (velocity + w * way) * delta;
        float end = current - way + (way + pull) * decay;
        velocity = (velocity - w * pull) * decay;
        if (goal > current != end > goal) return end;
        velocity = 0f;
        return goal;
    }

    public static Vector3 Damp(Vector3 current, Vector3 goal, ref Vector3 velocity, float time, float delta) => new(
        Damp(current.X, goal.X, ref velocity.X, time, delta),
        Damp(current.Y, goal.Y, ref velocity.Y, time, delta),
        Damp(current.Z, goal.Z, ref velocity.Z, time, delta));
}
