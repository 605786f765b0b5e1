namespace Halvanes;

/// <summary>The paths of sounds that exist several times over, named from 00 on. Each is made once.</summary>
internal static class Variants
{
    private static readonly PerWorld<Dictionary<string, List<string>>> s_known = new(() => []);

    /// <summary>Never the same twice in a row: the last one waits at the end.</summary>
    public static string Pick(string path, int count)
    {
        List<string> names = Known(path, count);
        int index = World.Current.Dice.Int(0, Math.Max(count - 1, 1));
        (names[index], names[count - 1]) = (names[count - 1], names[index]);
        return names[count - 1];
    }

    /// <summary>One after the other. It takes no chance from the world: a sound more changes nothing else in a run.</summary>
    public static string Next(string path, int count)
    {
        List<string> names = Known(path, count);
        string next = names[0];
        names.RemoveAt(0);
        names.Add(next);
        return next;
    }

    private static List<string> Known(string path, int count)
    {
        if (!s_known.Value.TryGetValue(path, out List<string>? names)) s_known.Value.Add(path, names = []);
        while (names.Count < count) names.Add($"{path}{names.Count:D2}");
        return names;
    }
}
