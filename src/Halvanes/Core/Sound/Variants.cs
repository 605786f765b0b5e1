namespace Halvanes;

/// <summary>The paths of sounds that exist several times over, named from 00 on. Each is made once.</summary>
internal static class Variants
{
    private static readonly PerWorld<Dictionary<string, List<string>>> s_known = new(() => []);

    /// <summary>Never the same twice in a row: the last one waits at the end.</summary>
    public static string Pick(string path, int count)
    {
        if (!s_known.Value.TryGetValue(path, out List<string>? names)) s_known.Value.Add(path, names = []);
        while (names.Count < count) names.Add($"{path}{names.Count:D2}");
        int index = World.Current.Dice.Int(0, Math.Max(count - 1, 1));
        (names[index], names[count - 1]) = (names[count - 1], names[index]);
        return names[count - 1];
    }
}
