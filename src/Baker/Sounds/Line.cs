using System.Globalization;

namespace Halvanes.Baker;

/// <summary>One line of a recipe or score: words, without comment, knowing where it stands.</summary>
internal sealed record Line(string File, int Number, string[] Words, string Text)
{
    public static IEnumerable<Line> Read(string file)
    {
        int number = 0;
        foreach (string whole in System.IO.File.ReadLines(file))
        {
            number++;
            int comment = whole.IndexOf("//", StringComparison.Ordinal);
            string text = (comment >= 0 ? whole[..comment] : whole).TrimEnd();
            if (text.Length > 0) yield return new Line(file, number, text.Split(' ', StringSplitOptions.RemoveEmptyEntries), text);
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

    /// <summary>A number ("-6"), a multiple of the note's pitch ("x2"), a value that moves ("a>i/.2") or a single letter.</summary>
    private static bool IsValue(string word) =>
        word.Length == 1 || word.Contains('>') || IsNumber(word) || word[0] == 'x' && IsNumber(word[1..]);

    private static bool IsNumber(string word) => char.IsDigit(word[0]) || word[0] is '-' or '+' or '.';
}
