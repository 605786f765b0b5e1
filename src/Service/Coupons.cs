using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Identity;

namespace Halvanes.Service;

/// <summary>Turns keys into coupons. It speaks as its first games did: its own envelope, and the bare token in the header.</summary>
internal sealed class Coupons
{
    private const string AUDIENCE = "coupons";
    private static readonly TimeSpan REMEMBERED = TimeSpan.FromDays(1), VALID = TimeSpan.FromDays(90);

    /// <summary>What every new customer finds.</summary>
    private static readonly (string Package, int Value)[] GIFTS = [("Half a hat", 30), ("The other half", 50), ("A whole nothing", 30)];

    private readonly Database m_data;
    private readonly Tokens m_tokens;
    private readonly byte[] m_key;
    private readonly LoginLimit m_loginLimit;
    private readonly TimeProvider m_clock;
    private readonly PasswordHasher<string> m_hasher = new();

    public Coupons(Routes routes, Database data, Tokens tokens, Secrets secrets, LoginLimit loginLimit, TimeProvider clock)
    {
        (m_data, m_tokens, m_key, m_loginLimit, m_clock) = (data, tokens, Encoding.UTF8.GetBytes(secrets.CouponKey), loginLimit, clock);
        Map(routes, "POST", "/api/login", false, LogIn);
        Map(routes, "POST", "/api/user", false, SignUp);
        Map(routes, "GET", "/api/user", true, request => m_data.All($"select id, username from coupon_users where id = {request.Account}",
            row => new JsonObject { ["user_id"] = row.GetString(0), ["username"] = row.GetString(1) }).FirstOrDefault() ?? throw Refused.Unknown);
        Map(routes, "GET", "/api/users", true, _ => new JsonArray([.. m_data.All($"select username from coupon_users", row => JsonValue.Create(row.GetString(0)))]));
        Map(routes, "PUT", "/api/user/{id?}", true, request =>
        {
            if (request["id"] != request.Account) throw new Refused(StatusCodes.Status403Forbidden, "NOT_YOURS");
            m_data.Run($"update coupon_users set username = {request.Text("username")}, birth_year = {request.Number("birthYear")} where id = {request.Account}");
            return new JsonObject();
        });
        Map(routes, "GET", "/api/user/history", true, request => new JsonArray([.. m_data.All(
            $"select coupon, key, value, expire_at from coupon_keys where owner = {request.Account} and coupon <> '' order by rowid",
            row => new JsonObject { ["coupon"] = row.GetString(0), ["key"] = row.GetString(1), ["value"] = row.GetInt32(2), ["finishAt"] = row.GetString(3) })]));
        Map(routes, "POST", "/api/coupon/keys", true, request => new JsonArray([.. m_data.All(
            $"select id, key, package, value, start_at, expire_at from coupon_keys where owner = {request.Account} and coupon = '' and expire_at > {Boards.Write(Now)} order by rowid limit {Math.Max(0, request.Number("limitKey"))}",
            row => new JsonObject
            {
                ["_id"] = row.GetString(0),
                ["key"] = row.GetString(1),
                ["packageName"] = row.GetString(2),
                ["packageValue"] = row.GetInt32(3),
                ["startAt"] = row.GetString(4),
                ["expireAt"] = row.GetString(5),
            })]));
        Map(routes, "POST", "/api/coupon/create", true, Create);
    }

    private DateTime Now => m_clock.GetUtcNow().UtcDateTime;

    private JsonObject LogIn(Request request)
    {
        (string email, string password) = Open(request.Text("code"));
        (string Id, string Password)? found = m_data.All($"select id, password from coupon_users where email = {email}",
            row => ((string, string)?)(row.GetString(0), row.GetString(1))).FirstOrDefault();
        if (found is not { } known) throw new Refused(StatusCodes.Status403Forbidden, "EMAIL_NOT_EXIST");
        if (!m_loginLimit.Check(known.Id, () => m_hasher.VerifyHashedPassword(known.Id, known.Password, password) != PasswordVerificationResult.Failed)) throw new Refused(StatusCodes.Status403Forbidden, "WRONG_PASSWORD");
        return new JsonObject { ["token"] = m_tokens.Make(AUDIENCE, known.Id, REMEMBERED) };
    }

    private JsonObject SignUp(Request request)
    {
        (string email, string password) = Open(request.Text("code"));
        string id = Accounts.NewId();
        if (m_data.Run($"insert or ignore into coupon_users (id, email, password, username) values ({id}, {email}, {m_hasher.HashPassword(id, password)}, {request.Text("username")})") == 0)
            throw new Refused(StatusCodes.Status409Conflict, "EMAIL_EXIST");
        foreach ((string package, int value) in GIFTS)
            m_data.Run($"insert into coupon_keys (id, owner, key, package, value, start_at, expire_at) values ({Accounts.NewId()}, {id}, {Code()}, {package}, {value}, {Boards.Write(Now)}, {Boards.Write(Now + VALID)})");
        return [];
    }

    /// <summary>One sentence uses the key up: two quick presses make one coupon.</summary>
    private JsonObject Create(Request request)
    {
        string coupon = Code();
        return m_data.Run($"update coupon_keys set coupon = {coupon} where id = {request.Text("id")} and key = {request.Text("key")} and owner = {request.Account} and coupon = '' and expire_at > {Boards.Write(Now)}") > 0
            ? new JsonObject { ["coupon"] = coupon }
            : throw new Refused(StatusCodes.Status409Conflict, "KEY_USED");
    }

    /// <summary>E-mail and password come encrypted; whatever else comes is a wrong login.</summary>
    private (string Email, string Password) Open(string code)
    {
        try
        {
            using Aes aes = Aes.Create();
            aes.Key = m_key;
            string text = Encoding.UTF8.GetString(aes.DecryptEcb(Convert.FromBase64String(code), PaddingMode.None)).TrimEnd('\0');
            if (JsonNode.Parse(text) is JsonObject login && login["email"] is JsonValue email && login["password"] is JsonValue password
                && email.TryGetValue(out string? name) && password.TryGetValue(out string? secret) && name.Length > 0 && secret.Length > 0) return (name, secret);
        }
        catch (Exception problem) when (problem is FormatException or CryptographicException or JsonException)
        {
            // the same answer as for any other that makes no sense
        }
        throw new Refused(StatusCodes.Status400BadRequest, "WRONG_CODE");
    }

    private static string Code()
    {
        string letters = RandomNumberGenerator.GetString("ABCDEFGHJKLMNPQRSTUVWXYZ23456789", 8);
        return $"{letters[..4]}-{letters[4..]}";
    }

    private void Map(Routes routes, string method, string path, bool needsLogin, Func<Request, JsonNode> answer) => routes.MapBare(method, path, async context =>
    {
        try
        {
            string account = !needsLogin ? "" : await m_tokens.Read(AUDIENCE, context.Request.Headers.Authorization.ToString()) ?? throw Refused.Unknown;
            await Routes.Write(context, StatusCodes.Status200OK, new JsonObject { ["success"] = true, ["data"] = answer(new Request(context, await Routes.ReadBody(context), [], account)) });
        }
        catch (Refused refused)
        {
            await Routes.Write(context, refused.Status, new JsonObject { ["success"] = false, ["data"] = new JsonObject { ["error_code"] = refused.Message } });
        }
    });
}
