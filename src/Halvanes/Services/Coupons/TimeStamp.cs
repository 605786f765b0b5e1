namespace Halvanes;

/// <summary>Whole seconds since 1970 began in Greenwich.</summary>
public static class TimeStamp
{
    public static readonly DateTime Epoch = DateTime.UnixEpoch;

    private static DateTime Now => World.Current.Devices.Now;

    public static long SecondUTC() => SecondsTo(Now);
    public static long StartDayTimeUTC() => SecondsTo(StartOfDayUTC(Now));
    public static long EndDayTimeUTC() => SecondsTo(EndOfDayUTC(Now));

    /// <summary>Of the date as it reads, wherever it was taken.</summary>
    public static DateTime StartOfDayUTC(DateTime date) => new(date.Year, date.Month, date.Day, 0, 0, 0, DateTimeKind.Utc);
    public static DateTime EndOfDayUTC(DateTime date) => StartOfDayUTC(date).AddDays(1).AddMilliseconds(-1);

    private static long SecondsTo(DateTime date) => (long)(date - Epoch).TotalSeconds;
}
