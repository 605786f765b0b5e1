using System.Linq;
using System.Text.Json.Nodes;

namespace Halvanes;

/// <summary>Five silent seconds: a clip that the game has, and what is written in it.</summary>
public sealed record Film(string Clip, string Title, string Text)
{
    /// <summary>A document may hold several.</summary>
    public static Film[] Read(Answer document) => [.. document.List("films").Select(Read).OfType<Film>()];

    private static Film? Read(JsonNode? from) =>
        Answer.TextOf(from, "clip") is { Length: > 0 } clip ? new Film(clip, Words(from, "title"), Words(from, "text")) : null;

    /// <summary>One of the game's own texts, or the words themselves.</summary>
    private static string Words(JsonNode? from, string name) =>
        Answer.TextOf(from, name) is var text && theLocalizer.GetText(text) is { Length: > 0 } known ? known : text;
}
