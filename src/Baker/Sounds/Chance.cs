namespace Halvanes.Baker;

/// <summary>Random numbers that repeat: one seed, one sound.</summary>
internal struct Chance(int seed)
{
    private const uint SPREAD = 2654435761;    // takes seeds that follow each other far apart

    private uint m_state = ((uint)seed + 1) * SPREAD | 1;

    /// <summary>From -1 to 1.</summary>
    public float Next()
    {
        m_state ^= m_state << 13;
        m_state ^= m_state >> 17;
        m_state ^= m_state << 5;
        return (int)m_state * (1f / 2147483648f);
    }

    public float Between(float low, float high) => low + (high - low) * (Next() + 1) / 2;

    /// <summary>A seed that is the same on every machine.</summary>
    public static int Seed(string text)
    {
        int hash = 17;
        foreach (char letter in text) hash = hash * 31 + char.ToLowerInvariant(letter);
        return hash;
    }
}
