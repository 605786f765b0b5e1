using System.Globalization;
using System.Linq;

namespace Halvanes.Baker;

/// <summary>One line of a recipe or score: words, without comment, knowing where it stands.</summary>
internal sealed record Line(string File, int Number, string[] Words, string Text)
{
    public static IEnumerable<Line> Read(string file)
    {
        int number = 0;
        foreach (string raw in System.IO.File.ReadLines(file))
        {
            number++;
            string text = (raw.IndexOf("//") is >= 0 and var at ? raw[..at] : raw).TrimEnd();
            if (text.Length > 0) yield return new(file, number, text.Split(' ', StringSplitOptions.RemoveEmptyEntries), text);
        }
    }

    public TextError Error(string message) => new($"{File}({Number}): {message}");

    public float Real(string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : throw Error($"'{word}' is not a number");

    /// <summary>Words from a place on, as keys with the values that follow them: "low 900 2 gain -6".</summary>
    public IEnumerable<(string Key, string[] Values)> Pairs(int from)
    {
        for (int i = from; i < Words.Length;)
        {
            int end = i + 1;
            while (end < Words.Length && IsValue(Words[end])) end++;
            yield return (Words[i], Words[(i + 1)..end]);
            i = end;
        }
    }

    private static bool IsValue(string word) => char.IsDigit(word[0]) || word[0] is '-' or '+' or '.' || word.Length > 1 && word[0] is 'x' && (char.IsDigit(word[1]) || word[1] is '.') || word.Contains('>') || word.Length == 1;
}
