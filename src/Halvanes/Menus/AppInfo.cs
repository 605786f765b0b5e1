namespace Halvanes;

/// <summary>The game's own pages on the net. Their addresses are settings; while one is missing, no button offers it.</summary>
public static class AppInfo
{
    /// <summary>What the settings are called.</summary>
    public const string APP_LINK = "APP_LINK", HOME_LINK = "HOME_LINK";

    public static bool HasStore => Read(APP_LINK) is not null;
    public static bool HasHome => Read(HOME_LINK) is not null;

    /// <returns>Whether it opened.</returns>
    public static bool RateUs() => Open(APP_LINK);
    public static bool AboutUs() => Open(HOME_LINK);

    private static Uri? Read(string setting) => World.Current.Prefs.Text(setting) is { } address ? ServiceSettings.Safe(address) : null;
    private static bool Open(string setting) => Read(setting) is { } address && World.Current.Devices.OpenAddress(address);
}
