using System.Text;
using System.Text.Json.Nodes;

namespace Halvanes;

/// <summary>Numbers from the service, for this run. What it doesn't say stays as it is.</summary>
public static class HRemoteCfg
{
    private const string DOCUMENT = "remote-config.json";

    private static readonly PerWorld<Answer> s_values = new(() => Answer.NONE);
    private static readonly PerWorld<bool> s_isPending = new();

    public static bool IsPending { get => s_isPending.Value; private set => s_isPending.Value = value; }

    /// <param name="then">Also when nothing has come.</param>
    public static void FetchData(Action then)
    {
        IsPending = true;
        HStorage.Instance.Download(DOCUMENT, text =>
        {
            IsPending = false;
            if (text != null) s_values.Value = new Answer(200, Encoding.UTF8.GetBytes(text));
            then();
        });
    }

    /// <summary>Cut to 32 bits.</summary>
    public static int GetInt(string key, int or) =>
        (s_values.Value.Json as JsonObject)?[key] is JsonValue value && value.TryGetValue(out long number) ? unchecked((int)number) : or;
}
