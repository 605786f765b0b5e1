using System.Text;

namespace Halvanes;

/// <summary>Where the game asks. A line in settings.txt leads it to another server, e.g. SERVICE=https://example.org/; an empty one to none.</summary>
public static class ServiceSettings
{
    /// <summary>What the settings are called.</summary>
    public const string SERVICE = "SERVICE", STORAGE = "STORAGE", COUPONS = "COUPONS", COUPON_KEY = "COUPON_KEY";

    private const float LOOK_AGAIN = 0.5f;    // seconds
    private const string KEY_FILE = "service/coupon.key";    // the game's own service has made it

    /// <summary>Null: there is none, or it has not started yet.</summary>
    public static Uri? Address => World.Current.Prefs.Text(SERVICE) is { } own ? Safe(own) : World.Current.Devices.Service;

    /// <summary>The folder of documents that anybody may read.</summary>
    public static Uri? Storage => Own(STORAGE, "storage/halvanes/");
    public static Uri? Coupons => Own(COUPONS, "api");

    /// <summary>Where somebody who reads a post learns more.</summary>
    public static string StorePage => Below("store")?.AbsoluteUri ?? "";

    /// <summary>16 digits that the coupon service knows as well. Empty: they are not set, or no cipher takes them.</summary>
    public static string CouponKey
    {
        get
        {
            string key = World.Current.Prefs.Text(COUPON_KEY) ?? (new PlayerFile(World.Current, KEY_FILE).Read() ?? "").Trim();
            return Encoding.UTF8.GetByteCount(key) is 16 or 24 or 32 ? key : "";
        }
    }

    /// <summary>Once, as soon as there is a service.</summary>
    public static void WhenThere(Component who, Action then) => who.StartRoutine(Await(then));

    private static IEnumerator<Wait> Await(Action then)
    {
        while (Address == null) yield return Wait.Seconds(LOOK_AGAIN);
        then();
    }

    public static Uri? Below(string path) => Address is { } service ? new Uri(service, path) : null;

    /// <summary>Null unless it is encrypted or stays on this machine.</summary>
    public static Uri? Safe(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && (uri.Scheme == Uri.UriSchemeHttps || (uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback)) ? uri : null;

    private static Uri? Own(string setting, string path) =>
        World.Current.Prefs.Text(setting) is { } own ? Safe(own) : Below(path);
}
