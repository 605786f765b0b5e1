using System.Globalization;

namespace Halvanes.Engine;

/// <summary>Makes values of what stands in attributes. A value that makes no sense is a FormatException that says why.</summary>
internal sealed class Values(Content content, Setup setup)
{
    private static readonly char[] BLANKS = [' ', '\n', '\r', '\t'];

    public object? Read(Member member, string text)
    {
        if (member.IsReference) return text.Length == 0 ? null : new Part.Names(member.Item == null ? [text] : Split(text));
        if (member.Item == null) return ReadOne(member, text);
        string[] all = Split(text);
        object?[] values = new object?[all.Length];
        for (int i = 0; i < all.Length; i++) values[i] = ReadOne(member, all[i]);
        return values;
    }

    public static string[] Split(string text) => text.Split(BLANKS, StringSplitOptions.RemoveEmptyEntries);

    public static Vector2 Vector2(string text)
    {
        int comma = text.IndexOf(',');
        return comma < 0 ? new Vector2(Float(text)) : new Vector2(Float(text.AsSpan(0, comma)), Float(text.AsSpan(comma + 1)));
    }

    /// <summary>Two numbers are enough.</summary>
    public static Vector3 Vector3(string text)
    {
        string[] all = text.Split(',');
        if (all.Length is < 2 or > 3) throw new FormatException("it takes two or three numbers");
        return new Vector3(Float(all[0]), Float(all[1]), all.Length == 3 ? Float(all[2]) : 0f);
    }

    public static float Float(ReadOnlySpan<char> text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
        ? number : throw new FormatException($"\"{text}\" is no number");

    public static bool Bool(string text) => bool.TryParse(text, out bool value) ? value : throw new FormatException("that is neither true nor false");

    public int Layer(string name)
    {
        int layer = Array.IndexOf(setup.Layers, name);
        return layer >= 0 ? layer : throw new FormatException($"there is no layer \"{name}\"{Faults.Suggest(name, setup.Layers)}");
    }

    private object? ReadOne(Member member, string text)
    {
        Type type = member.Kind;
        if (type == typeof(string)) return text;
        if (type == typeof(float)) return Float(text);
        if (type == typeof(bool)) return Bool(text);
        if (type == typeof(int)) return Int(member, text);
        if (type == typeof(uint) || type == typeof(long) || type == typeof(double)) return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        if (type.IsEnum) return EnumValue(type, text);
        if (type == typeof(Vector2)) return Vector2(text);
        if (type == typeof(Vector3)) return Vector3(text);
        if (type == typeof(Colour)) return Colour(text);
        if (text.Length == 0) return null;
        if (type == typeof(Sprite)) return content.Sprite(text) ?? throw new FormatException($"there is no drawing \"{text}\"{content.SuggestSprite(text)}");
        if (type == typeof(PuppetData)) return content.Puppet(text) ?? throw new FormatException($"there is no puppet \"{text}\"");
        if (type == typeof(Template)) return content.FindTemplate(text) ?? throw new FormatException($"there is no template \"{text}\"{content.SuggestTemplate(text)}");
        if (typeof(Record).IsAssignableFrom(type))
            return content.Record(type, text) ?? throw new FormatException($"there is no {type.Name} \"{text}\"{content.SuggestRecord(type, text)}");
        throw new FormatException($"content can't set a {type.Name}");
    }

    /// <summary>Numbers, or the names of a drawing layer or of what rays can hit.</summary>
    private int Int(Member member, string text)
    {
        if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number)) return number;
        if (member.CodeName == nameof(Visual.Depth))
        {
            int depth = Array.IndexOf(setup.Depths, text);
            return depth >= 0 ? depth : throw new FormatException($"there is no drawing layer \"{text}\"{Faults.Suggest(text, setup.Depths)}");
        }
        if (text.Length == 0 || !char.IsLetter(text[0])) throw new FormatException("that is no whole number");
        int mask = 0;
        foreach (string name in Split(text)) mask |= 1 << Layer(name);
        return mask;
    }

    private static object EnumValue(Type type, string text) => Enum.TryParse(type, text.Replace(' ', ','), ignoreCase: false, out object? value)
        ? value
        : throw new FormatException($"{type.Name} has no \"{text}\"{Faults.Suggest(text, Enum.GetNames(type))}");

    /// <summary>#rgb, #rrggbb or #rrggbbaa.</summary>
    private static Colour Colour(string text)
    {
        ReadOnlySpan<char> digits = text.StartsWith('#') ? text.AsSpan(1) : [];
        if (digits.Length is not (3 or 6 or 8) || !uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint all))
            throw new FormatException("a colour is #rgb, #rrggbb or #rrggbbaa");
        if (digits.Length == 3) return new Colour((byte)((all >> 8 & 15) * 17), (byte)((all >> 4 & 15) * 17), (byte)((all & 15) * 17));
        if (digits.Length == 6) all = all << 8 | 255;
        return new Colour((byte)(all >> 24), (byte)(all >> 16), (byte)(all >> 8), (byte)all);
    }
}
