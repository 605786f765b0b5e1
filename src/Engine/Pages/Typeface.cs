namespace Halvanes.Engine;

/// <summary>Finds the sheet of letters that looks sharpest.</summary>
internal sealed class Typeface(World world)
{
    private const float ENOUGH = 0.98f;    // of the wanted size: stretched letters look soft

    private static readonly int[] SIZES = [28, 56, 112];    // pixels, as they are painted

    private readonly Dictionary<(bool Bold, bool Outline, int Size), Letters?> m_letters = [];

    /// <param name="pixels">How large they are on the screen.</param>
    public Letters? Find(bool bold, bool outline, float pixels)
    {
        int size = SIZES[^1];
        for (int i = SIZES.Length - 2; i >= 0 && SIZES[i] >= pixels * ENOUGH; i--) size = SIZES[i];
        if (m_letters.TryGetValue((bold, outline, size), out Letters? known)) return known;
        return m_letters[(bold, outline, size)] = Read($"{(bold ? "bold" : "regular")}-{size}{(outline ? "-outline" : "")}", size);
    }

    private Letters? Read(string name, int size)
    {
        if (world.Content.Parts(name) is { } sheet) return new Letters(name, sheet, size);
        world.Report($"There are no letters \"{name}\".");
        return null;
    }
}
