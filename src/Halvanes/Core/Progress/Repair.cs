namespace Halvanes;

/// <summary>Makes arrays and lists from the player's file as the game needs them.</summary>
internal static class Repair
{
    /// <summary>As long as the game expects.</summary>
    /// <returns>How many entries the file had.</returns>
    public static int Fill<T>(ref T[] stored, int size)
    {
        int known = (stored ??= []).Length;
        if (known < size) Array.Resize(ref stored, size);
        return known;
    }

    /// <summary>Without holes.</summary>
    public static void Clean<T>(ref List<T> stored) where T : class => (stored ??= []).RemoveAll(entry => entry is null);
}
