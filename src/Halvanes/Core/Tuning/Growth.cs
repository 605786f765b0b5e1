namespace Halvanes;

/// <summary>Values that grow by the same share with every level.</summary>
internal static class Growth
{
    public static float Compound(float value, float share, int levels)
    {
        for (int i = 0; i < levels; i++) value += value * share;
        return value;
    }
}
