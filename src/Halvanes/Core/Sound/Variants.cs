namespace Halvanes;

/// <summary>The paths of sounds that exist several times over, named from 00 on. Each is made once.</summary>
internal static class Variants
{
    private static readonly PerWorld<Dictionary<string, List<string>>> s_known = new(() => []);

    public static string Pick(string path, int count)
    {
        if (!s_known.Value.TryGetValue(path, out List<string>? names)) s_known.Value.Add(path, names = []);
        int index = World.Current.Dice.Int(0, count);
        while (names.Count <= index) names.Add($"{path}{names.Count:D2}");
        return names[index];
    }
}
