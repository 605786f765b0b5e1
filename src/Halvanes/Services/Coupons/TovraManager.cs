using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Halvanes;

/// <summary>The coupon service: an account of its own, and keys that become coupons.</summary>
public sealed class TovraManager : SingletonK<TovraManager>
{
    public const string TOVRA_KEY_DATA = "dunmere_&_tovra";

    private const float PATIENCE = 60f;    // seconds
    private const string NOT_VALID = "UserNotValid", NOT_LOGGED_IN = "USER_NOT_LOGIN";

    private Action<TovraError, TovraUser?>? m_loginEvent, m_signinEvent, m_logoutEvent, m_userChangedEvent;

    // Whoever listens twice hears each of them once.
    public event Action<TovraError, TovraUser?> OnLoginEvent { add => m_loginEvent = m_loginEvent - value + value; remove => m_loginEvent -= value; }
    public event Action<TovraError, TovraUser?> OnSigninEvent { add => m_signinEvent = m_signinEvent - value + value; remove => m_signinEvent -= value; }
    public event Action<TovraError, TovraUser?> OnLogoutEvent { add => m_logoutEvent = m_logoutEvent - value + value; remove => m_logoutEvent -= value; }
    public event Action<TovraError, TovraUser?> OnUserChangedEvent { add => m_userChangedEvent = m_userChangedEvent - value + value; remove => m_userChangedEvent -= value; }

    private int m_logins;    // and logouts: what was asked before the last one is void

    /// <summary>Null: nobody is logged in.</summary>
    public TovraUser? User { get; private set; }
    public bool IsLogin => User is { m_email.Length: > 0, m_accessToken.Length: > 0 };
    public bool HasFullInfo() => IsLogin && User is { m_displayName.Length: > 0, m_id.Length: > 0 };

    public void LoginUser(string email, string password)
    {
        m_logins++;
        Send("POST", "/login", LoginCode(email, password), (error, data) =>
        {
            if (error.Code == TovraErrorCode.Successed && Answer.TextOf(data, "token") is { Length: > 0 } token)
            {
                User = new TovraUser { m_email = email, m_accessToken = token, m_timestamp = TimeStamp.SecondUTC() };
                SaveValue();
            }
            else if (error.Code == TovraErrorCode.Successed) error = new(TovraErrorCode.Failed, null);    // without a token nobody is logged in
            m_loginEvent?.Invoke(Named(error, "EMAIL_NOT_EXIST", TovraErrorCode.AccountNotExisted), User);
        });
    }

    /// <summary>A new account. He still has to log in.</summary>
    public void SigninUser(string userName, string email, string password)
    {
        JsonObject body = LoginCode(email, password);
        body["username"] = userName;
        Send("POST", "/user", body, (error, _) => m_signinEvent?.Invoke(Named(error, "EMAIL_EXIST", TovraErrorCode.AccountExisted), null));
    }

    public void LogoutUser()
    {
        m_logins++;
        User = null;
        SaveValue();
        m_logoutEvent?.Invoke(default, null);
    }

    public void GetUserProfile()
    {
        if (IsStranger()) return;
        Send("GET", "/user", null, (error, data) =>
        {
            if (error.Code == TovraErrorCode.Successed && User is { } user)
            {
                if (Answer.TextOf(data, "user_id") is { Length: > 0 } id) user.m_id = id;
                if (Answer.TextOf(data, "username") is { Length: > 0 } name) user.m_displayName = name;
            }
            m_userChangedEvent?.Invoke(error, User);
        });
    }

    public void UpdateUserProfile(string displayName, int birthYear)
    {
        if (IsStranger()) return;
        Send("PUT", $"/user/{Uri.EscapeDataString(User!.m_id)}", new JsonObject { ["username"] = displayName, ["birthYear"] = birthYear }, (error, _) =>
        {
            if (error.Code == TovraErrorCode.Successed && User is { } user) (user.m_displayName, user.m_birthYear) = (displayName, birthYear);
            m_userChangedEvent?.Invoke(error, User);
        });
    }

    public void GetHistory(Action<TovraError, List<TovraHistoryCoupon>> callback)
    {
        if (!IsLogin)
        {
            callback(new(TovraErrorCode.UserNotValid, NOT_VALID), []);
            return;
        }
        Send("GET", "/user/history", null, (error, data) => callback(error, [.. Rows(data)
            .Select(row => new TovraHistoryCoupon(Answer.TextOf(row, "key"), Answer.TextOf(row, "coupon"), Answer.NumberOf(row, "value"), Answer.TextOf(row, "finishAt")))
            .Where(coupon => coupon.Key.Length > 0 && coupon.Coupon.Length > 0)]));
    }

    public void GetKeys(Action<TovraError, List<TovraKeyCoupon>> callback)
    {
        if (!IsLogin)
        {
            callback(new(TovraErrorCode.UserNotValid, NOT_LOGGED_IN), []);
            return;
        }
        Send("POST", "/coupon/keys", new JsonObject { ["limitKey"] = 1 }, (error, data) => callback(error, [.. Rows(data)
            .Select(row => new TovraKeyCoupon(
                Answer.TextOf(row, "_id"), Answer.TextOf(row, "key"),
                Answer.TextOf(row, "packageName"), Answer.NumberOf(row, "packageValue"),
                Answer.TextOf(row, "startAt"), Answer.TextOf(row, "expireAt")))
            .Where(key => key.Id.Length > 0 && key.Key.Length > 0 && key.Value != 0 && key.Package.Length > 0)]));
    }

    public void CreateCoupon(string id, string key, Action<TovraError, string?> callback)
    {
        if (!IsLogin) callback(new(TovraErrorCode.UserNotValid, NOT_LOGGED_IN), null);
        else
        {
            Send("POST", "/coupon/create", new JsonObject { ["id"] = id, ["key"] = key }, (error, data) =>
                callback(error, Answer.TextOf(data, "coupon") is { Length: > 0 } coupon ? coupon : null));
        }
    }

    /// <summary>Of the first key that there is. Without one there is no coupon, though nothing went wrong.</summary>
    public void GetAndCreateCoupon(Action<TovraError, string?> callback) => GetKeys((error, keys) =>
    {
        if (error.Code != TovraErrorCode.Successed || keys.Count == 0) callback(error, null);
        else CreateCoupon(keys[0].Id, keys[0].Key, callback);
    });

    /// <summary>Encrypted. It is not read back at a start: he logs in anew.</summary>
    private void SaveValue()
    {
        string key = ServiceSettings.CouponKey;
        World.Prefs.Set(TOVRA_KEY_DATA, User == null || key.Length == 0 ? "" : AES_ECB.Encrypt(JsonSerializer.Serialize(User, TovraJson.Default.TovraUser), key));
        World.Prefs.Save();
    }

    private bool IsStranger()
    {
        if (!IsLogin) m_userChangedEvent?.Invoke(new(TovraErrorCode.UserNotValid, NOT_VALID), User);
        return !IsLogin;
    }

    /// <summary>The password leaves the game only in here.</summary>
    private static JsonObject LoginCode(string email, string password)
    {
        string key = ServiceSettings.CouponKey, login = new JsonObject { ["email"] = email, ["password"] = password }.ToJsonString();
        return new() { ["code"] = key.Length == 0 ? "" : AES_ECB.Encrypt(login, key) };
    }

    private static TovraError Named(TovraError error, string message, TovraErrorCode code) => error.Message == message ? error with { Code = code } : error;
    private static IEnumerable<JsonNode?> Rows(JsonNode? data) => data as JsonArray ?? [];

    /// <param name="then">Gets the reply's data.</param>
    private void Send(string method, string api, JsonObject? body, Action<TovraError, JsonNode?> then)
    {
        Uri? address = ServiceSettings.Coupons is { } coupons ? new Uri(coupons.AbsoluteUri + api) : null;
        bool asUser = body?.ContainsKey("code") != true;    // who logs in shows no token of before
        int before = m_logins;
        ServiceClient.Send(method, address, asUser ? User?.m_accessToken : null, ServiceClient.Json(body), PATIENCE, answer =>
        {
            if (before != m_logins) return;
            if (answer.Status == 0)
            {
                then(new(TovraErrorCode.NetworkFailed, Answer.NETWORK_ERROR), null);
                return;
            }
            JsonNode? data = (answer.Json as JsonObject)?["data"];
            bool done = (answer.Json as JsonObject)?["success"] is JsonValue value && value.TryGetValue(out bool success) && success;
            then(done ? default : new(TovraErrorCode.Failed, Answer.TextOf(data, "error_code") is { Length: > 0 } told ? told : null), data);
        });
    }
}
