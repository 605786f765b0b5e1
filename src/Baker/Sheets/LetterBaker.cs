using System.Linq;
using HarfBuzzSharp;
using SkiaSharp;

namespace Halvanes.Baker;

/// <summary>Makes a sheet of a typeface's letters at one size. A part is called by its letter; its 0,0 is where the letter stands.</summary>
internal static class LetterBaker
{
    private static readonly SKColor INK = new(0x1c, 0x16, 0x38);

    /// <summary>Pixels, with the width of the ink line around them. The game stretches what lies between.</summary>
    private static readonly (int Size, float Outline)[] SIZES = [(28, 2.25f), (56, 4f), (112, 6f)];

    /// <summary>"Halvanes-Bold.ttf" becomes "bold-28", "bold-28-outline" and so on.</summary>
    public static IEnumerable<(string Name, Func<Sheet> Bake)> SheetsOf(string path)
    {
        string cut = Path.GetFileNameWithoutExtension(path).Split('-')[^1].ToLowerInvariant();
        foreach ((int size, float outline) in SIZES)
        {
            yield return ($"{cut}-{size}", () => Bake(path, size, 0f));
            yield return ($"{cut}-{size}-outline", () => Bake(path, size, outline));
        }
    }

    /// <param name="outline">Pixels; 0 is none.</param>
    private static Sheet Bake(string path, int size, float outline)
    {
        using SKTypeface typeface = SKTypeface.FromFile(path) ?? throw new InvalidDataException("it is no typeface");
        using SKFont font = new(typeface, size) { Hinting = SKFontHinting.None, Subpixel = true, Edging = SKFontEdging.Antialias };
        using SKPaint fill = new() { IsAntialias = true, Color = SKColors.White };
        using SKPaint line = new() { IsAntialias = true, Color = INK, Style = SKPaintStyle.Stroke, StrokeWidth = outline * 2f, StrokeJoin = SKStrokeJoin.Round };
        string letters = string.Concat(Enumerable.Range(' ', char.MaxValue - ' ').Select(code => (char)code).Where(letter => !char.IsSurrogate(letter) && font.ContainsGlyph(letter) && (size < 112 || letter < 0x7F)));
        List<Drawn> parts = [];
        try
        {
            foreach (char letter in letters)
            {
                string name = letter.ToString();
                using SKPath shape = font.GetTextPath(name);
                SKRect extent = shape.Bounds;
                extent.Inflate(outline, outline);
                Drawn? part = Drawn.Paint(name, extent, canvas =>
                {
                    if (outline > 0f) canvas.DrawPath(shape, line);
                    canvas.DrawPath(shape, fill);
                }, advance: font.MeasureText(name));
                parts.Add(part ?? Drawn.Clear(name, font.MeasureText(name)));
            }
            return Packer.Pack(parts, 1f, Kerning(path, letters, size));
        }
        finally
        {
            foreach (Drawn part in parts) part.Dispose();
        }
    }

    /// <summary>For each pair that moves closer or apart: by how many pixels.</summary>
    private static Dictionary<(char, char), float> Kerning(string path, string letters, int size)
    {
        using Blob file = Blob.FromFile(path);
        using Face face = new(file, 0);
        using Font font = new(face);
        using HarfBuzzSharp.Buffer pair = new();
        font.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        Dictionary<(char, char), float> kerning = [];
        foreach (char left in letters)
        {
            foreach (char right in letters)
            {
                pair.ClearContents();
                pair.AddUtf16([left, right]);
                pair.GuessSegmentProperties();
                font.Shape(pair);
                ReadOnlySpan<GlyphPosition> places = pair.GetGlyphPositionSpan();
                ReadOnlySpan<GlyphInfo> glyphs = pair.GetGlyphInfoSpan();
                if (places.Length != 2) continue;
                int shift = places[0].XAdvance - font.GetHorizontalGlyphAdvance(glyphs[0].Codepoint);
                if (shift != 0) kerning.Add((left, right), (float)shift * size / face.UnitsPerEm);
            }
        }
        return kerning;
    }
}
