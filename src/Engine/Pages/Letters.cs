using System.Linq;

namespace Halvanes.Engine;

/// <summary>The letters of one sheet. All lengths count a letter's nominal size as 1, so labels of any size share them.</summary>
internal sealed class Letters
{
    private const char UNKNOWN = '?';

    private readonly Dictionary<char, Letter> m_letters = [];
    private readonly Dictionary<(char Left, char Right), float> m_kerning = [];

    /// <param name="size">Pixels, at which they were painted.</param>
    public Letters(string name, Sheet sheet, float size)
    {
        Name = name;
        Vector2 whole = new(sheet.Width, sheet.Height);
        foreach (SheetPart part in sheet.Parts.Where(part => part.Name.Length == 1))
        {
            Vector2 corner = new(part.X, part.Y), extent = new(part.Width, part.Height);
            Vector2 lowerLeft = new(-part.Pivot.X, part.Pivot.Y - part.Height);
            m_letters[part.Name[0]] = new Letter(
                new Bounds(corner / whole, (corner + extent) / whole),
                new Bounds(lowerLeft / size, (lowerLeft + extent) / size),
                part.Advance / size);
        }
        foreach (((char, char) pair, float shift) in sheet.Kerning) m_kerning[pair] = shift / size;
    }

    /// <param name="Box">From its place on the base line.</param>
    /// <param name="Advance">To the next letter's place.</param>
    public readonly record struct Letter(Bounds InSheet, Bounds Box, float Advance);

    /// <summary>Of its sheet.</summary>
    public string Name { get; }

    public Letter Find(char letter) => m_letters.TryGetValue(letter, out Letter found) ? found : m_letters.GetValueOrDefault(UNKNOWN);

    public float Kerning(char left, char right) => m_kerning.GetValueOrDefault((left, right));
}
