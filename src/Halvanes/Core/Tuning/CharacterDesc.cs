namespace Halvanes;

/// <summary>The hero's own numbers.</summary>
public sealed class CharacterDesc : Component
{
    public const float RANGE_DISTANCE = 5f;
    public const float RANGE_DISTANCE_MIN = 3.5f;

    public float m_attackDistance = 4f;
    public float m_airAttackSpeed = 30f;    // of the dive, units per second
    public float m_health = 100f;
}
