using System.Text.Json.Nodes;
using Halvanes;

namespace Facebook;

/// <summary>A letter from a friend: a wish or a gift, and a few words.</summary>
public sealed class RequestMessage
{
    public string fromName = "", fromID = "", id = "";
    public string message = "";    // a SendType's name
    public string data = "";       // what the friend has typed

    public bool IsValid => fromID.Length > 0 && id.Length > 0 && message.Length > 0;

    /// <summary>The same wish again.</summary>
    public bool IsDuplicate(RequestMessage other) => id == other.id || (fromID == other.fromID && message == other.message);

    /// <summary>Null when something is missing.</summary>
    public static RequestMessage? GetRequestData(JsonNode? entry)
    {
        JsonNode? from = (entry as JsonObject)?["from"];
        RequestMessage read = new()
        {
            message = Answer.TextOf(entry, "message"),
            id = Answer.TextOf(entry, "id"),
            data = Answer.TextOf(entry, "data"),
            fromName = Answer.TextOf(from, "name"),
            fromID = Answer.TextOf(from, "id"),
        };
        return read.IsValid ? read : null;
    }
}
