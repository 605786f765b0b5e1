namespace Halvanes.Baker;

/// <summary>Notes by name: "c4" is 60, "f#3" 54, "bb4" 70.</summary>
internal static class Tuning
{
    public static int Key(Line line, string name)
    {
        int step = name.Length > 1 && name[0] != ' ' ? "c d ef g a b".IndexOf(name[0]) : -1, at = 1;
        if (step < 0) throw line.Error($"'{name}' is not a note");
        if (name[1] is '#' or 'b') step += name[at++] == '#' ? 1 : -1;
        return 12 + step + 12 * (int)line.Real(name[at..]);
    }

    public static float Hz(float key) => 440 * MathF.Pow(2, (key - 69) / 12);
}
