namespace Halvanes.Engine;

/// <summary>A ray, made ready to be held against many boxes.</summary>
internal readonly struct Beam
{
    private const float NEVER = 1e30f;    // steps to a side that it runs along. Finite, so that 0 times it stays 0

    private readonly Vector2 m_from;
    private readonly Vector2 m_way;
    private readonly Vector2 m_stepsPerUnit;
    private readonly Vector2 m_slack;     // along an edge it never leaves the box

    /// <param name="way">One step.</param>
    public Beam(Vector2 from, Vector2 way)
    {
        m_from = from;
        m_way = way;
        (m_stepsPerUnit.X, m_slack.X) = StepsPerUnit(way.X);
        (m_stepsPerUnit.Y, m_slack.Y) = StepsPerUnit(way.Y);
    }

    /// <summary>In steps. Not a number when it misses the box.</summary>
    public float DistanceTo(Bounds box)
    {
        Vector2 one = (box.Min - m_from) * m_stepsPerUnit;
        Vector2 other = (box.Max - m_from) * m_stepsPerUnit;
        Vector2 enters = Vector2.MinNative(one, other);
        Vector2 leaves = Vector2.MaxNative(one, other) + m_slack;
        float first = MathF.Max(MathF.Max(enters.X, enters.Y), 0f);
        return first <= leaves.X && first <= leaves.Y ? first : float.NaN;
    }

    /// <summary>Seen from a turned object its box is upright, and the way there takes as many steps.</summary>
    public Beam SeenFrom(Matrix3x2 toLocal) => new(Vector2.Transform(m_from, toLocal), Vector2.TransformNormal(m_way, toLocal));

    private static (float Steps, float Slack) StepsPerUnit(float way) => MathF.Abs(way) * NEVER > 1f ? (1f / way, 0f) : (NEVER, NEVER / 1e10f);
}
