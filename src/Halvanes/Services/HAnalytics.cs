namespace Halvanes;

/// <summary>Notes what happens in the game. Nothing leaves the machine.</summary>
public static partial class HAnalytics
{
    public static void LogEvent(string name, params ReadOnlySpan<Parameter> parameters) { }
    public static Parameter GetParameter(string name, string value) => new(name, value);
    public static Parameter GetParameter(string name, int value) => new(name, value);
    public static Parameter GetParameter(string name, float value) => new(name, (double)value);
    public static void SetCurrentScreen(string name) { }
}
