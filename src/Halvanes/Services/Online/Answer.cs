using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Halvanes;

/// <summary>What came back. Whatever a server sends, reading it never fails: what is missing is empty.</summary>
/// <param name="Status">Of HTTP; 0: nobody has answered.</param>
public sealed record Answer(int Status, byte[] Bytes)
{
    public const string NETWORK_ERROR = "NETWORK_ERROR";

    public static readonly Answer NONE = new(0, []);

    private static readonly JsonDocumentOptions STRICT = new() { AllowDuplicateProperties = false };    // else not the parser fails, but who looks first

    private readonly JsonNode? m_json = Parse(Bytes);

    /// <summary>It was done, and what came makes sense.</summary>
    public bool IsGood => Status is >= 200 and < 300;

    /// <summary>Null when it was no JSON.</summary>
    public JsonNode? Json => m_json;

    /// <summary>Empty when all went well.</summary>
    public string Error => IsGood ? "" : Text("error") is { Length: > 0 } told ? told : NETWORK_ERROR;

    public string Text(string name) => TextOf(Json, name);
    public IEnumerable<JsonNode?> List(string name) => (Json as JsonObject)?[name] as JsonArray ?? [];

    public static string TextOf(JsonNode? from, string name)
    {
        try
        {
            return ValueOf(from, name) is { } value && value.TryGetValue(out string? text) ? text : "";
        }
        catch (InvalidOperationException)    // half a character
        {
            return "";
        }
    }

    public static long NumberOf(JsonNode? from, string name) => ValueOf(from, name) is { } value && value.TryGetValue(out long number) ? number : 0;

    private static JsonValue? ValueOf(JsonNode? from, string name) => (from as JsonObject)?[name] as JsonValue;

    private static JsonNode? Parse(byte[] bytes)
    {
        try
        {
            if (bytes.Length == 0 || bytes[0] is not ((byte)'{' or (byte)'[')) return null;
            return JsonNode.Parse(Encoding.UTF8.GetString(bytes), null, STRICT);    // as a text, or a damaged letter in a name fails later
        }
        catch (Exception problem) when (problem is JsonException or InvalidOperationException)
        {
            return null;
        }
    }
}
