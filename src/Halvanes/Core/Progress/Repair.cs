using System.Linq;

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

    /// <summary>One record a number, in rising order, and none of what the game doesn't have: the last one tells how far the player is.</summary>
    public static void Clean<T>(ref List<T> stored, Predicate<int> exists) where T : class, IHasId =>
        stored = [.. (stored ?? []).Where(record => record is not null && exists(record.Id)).DistinctBy(record => record.Id).OrderBy(record => record.Id)];
}
