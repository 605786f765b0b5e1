using System.Globalization;

namespace Halvanes;

/// <summary>Dates in the player's file: always the same form, whatever the machine's region says.</summary>
public static class DateText
{
    private const string FORM = "MM/dd/yyyy HH:mm:ss";

    public static string Write(DateTime date) => date.ToString(FORM, CultureInfo.InvariantCulture);

    /// <summary>The day that it is where the player lives.</summary>
    public static string Today() => Write(TimerHandler.DeviceTime.Date);

    /// <summary>An unreadable one is not.</summary>
    public static bool IsToday(string? text) => Read(text) == TimerHandler.DeviceTime.Date;

    /// <summary>Null when it is in any other form: nothing is guessed.</summary>
    public static DateTime? Read(string? text) =>
        DateTime.TryParseExact(text, FORM, CultureInfo.InvariantCulture, DateTimeStyles.None, out DateTime date) ? date : null;
}
