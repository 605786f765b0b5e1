using System.Globalization;

namespace KVO;

// Arguments that are more than a text. A getter that fails answers 0, or what its summary says.
public sealed partial class TagLine
{
    private const float BYTE = 0.003921569f;    // a colour's 255 becomes 1

    public bool GetArgInt(int argc, out int value) => int.TryParse(Arg(argc), CultureInfo.InvariantCulture, out value);
    public bool GetArgDword(int argc, out uint value) => uint.TryParse(Arg(argc), CultureInfo.InvariantCulture, out value);
    public bool GetArgInt64(int argc, out long value) => long.TryParse(Arg(argc), CultureInfo.InvariantCulture, out value);
    public bool GetArgFloat(int argc, out float value) => float.TryParse(Arg(argc), CultureInfo.InvariantCulture, out value);

    /// <summary>Words in any case, or what begins with 1, Y, 0 or N.</summary>
    public bool GetArgBool(int argc, out bool value)
    {
        string arg = Arg(argc);
        value = Says(arg, "TRUE", "YES", '1', 'Y');
        return value || Says(arg, "FALSE", "NO", '0', 'N');
    }

    public bool GetArgVector2(int argc, out Vector2 value)
    {
        Span<float> numbers = [0f, 0f];
        bool whole = GetNumbers(argc, numbers);
        value = new Vector2(numbers);
        return whole;
    }

    public bool GetArgVector3(int argc, out Vector3 value)
    {
        Span<float> numbers = [0f, 0f, 0f];
        bool whole = GetNumbers(argc, numbers);
        value = new Vector3(numbers);
        return whole;
    }

    /// <summary>Red, green, blue and alpha; white when there is none.</summary>
    /// <param name="bForceFloat">Numbers above 1 stay: they don't mean that 255 is the most.</param>
    public bool GetArgColor(int argc, out Vector4 color, bool bForceFloat)
    {
        Span<float> numbers = [1f, 1f, 1f, 1f];
        bool whole = GetNumbers(argc, numbers);
        color = new Vector4(numbers);
        if (!bForceFloat && (color.X > 1f || color.Y > 1f || color.Z > 1f || color.W > 1f)) color *= BYTE;
        return whole;
    }

    public bool GetArgRawFloatColor(int argc, out Vector4 color) => GetArgColor(argc, out color, false);

    /// <summary>No turn when there is none.</summary>
    public bool GetArgQuaternion(int argc, out Quaternion q, bool bNormalized)
    {
        Span<float> numbers = [0f, 0f, 0f, 1f];
        bool whole = GetNumbers(argc, numbers);
        q = new Quaternion(numbers[0], numbers[1], numbers[2], numbers[3]);
        if (bNormalized) q = Quaternion.Normalize(q);
        return whole;
    }

    public void AddTag(string tag, bool bAddQuotes) => m_tags.Add(bAddQuotes ? $"\"{tag}\"" : tag);
    public void AddTagInt(int value) => m_tags.Add(Text(value));
    public void AddTagDword(uint value) => m_tags.Add(Text(value));
    public void AddTagFloat(float value) => m_tags.Add(Text(value));
    public void AddTagBool(bool value) => m_tags.Add(value ? "1" : "0");
    public void AddTagVector2(Vector2 v) => m_tags.Add($"[{Text(v.X)} {Text(v.Y)}]");
    public void AddTagVector3(Vector3 v) => m_tags.Add($"[{Text(v.X)} {Text(v.Y)} {Text(v.Z)}]");
    public void AddTagColor(Vector4 c) => m_tags.Add($"[{Text(c.X)} {Text(c.Y)} {Text(c.Z)} {Text(c.W)}]");
    public void AddTagQuaternion(Quaternion q) => AddTagColor(new Vector4(q.X, q.Y, q.Z, q.W));

    private static string Text(IFormattable number) => number.ToString(null, CultureInfo.InvariantCulture);

    private static bool Says(string arg, string word, string other, char first, char second) =>
        arg.Equals(word, StringComparison.OrdinalIgnoreCase) || arg.Equals(other, StringComparison.OrdinalIgnoreCase)
        || (arg.Length > 0 && (arg[0] == first || arg[0] == second));

    private string Arg(int argc)
    {
        GetArgString(argc, out string arg);
        return arg;
    }

    /// <summary>"[1 2.5, -3]" or the same in round brackets. What was read stays, even if something is missing.</summary>
    private bool GetNumbers(int argc, Span<float> numbers)
    {
        string arg = Arg(argc);
        if (arg.Length < 2 || (arg[0], arg[^1]) is not (('(', ')') or ('[', ']'))) return false;
        int count = 0;
        foreach (string part in arg[1..^1].Split([' ', '\t', ','], StringSplitOptions.RemoveEmptyEntries))
        {
            if (count == numbers.Length || !float.TryParse(part, CultureInfo.InvariantCulture, out float number)) return false;
            numbers[count++] = number;
        }
        return count == numbers.Length;
    }
}
