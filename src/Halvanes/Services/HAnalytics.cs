using System.Globalization;
using System.IO;
using System.Text.Json;

namespace Halvanes;

/// <summary>Notes what happens in the game, a line each, in the player's own folder. Nothing leaves the machine.</summary>
public static class HAnalytics
{
    private static readonly PerWorld<Journal> s_journal = new(() => new Journal(World.Current, "analytics.jsonl", "analytics.old.jsonl"));

    public static void LogEvent(string name, params ReadOnlySpan<Parameter> parameters)
    {
        using MemoryStream line = new();
        using (Utf8JsonWriter json = new(line))
        {
            json.WriteStartObject();
            json.WriteString("time", World.Current.Devices.Now.ToString("yyyy-MM-ddTHH:mm:ssZ", CultureInfo.InvariantCulture));
            json.WriteString("event", name);
            foreach (Parameter parameter in parameters) Write(json, parameter);
            json.WriteEndObject();
        }
        line.WriteByte((byte)'\n');
        s_journal.Value.Add(line.ToArray());
    }

    public static Parameter GetParameter(string para, string value) => new(para, value);
    public static Parameter GetParameter(string para, int value) => new(para, (long)value);
    public static Parameter GetParameter(string para, float value) => new(para, (double)value);
    public static void SetCurrentScreen(string screenName) => LogEvent("screen", GetParameter("name", screenName));

    private static void Write(Utf8JsonWriter json, Parameter parameter)
    {
        json.WritePropertyName(parameter.Name);
        switch (parameter.Value)
        {
            case long whole: json.WriteNumberValue(whole); break;
            case double real: json.WriteRawValue(Real(real)); break;
            default: json.WriteStringValue((string)parameter.Value); break;
        }
    }

    /// <summary>With a point, always: 2.0 is no 2.</summary>
    private static string Real(double value)
    {
        string text = value.ToString("R", CultureInfo.InvariantCulture);
        return double.IsFinite(value) ? text.AsSpan().IndexOfAny(".E") < 0 ? text + ".0" : text : "null";
    }
}
