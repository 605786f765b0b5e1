using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Halvanes.Service;

/// <summary>One request: what was sent, and by whom.</summary>
/// <param name="File">A picture that came along. Else empty.</param>
/// <param name="Account">Empty where nobody has to log in.</param>
internal sealed record Request(HttpContext Context, JsonObject Body, byte[] File, string Account)
{
    private const int LONGEST = 2000;    // characters of any text

    /// <summary>What the path or the question says.</summary>
    public string this[string name] => Context.Request.RouteValues[name] as string ?? Context.Request.Query[name].ToString();

    /// <summary>Without blanks around it. One that is missing, empty or endless is refused.</summary>
    public string Text(string name) => TextOr(name, "") is { Length: > 0 } text ? text : throw Wrong(name);

    public string TextOr(string name, string other)
    {
        if (Body[name] is not { } found) return other;
        return found.GetValueKind() == JsonValueKind.String && found.GetValue<string>().Trim() is { Length: <= LONGEST } text ? text : throw Wrong(name);
    }

    public int Number(string name) =>
        Body[name] is { } found && found.GetValueKind() == JsonValueKind.Number && found.AsValue().TryGetValue(out int number) ? number : throw Wrong(name);

    public IEnumerable<string> Texts(string name) =>
        Body[name] is JsonArray all ? all.Select(one => one?.GetValueKind() == JsonValueKind.String ? one.GetValue<string>() : throw Wrong(name)) : [];

    private static Refused Wrong(string name) => new(StatusCodes.Status400BadRequest, $"WRONG_{name.ToUpperInvariant()}");
}
