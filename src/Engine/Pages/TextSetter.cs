using System.Globalization;
using System.Runtime.InteropServices;

namespace Halvanes.Engine;

/// <summary>Sets a text: reads its tags, breaks its lines, and gives every letter its place.</summary>
internal sealed class TextSetter(World world)
{
    private const float LINE = 1.2f;          // height of a line; lengths here count the letters' size as 1
    private const float CAPITAL = 11f / 14f;  // a capital's height. Its middle is the line's
    private const float PICTURE = 1.18f;      // a small picture's height: half as high again as a capital
    private const float PICTURE_GAP = 0.16f;  // on both sides
    private const float TRACKING = 0.04f;     // more room between outlined letters

    private readonly List<Mark> m_marks = [];
    private readonly List<(int FirstMark, float Width, float Height)> m_lines = [];
    private readonly Stack<float> m_sizes = [];
    private readonly Stack<Colour?> m_colours = [];

    // The line that is being set.
    private float m_x, m_height;
    private int m_firstMark;
    private int m_place;                                    // in the text
    private (int Mark, float Width, float Next) m_break;    // where it can be broken: before this mark, the words before and after it

    /// <param name="Box">From the text's middle; y up.</param>
    /// <param name="Colour">Null: the label's.</param>
    /// <param name="IsPicture">It has colours of its own.</param>
    /// <param name="Place">Of its character in the text.</param>
    public record struct Mark(string Sheet, Bounds InSheet, Bounds Box, Colour? Colour, bool IsPicture, int Place);

    /// <summary>All that is to be drawn.</summary>
    public ReadOnlySpan<Mark> Marks => CollectionsMarshal.AsSpan(m_marks);

    /// <summary>Width of the longest line, height of all.</summary>
    public Vector2 Measured { get; private set; }

    /// <param name="width">Lines longer than this are broken.</param>
    /// <param name="plain">Tags are letters like others.</param>
    public void Set(string text, Letters letters, float size, float width, bool outline, Align align, bool plain)
    {
        m_marks.Clear();
        m_lines.Clear();
        m_sizes.Clear();
        m_colours.Clear();
        m_sizes.Push(size);
        m_colours.Push(null);
        BeginLine(0);
        char last = '\0';
        for (int i = 0; i < text.Length; i++)
        {
            float now = m_sizes.Peek();
            m_place = i;
            if (!plain && text[i] == '<' && ReadTag(text.AsSpan(i), size) is > 0 and int length)
            {
                i += length - 1;
                last = '\0';
            }
            else if (text[i] == '\n')
            {
                EndLine(m_marks.Count, m_x, size);
                last = '\0';
            }
            else
            {
                Letters.Letter letter = letters.Find(text[i]);
                m_x += letters.Kerning(last, text[i]) * now;
                if (text[i] == ' ') m_break = (m_marks.Count, m_x, m_x + letter.Advance * now);
                else Add(letters.Name, letter.InSheet, new Bounds(letter.Box.Min * now, letter.Box.Max * now), false);
                m_x += (letter.Advance + (outline ? TRACKING : 0f)) * now;
                m_height = MathF.Max(m_height, now * LINE);
                last = text[i];
            }
            if (m_x > width && text[i] != ' ') BreakLine(size);
        }
        EndLine(m_marks.Count, m_x, size);
        Place(align, size);
    }

    private void Add(string sheet, Bounds inSheet, Bounds box, bool isPicture)
    {
        Vector2 place = new(m_x, 0f);
        m_marks.Add(new Mark(sheet, inSheet, new Bounds(box.Min + place, box.Max + place), m_colours.Peek(), isPicture, m_place));
    }

    private void BeginLine(int firstMark)
    {
        m_firstMark = firstMark;
        (m_x, m_height) = (0f, 0f);
        m_break = (-1, 0f, 0f);
    }

    private void EndLine(int nextMark, float width, float size)
    {
        m_lines.Add((m_firstMark, width, m_height == 0f ? size * LINE : m_height));
        BeginLine(nextMark);
    }

    /// <summary>At the last space. A word that is longer than the line is cut.</summary>
    private void BreakLine(float size)
    {
        if (m_marks.Count <= m_firstMark + 1) return;    // not even one letter has room
        float end = m_x;
        (int next, float width, float start) = m_break;
        if (next < 0)
        {
            next = m_marks.Count - 1;
            width = start = m_marks[next].Box.Min.X;
        }
        float height = m_height;
        EndLine(next, width, size);
        (m_x, m_height) = (end - start, height);
        foreach (ref Mark mark in CollectionsMarshal.AsSpan(m_marks)[next..]) mark.Box = Moved(mark.Box, -start, 0f);
    }

    /// <summary>From places on base lines to places in the block.</summary>
    private void Place(Align align, float size)
    {
        Vector2 whole = Vector2.Zero;
        foreach ((_, float width, float height) in m_lines) whole = new Vector2(MathF.Max(whole.X, width), whole.Y + height);
        Measured = whole;
        float top = whole.Y / 2f;
        for (int i = 0; i < m_lines.Count; i++)
        {
            (int first, float width, float height) = m_lines[i];
            int end = i + 1 < m_lines.Count ? m_lines[i + 1].FirstMark : m_marks.Count;
            float x = align switch { Align.Left => 0f, Align.Right => -width, _ => -width / 2f };
            float y = top - height / 2f - size * CAPITAL / 2f;
            foreach (ref Mark mark in CollectionsMarshal.AsSpan(m_marks)[first..end]) mark.Box = Moved(mark.Box, x, y);
            top -= height;
        }
    }

    /// <summary>Its length; 0 if it is none.</summary>
    private int ReadTag(ReadOnlySpan<char> text, float size)
    {
        int end = text.IndexOf('>');
        if (end < 0) return 0;
        ReadOnlySpan<char> tag = text[1..end];
        if (tag is "/size" && m_sizes.Count > 1) m_sizes.Pop();
        else if (tag is "/color" && m_colours.Count > 1) m_colours.Pop();
        else if (tag.StartsWith("size=") && tag[^1] == '%' && float.TryParse(tag[5..^1], CultureInfo.InvariantCulture, out float share)) m_sizes.Push(size * share / 100f);
        else if (tag.StartsWith("color=#") && ReadColour(tag[7..]) is { } colour) m_colours.Push(colour);
        else if (tag.StartsWith("sprite=") && int.TryParse(tag[7..], CultureInfo.InvariantCulture, out int number)) AddPicture(number, size);
        else return 0;
        return end + 1;
    }

    private static Colour? ReadColour(ReadOnlySpan<char> digits)
    {
        if (!uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint number)) return null;
        if (digits.Length == 6) number = number << 8 | 0xff;
        else if (digits.Length != 8) return null;
        return new Colour((byte)(number >> 24), (byte)(number >> 16), (byte)(number >> 8), (byte)number);
    }

    private void AddPicture(int number, float size)
    {
        if (world.Content.Sprite($"glyphs/{number}") is not { } sprite)
        {
            world.Report($"There is no picture {number} for texts.");
            return;
        }
        float height = m_sizes.Peek() * PICTURE;
        Vector2 extent = sprite.Size * (height / MathF.Max(sprite.Size.X, sprite.Size.Y));
        m_x += m_sizes.Peek() * PICTURE_GAP;
        float middle = size * CAPITAL / 2f;    // of the letters around it
        Add(sprite.Sheet, sprite.InSheet, new Bounds(new Vector2(0f, middle - extent.Y / 2f), new Vector2(extent.X, middle + extent.Y / 2f)), true);
        m_x += extent.X + m_sizes.Peek() * PICTURE_GAP;
        m_height = MathF.Max(m_height, height);
    }

    private static Bounds Moved(Bounds box, float x, float y) => new(box.Min + new Vector2(x, y), box.Max + new Vector2(x, y));
}
