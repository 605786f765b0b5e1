using System.Linq;
using System.Xml.Linq;
using SkiaSharp;
using Svg;
using Svg.Skia;

namespace Halvanes.Baker;

/// <summary>Makes a sheet of a drawing. Every group with an id in the first "defs" is a part, and its own 0,0 is the pivot.</summary>
internal static class DrawingBaker
{
    private const string LARGE = "data-large", APART = "data-apart";
    private static readonly string[] PLAIN = ["scenery", "props", "start", "maps", "landmark"];    // drawings whose large parts no puppet turns

    private const string WHITE = "#fff";    // what has no colour is tinted in the game

    private static readonly XNamespace SVG = "http://www.w3.org/2000/svg";

    /// <summary>
    /// A drawing with "data-large" makes a second one, "hero-large", for wherever it is shown much larger than drawn.
    /// Groups with "data-apart" go to a small one of their own, "scenery-1-apart": what other maps borrow doesn't bring the whole. "ui-play" has those marked "play": all that levels show of it.
    /// </summary>
    public static IEnumerable<(string Name, Func<Sheet> Bake)> SheetsOf(string path)
    {
        string name = Path.GetFileNameWithoutExtension(path);
        string drawing = File.ReadAllText(path);
        yield return (name, () => Bake(path, "data-scale"));
        if (drawing.Contains(LARGE, StringComparison.Ordinal)) yield return ($"{name}-large", () => Bake(path, LARGE));
        foreach ((string value, string ending) in Sheet.APART)
            if (drawing.Contains($"{APART}=\"{value}\"", StringComparison.Ordinal)) yield return (name + ending, () => Bake(path, "data-scale", value));
    }

    /// <param name="size">The attribute that says how large; without it, it is as large as drawn.</param>
    private static Sheet Bake(string path, string size, string? apart = null)
    {
        XElement root = XDocument.Load(path).Root!;
        XElement shared = root.Element(SVG + "defs") ?? throw new InvalidDataException("it has no \"defs\" with parts");
        float scale = (float?)root.Attribute(size) ?? 1f;

        // One "use" shows one part after the other, so that the drawing is read only once.
        XElement use = new(SVG + "use", new XAttribute("id", "shown"));
        XElement whole = new(SVG + "svg", new XAttribute("fill", WHITE), new XAttribute("stroke", WHITE), new XAttribute("stroke-width", 0), shared, use);
        SvgDocument document = SvgDocument.FromSvg<SvgDocument>(whole.ToString());
        SvgUse shown = (SvgUse)document.GetElementById("shown");
        List<Drawn> parts = [];
        try
        {
            foreach (XElement group in shared.Elements(SVG + "g").Where(group => size == LARGE || group.Attribute(APART)?.Value == apart))
            {
                string name = group.Attribute("id")?.Value ?? throw new InvalidDataException("a part has no id");
                shown.ReferencedElement = new Uri("#" + name, UriKind.Relative);
                using SKSvg drawing = new();    // its picture dies with it
                SKPicture? picture = drawing.FromSvgDocument(document);
                int border = (int)MathF.Round(((float?)group.Attribute("data-border") ?? 0f) * scale);
                Drawn? part = picture == null ? null : Drawn.Paint(name, Scaled(picture.CullRect, scale), canvas =>
                {
                    canvas.Scale(scale);
                    canvas.DrawPicture(picture);
                }, border, turns: size == LARGE);
                parts.Add(part ?? throw new InvalidDataException($"nothing is seen of \"{name}\""));
            }
            return Packer.Pack(parts, scale, loose: Array.Exists(PLAIN, Path.GetFileName(path).StartsWith));
        }
        finally
        {
            foreach (Drawn part in parts) part.Dispose();
        }
    }

    private static SKRect Scaled(SKRect box, float scale) => new(box.Left * scale, box.Top * scale, box.Right * scale, box.Bottom * scale);
}
