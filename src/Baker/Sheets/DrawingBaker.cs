using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using SkiaSharp;
using Svg;
using Svg.Skia;

namespace Halvanes.Baker;

/// <summary>Makes a sheet of a drawing. Every group with an id in the first "defs" is a part, and its own 0,0 is the pivot.</summary>
internal static partial class DrawingBaker
{
    private const string WHITE = "#fff";    // what has no colour is tinted in the game

    private static readonly XNamespace SVG = "http://www.w3.org/2000/svg";

    [GeneratedRegex("""href="([\w-]+\.svg)#""")]
    private static partial Regex OtherFile { get; }

    public static Sheet Bake(string path)
    {
        XElement root = XDocument.Load(path).Root!;
        XElement shared = root.Element(SVG + "defs") ?? throw new InvalidDataException("it has no \"defs\" with parts");
        float scale = (float?)root.Attribute("data-scale") ?? 1f;
        XElement borrowed = new(SVG + "defs", FilesOf(path).SelectMany(Borrow));
        foreach (XAttribute link in shared.Descendants(SVG + "use").Attributes("href").Where(link => link.Value[0] != '#')) link.Value = "#" + link.Value.Replace('#', '.');
        PaintWhite(shared);
        PaintWhite(borrowed);

        // One "use" shows one part after the other, so that the drawing is read only once.
        XElement use = new(SVG + "use", new XAttribute("id", "shown"));
        XElement whole = new(SVG + "svg", new XAttribute("fill", WHITE), shared, borrowed, use);
        SvgDocument document = SvgDocument.FromSvg<SvgDocument>(whole.ToString());
        SvgUse shown = (SvgUse)document.GetElementById("shown");
        List<Drawn> parts = [];
        try
        {
            foreach (XElement group in shared.Elements(SVG + "g"))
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
                }, border);
                parts.Add(part ?? throw new InvalidDataException($"nothing is seen of \"{name}\""));
            }
            return Packer.Pack(parts, scale);
        }
        finally
        {
            foreach (Drawn part in parts) part.Dispose();
        }
    }

    /// <summary>The other drawings of which this one shows parts: "hero.svg#vuz-head".</summary>
    public static IEnumerable<string> FilesOf(string path) =>
        OtherFile.Matches(File.ReadAllText(path)).Select(link => Path.Combine(Path.GetDirectoryName(path)!, link.Groups[1].Value)).Distinct();

    /// <summary>All parts of another drawing. Each name gets the file's in front.</summary>
    private static IEnumerable<XElement> Borrow(string path)
    {
        string file = Path.GetFileName(path) + ".";
        XElement shared = XDocument.Load(path).Root!.Element(SVG + "defs")!;
        foreach (XAttribute attribute in shared.Descendants().Attributes())
        {
            if (attribute.Name == "id") attribute.Value = file + attribute.Value;
            else if (attribute.Name.LocalName == "href") attribute.Value = attribute.Value.Replace("#", "#" + file);
            else attribute.Value = attribute.Value.Replace("url(#", "url(#" + file);
        }
        return shared.Elements();
    }

    /// <summary>Lines without a colour of their own. Areas take the white of the whole.</summary>
    private static void PaintWhite(XElement shared)
    {
        foreach (XElement line in shared.Descendants().Where(shape => shape.Attribute("stroke-width") != null))
        {
            if (!line.AncestorsAndSelf().Attributes("stroke").Any()) line.SetAttributeValue("stroke", WHITE);
        }
    }

    private static SKRect Scaled(SKRect box, float scale) => new(box.Left * scale, box.Top * scale, box.Right * scale, box.Bottom * scale);
}
