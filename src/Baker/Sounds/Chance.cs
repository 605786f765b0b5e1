using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Halvanes.Baker;

/// <summary>Random numbers that repeat: one seed, one sound.</summary>
internal struct Chance(int seed)
{
    private uint m_state = ((uint)seed + 1) * 2654435761 | 1;

    /// <summary>From -1 to 1.</summary>
    public float Next()
    {
        m_state ^= m_state << 13; m_state ^= m_state >> 17; m_state ^= m_state << 5;
        return (int)m_state * (1f / 2147483648f);
    }

    public float Between(float low, float high) => low + (high - low) * (Next() + 1) / 2;

    /// <summary>A seed that is the same on every machine.</summary>
    public static int Seed(string text)
    {
        int hash = 17;
        foreach (char c in text) hash = hash * 31 + char.ToLowerInvariant(c);
        return hash;
    }
}
